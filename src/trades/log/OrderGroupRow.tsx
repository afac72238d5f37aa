import {Fragment, useState} from 'react';
import {View} from 'react-native';

import {LANAGER_STR, NIM_COMMONMANAGER, NIM_UTILSMANAGER} from '../../core/registry';
import {StrategyID} from '../../core/tables/enums';
import type {VVUziriraLog} from '../../inbox/infoRecords';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Button} from '../../ui/kit/Button';
import {useColours} from '../../ui/theme/useColours';
import {Rule} from '../Rule';
import {coinName, dollars, groupName, priceText, sideText, timeText, turnover} from './orderTexts';
import {
  CoinTitle,
  DirectionBadge,
  Figure,
  GainsLine,
  parts,
  Price,
  StrategyIcon,
  StrategyTag,
  Time,
  Value,
  type LayoutProps,
} from './rowParts';

/** The strategies whose groups are open from the start, compared with the kind as it is. */
const OPEN_AT_FIRST: number[] = [StrategyID.InfiniteGrid, StrategyID.RelativeValue];

/** Orders that were placed together: the first one, and on a tap the others. */
export function OrderGroupRow({entry, timeZone, isAllSymbol}: LayoutProps) {
  const [first, ...others] = entry.list;
  const kind = first!.strategy_kind_id;
  const [isOpen, setOpen] = useState(() => OPEN_AT_FIRST.includes(kind));
  return (
    <Button aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={parts.row}>
      <View style={parts.line}>
        <View style={parts.head}>
          <StrategyIcon id={NIM_COMMONMANAGER.getKind(kind)} />
          <CoinTitle>{groupName(entry.list)}</CoinTitle>
          {isAllSymbol && <StrategyTag kind={kind} />}
        </View>
        <Time>{timeText(first!, timeZone)}</Time>
        <Picture source={getImgByName(isOpen ? 'icon_message_up' : 'icon_message_down')} style={parts.arrow} />
      </View>
      <Details order={first!} />
      {isOpen &&
        others.map((order, index) => (
          <Fragment key={`${order.id}-${index}`}>
            <Rule />
            <Details order={order} />
          </Fragment>
        ))}
    </Button>
  );
}

function Details({order}: {order: VVUziriraLog}) {
  const colours = useColours();
  // An infinite grid has one coin, which the head names.
  const isOneCoin = order.strategy_kind_id === StrategyID.InfiniteGrid;
  return (
    <>
      <View style={parts.line}>
        <Figure label={LANAGER_STR('common_op')}>
          <>
            {NIM_UTILSMANAGER.isFollowKind(order.kind) && (
              <SvgImg source="follow_icon" distinguishMode={false} style={parts.follow} />
            )}
            <Value color={isOneCoin ? colours.lv2_title : undefined}>
              {isOneCoin ? sideText(order) : `${sideText(order)} ${coinName(order)}`}
            </Value>
            <DirectionBadge entry={order} />
          </>
        </Figure>
        <Figure isRight label={LANAGER_STR('tradeing_log_exchange_fee')}>
          <Value color={colours.searchfor}>{dollars(order.exchange_fee, 3)}</Value>
        </Figure>
      </View>
      <GainsLine entry={order} />
      <View style={parts.line}>
        <Figure label={LANAGER_STR('trade_final_price')}>
          <Price price={priceText(order.price, true)} second={priceText(order.org_price, true)} />
        </Figure>
        <Figure isRight label={LANAGER_STR('trade_turn_over')}>
          {dollars(turnover(order), 3, true)}
        </Figure>
      </View>
    </>
  );
}
