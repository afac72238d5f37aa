/*
 * Shows one order of a signal bot: a head, a line with the outcome, and two columns of figures. A
 * single `isOpen` in the row decides how much both columns tell, so they unfold together. The
 * figures are built from `Explained`, whose label opens a help text; being a touchable inside the
 * row, it takes the tap for itself and the row doesn't toggle. The head leads to the bot, and the
 * conditions of the trade are left to the caller through `showModal`.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {dollars, signedDollars} from '../../core/helpers/amounts';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {getCutlossList} from '../../core/store/slices/indicatorFactor';
import {StrategyType} from '../../core/tables/enums';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {VVUziriraLog} from '../../model/infoRecords';
import {getIndicatorNameStr} from '../../signals/indicatorNames';
import {signal_id_kind_map} from '../../model/signals/indicatorTables';
import {SvgImg} from '../../ui/images/SvgImg';
import {Button} from '../../ui/kit/Button';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {DashedLine} from '../../ui/kit/Rule';
import {gotoSignalRobot} from './gotoSignalRobot';
import {
  getsymbolName,
  getGainsPercentMsg,
  isClosing,
  getLeverage,
  priceText,
  quantityText,
  getsideMsg,
  turnover,
} from './orderTexts';
import {
  CoinTitle,
  FollowMark,
  OpenArrow,
  parts,
  Price,
  ShareButton,
  __share,
  StrategyIcon,
  StrategyTag,
  Time,
  Value,
  type LayoutProps,
} from './rowParts';

interface SignalOrderProps extends LayoutProps {
  /**
   * Covers the timeframe alone; state, fee and leverage are drawn regardless of it.
   */
  isHideParams: boolean;
  /** Shows the conditions on which the bot traded. */
  showModal: (entry: VVUziriraLog) => void;
}

/** An order of a signal bot: its figures explain themselves, and a tap shows more of them. */
export function SignalOrderRow({entry, timeZone, isHideParams, showModal}: SignalOrderProps) {
  const [isOpen, setOpen] = useState(false);
  const closes = isClosing(entry);
  // Shared by the row and its arrow. The arrow is a touchable of its own, with a label and the
  // expanded state, and a tap on it doesn't reach the row, so it needs the handler too.
  const toggle = () => setOpen(!isOpen);
  return (
    <Button role="article" onPress={toggle} onLongPress={closes ? () => __share(entry) : undefined} style={parts.row}>
      <View style={parts.line}>
        <View style={parts.head}>
          <Touchable role="link" hitSlop={8} onPress={() => void gotoSignalRobot(entry)} style={styles.bot}>
            <StrategyIcon id={signal_id_kind_map[entry.strategy_kind_id]} />
            <CoinTitle>{getsymbolName(entry)}</CoinTitle>
            <StrategyTag kind={entry.strategy_kind_id} />
          </Touchable>
          <ShareButton entry={entry} />
        </View>
        <Time order={entry} timeZone={timeZone} />
        <Touchable aria-label={LANAGER_STR('home_menu_more')} aria-expanded={isOpen} onPress={toggle}>
          <OpenArrow isOpen={isOpen} />
        </Touchable>
      </View>
      <Outcome entry={entry} />
      <View style={styles.columns}>
        <View style={styles.column}>
          <BotFigures entry={entry} isOpen={isOpen} isHideParams={isHideParams} />
        </View>
        <View style={[styles.column, styles.end]}>
          <OrderFigures entry={entry} isOpen={isOpen} onShowConditions={() => showModal(entry)} />
        </View>
      </View>
    </Button>
  );
}

/**
 * Sets the profit against what caused the order. The side of the order stands as the label of the
 * signal, in place of the usual title.
 */
function Outcome({entry}: {entry: VVUziriraLog}) {
  // One colour for the amount and its percentage, so the two can't disagree.
  const tone = NIM_COMMONMANAGER.getUpDownColor(entry.gains);
  // The selector answers with a boolean and not with the list, so the line is drawn again when the
  // answer changes and not whenever the list does.
  const isCutLoss = useAppSelector((state) => getCutlossList(state).some((id) => id === entry.signal_id));
  // An order without a signal id was not set off by an indicator and is shown as a manual one. The
  // name is looked up only when there is an id.
  const signal = entry.signal_id ? getIndicatorNameStr(entry.signal_id) : LANAGER_STR('backtest_manual_kind');
  return (
    <View style={[parts.line, styles.outcome]}>
      <Explained label="backtest_profit_loss" help="backtest_profit_loss_desc">
        <Value isBold color={tone}>
          {signedDollars(entry.gains, 3)}
        </Value>
        <Text style={[styles.percent, {color: tone}]}>{getGainsPercentMsg(entry)}</Text>
      </Explained>
      <View style={styles.signal}>
        <FollowMark entry={entry} />
        <Explained text={getsideMsg(entry)} label="trades_log_trades" help="trades_log_trades_desc">
          <Value>{signal}</Value>
        </Explained>
        {isClosing(entry) && isCutLoss && (
          <Touchable
            aria-label={LANAGER_STR('cut_loss')}
            hitSlop={14}
            onPress={() => void NIM_COMMONMANAGER.__helpStr('cut_loss_desc', 'cut_loss')}>
            <SvgImg source="cut_loss" style={parts.share} />
          </Touchable>
        )}
      </View>
    </View>
  );
}

/**
 * State and fee stand there from the start; leverage and timeframe join them when the row is open.
 * Leverage is further limited to `StrategySignalBot`, so an order of kind 61 never shows it.
 */
function BotFigures({
  entry: {factors, exchange_fee, strategy_kind_id},
  isOpen,
  isHideParams,
}: {
  entry: VVUziriraLog;
  isOpen: boolean;
  isHideParams: boolean;
}) {
  // An order may come without factors. Then the state and the timeframe stay empty behind their
  // labels, while a state that has no text of its own falls back to the word for unknown.
  const mode = factors?.state;
  return (
    <>
      <Explained label="trade_bot_state" help="trade_bot_state_desc">
        <Value>{mode ? textOr(`trade_bot_state_${mode}`, unknownWord()) : ''}</Value>
      </Explained>
      <Explained label="exchange_fees" help="exchange_fees_desc">
        <Value>{dollars(exchange_fee, 8)}</Value>
      </Explained>
      {isOpen && strategy_kind_id === StrategyType.StrategySignalBot && (
        <Explained label="trade_bot_leverage_adjust" help="trade_bot_leverage_desc">
          <Value>{getLeverage(factors?.leverage)}</Value>
        </Explained>
      )}
      {isOpen && (
        <Explained label="kline_period" help="signal_period_desc">
          <Value>{isHideParams ? LANAGER_STR('follow_param_unpublic') : (factors?.period ?? '')}</Value>
        </Explained>
      )}
    </>
  );
}

interface OrderFiguresProps {
  entry: VVUziriraLog;
  isOpen: boolean;
  onShowConditions: () => void;
}

/**
 * Chooses the figures by whether the order closes a position. A closing one starts with the
 * highest and lowest price and keeps its exit price and quantity for the open row; an opening one
 * has no such range, so its entry price and quantity show at once. Turnover and the link to the
 * conditions wait for the tap in both cases.
 */
function OrderFigures({entry, isOpen, onShowConditions}: OrderFiguresProps) {
  const colours = useColours();
  const closes = isClosing(entry);
  // The quantity is followed by the coin, which is the symbol without its USDT: BTCUSDT gives BTC.
  // A symbol without that part is shown whole.
  return (
    <>
      {closes && (
        <>
          <Explained label="kline_highest_price" help="position_highest_price_desc">
            <Value>{priceText(entry.high)}</Value>
          </Explained>
          <Explained label="kline_lowest_price" help="position_lowest_price_desc">
            <Value>{priceText(entry.low)}</Value>
          </Explained>
        </>
      )}
      {(!closes || isOpen) && (
        <>
          <Explained
            label={closes ? 'close_price' : 'open_price'}
            help={closes ? 'close_price_desc' : 'open_price_desc'}>
            <Price price={priceText(entry.price)} second={priceText(entry.org_price)} />
          </Explained>
          <Explained label="trade_log_quantity" help="backtes_trading_volume_desc">
            <Value>{`${quantityText(entry)} ${entry.symbol.replace('USDT', '')}`}</Value>
          </Explained>
        </>
      )}
      {isOpen && (
        <>
          <Explained label="backtest_turn_over" help="backtest_turn_over_desc">
            <Value>{dollars(turnover(entry), 2)}</Value>
          </Explained>
          <Touchable role="link" hitSlop={10} onPress={onShowConditions}>
            <Text style={[parts.text, {color: colours.searchfor}]}>{LANAGER_STR('trade_bot_action_desc')}</Text>
            <DashedLine style={{borderColor: colours.searchfor}} />
          </Touchable>
        </>
      )}
    </>
  );
}

interface ExplainedProps {
  /** Title of the help, and the label unless `text` is given. */
  label: TextKey;
  /**
   * The key of the explanation, not its words; it is passed on together with `label`.
   */
  help: TextKey;
  /**
   * Replaces the visible label only, so the help keeps its title even where the label changes with
   * the order, as the side does.
   */
  text?: string;
  children: React.ReactNode;
}

/** A figure whose label tells on a tap what it means. */
function Explained({label, help, text, children}: ExplainedProps) {
  // The label and its value are siblings: a tap on the value isn't caught here and goes to the
  // row, which folds or unfolds.
  const colours = useColours();
  return (
    <View style={parts.figure}>
      <Touchable hitSlop={5} onPress={() => void NIM_COMMONMANAGER.__helpStr(help, label)}>
        <Text style={[parts.text, parts.bold, {color: colours.lv2_title}]}>{`${text ?? LANAGER_STR(label)}: `}</Text>
      </Touchable>
      {children}
    </View>
  );
}

/**
 * Both columns may shrink, so a long value on one side wraps instead of pushing the other off the
 * screen. The automatic margin holds the signal at the end of its line, also when it has wrapped
 * to a second one.
 */
const styles = StyleSheet.create({
  bot: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6},
  columns: {flexDirection: 'row', justifyContent: 'space-between', gap: 10},
  column: {flexShrink: 1, gap: 8},
  end: {alignItems: 'flex-end'},
  // On a narrow phone the signal takes a line of its own: the profit is never cut.
  outcome: {flexWrap: 'wrap', rowGap: 8},
  signal: {flexShrink: 1, marginStart: 'auto', flexDirection: 'row', alignItems: 'center', gap: 4},
  percent: {fontSize: 10},
});
