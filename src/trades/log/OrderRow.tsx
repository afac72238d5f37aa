/*
 * Draws one order with its head, operation and fee, gains, and price with turnover. It keeps no
 * state: everything follows from the entry, with the texts worked out by the helpers of
 * `orderTexts` and the pieces shared with the other layouts taken from `rowParts`.
 */
import {View} from 'react-native';

import {dollars} from '../../core/helpers/amounts';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {Button} from '../../ui/kit/Button';
import {useColours} from '../../ui/theme/useColours';
import {SideBadge} from '../../ui/kit/SideBadge';
import {getsymbolName, isClosing, isLong, priceText, getsideMsg, turnover} from './orderTexts';
import {
  CoinTitle,
  Figure,
  GainsLine,
  Operation,
  parts,
  Price,
  ShareButton,
  __share,
  StrategyIcon,
  StrategyTag,
  Time,
  type LayoutProps,
} from './rowParts';

/** An order of any bot but the signal bots: four lines that are always all there. */
export function OrderRow({entry, timeZone, isAllSymbol}: LayoutProps) {
  // The icon and the futures test go by this mapped id, while the tag gets the entry's kind
  // unmapped. The id can be undefined, so it is checked before the futures test, and the side is
  // then left out.
  const strategyId = NIM_COMMONMANAGER.getKind(entry.strategy_kind_id);
  // Sharing by a long press is for closing orders; for an opening one the handler is undefined and
  // the press does nothing. A plain tap has no handler either, hence the row does not dim.
  const share = isClosing(entry) ? () => __share(entry) : undefined;
  return (
    <Button role="article" activeOpacity={1} onLongPress={share} style={parts.row}>
      <View style={parts.line}>
        <View style={parts.head}>
          <StrategyIcon id={strategyId} />
          <CoinTitle>{getsymbolName(entry)}</CoinTitle>
          {strategyId !== undefined && UtilsManager.ins.getIsFutureStrategyID(strategyId) && (
            <SideTag isLong={isLong(entry)} />
          )}
          {isAllSymbol && <StrategyTag kind={entry.strategy_kind_id} />}
          <ShareButton entry={entry} />
        </View>
        <Time order={entry} timeZone={timeZone} />
      </View>
      <View style={parts.line}>
        <Operation entry={entry} text={getsideMsg(entry)} />
        <Figure isRight label={LANAGER_STR('tradeing_log_exchange_fee')}>
          {dollars(entry.exchange_fee, 3)}
        </Figure>
      </View>
      <GainsLine entry={entry} />
      <View style={parts.line}>
        <Figure label={LANAGER_STR(isClosing(entry) ? 'close_price' : 'open_price')}>
          <Price price={priceText(entry.price)} second={priceText(entry.org_price)} />
        </Figure>
        <Figure isRight label={LANAGER_STR('trade_turn_over')}>
          {dollars(turnover(entry), 3)}
        </Figure>
      </View>
    </Button>
  );
}

/** The side of a futures strategy, in the colours of its kind. */
function SideTag({isLong: long}: {isLong: boolean}) {
  // The prop is renamed to `long` because `isLong` is already the imported function. A long side
  // takes the text ending in 0, a short one that ending in 1.
  const colours = useColours();
  const looks = long
    ? {color: colours.mode_bgcolor, backgroundColor: colours.typelabel_bgcolor}
    : {color: colours.null_type_color, backgroundColor: colours.type2label_bgcolor};
  return (
    <SideBadge isLong={long} style={looks}>
      {LANAGER_STR(`tradeing_feelog_direction${long ? 0 : 1}`)}
    </SideBadge>
  );
}
