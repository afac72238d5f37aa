/*
 * Shows orders that were placed together as one row that folds. The head and the first details
 * come from the first order of the list, and the others are drawn below it while the row is open.
 * Each order goes through the same `Details`, so the first looks no different from the rest.
 */
import {Fragment, useState} from 'react';
import {View} from 'react-native';

import {dollars, signedDollars} from '../../core/helpers/amounts';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {StrategyID} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VVUziriraLog} from '../../model/infoRecords';
import {Button} from '../../ui/kit/Button';
import {useColours} from '../../ui/theme/useColours';
import {Rule} from '../../ui/kit/Rule';
import {getsymbolName, groupName, priceText, getsideMsg, turnover} from './orderTexts';
import {
  CoinTitle,
  Figure,
  GainsLine,
  OpenArrow,
  Operation,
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
  // The list must not be empty, as the first order is used unchecked; `TradeIngLogItem` picks this
  // row only for more than one order. The figures come from the listed orders, not from the entry
  // around them.
  const [first, ...others] = entry.list;
  const kind = first!.strategy_kind_id;
  // Worked out at mounting only, so a later redraw doesn't undo what the user folded or opened. A
  // group of kind 107 starts folded.
  const [isOpen, setOpen] = useState(() => OPEN_AT_FIRST.includes(kind));
  return (
    <Button aria-expanded={isOpen} onPress={() => setOpen(!isOpen)} style={parts.row}>
      <View style={parts.line}>
        <View style={parts.head}>
          <StrategyIcon id={NIM_COMMONMANAGER.getKind(kind)} />
          <CoinTitle>{groupName(entry.list)}</CoinTitle>
          {isAllSymbol && <StrategyTag kind={kind} />}
        </View>
        <Time order={first!} timeZone={timeZone} />
        <OpenArrow isOpen={isOpen} />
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
  // Outside an infinite grid each order names its own symbol, because a group may mix them:
  // BTCUSDT and ETHUSDT share one head that reads BTC/ETH. Prices and turnover are signed here,
  // unlike those in `OrderRow`.
  return (
    <>
      <View style={parts.line}>
        <Operation
          entry={order}
          text={isOneCoin ? getsideMsg(order) : `${getsideMsg(order)} ${getsymbolName(order)}`}
          color={isOneCoin ? colours.lv2_title : undefined}
        />
        <Figure isRight label={LANAGER_STR('tradeing_log_exchange_fee')}>
          <Value color={colours.searchfor}>{dollars(order.exchange_fee, 3)}</Value>
        </Figure>
      </View>
      <GainsLine entry={order} />
      <View style={parts.line}>
        <Figure label={LANAGER_STR('trade_final_price')}>
          <Price price={priceText(order.price, signedDollars)} second={priceText(order.org_price, signedDollars)} />
        </Figure>
        <Figure isRight label={LANAGER_STR('trade_turn_over')}>
          {signedDollars(turnover(order), 3)}
        </Figure>
      </View>
    </>
  );
}
