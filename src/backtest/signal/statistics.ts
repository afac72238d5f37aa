/** The figures of a signal's back-test, as the overview lists them. */
import type {TextKey} from '../../i18n/textKey';
import type {Perf, SignalBackTestSimulate} from '../../signals/backTestResult';
import {cut, cutPercent, factorTone, money, negated, plain, toneOf, type Figure} from '../result/figures';
import type {Side, StatisticsRow} from '../result/StatisticsTable';
import type {SummaryFigure, Written} from '../result/SummaryGrid';

/**
 * Pairs a written figure with its tone. The tone is taken from the raw value and not from the
 * text, so the choice of writer has no say in the colour.
 */
const signed = (write: (value: Figure) => string, value: Figure): Written => ({
  text: write(value),
  tone: toneOf(value),
});
/**
 * The leading space belongs to the text, because this is the second part of a figure and follows
 * the amount directly.
 */
const inBrackets = (value: Figure): Written => ({text: ` (${cutPercent(value)})`, tone: toneOf(value)});

/**
 * Builds the tiles in the order in which they are shown. Only figures whose sign means gain or
 * loss go through signed or inBrackets; counts, the first order and the fees get no tone. The
 * profit factor has a tone rule of its own, factorTone. The coin is the result's symbol without
 * its first "USDT", so BTCUSDT is written as BTC.
 */
export function summary({basic, symbol, qty, usdt}: SignalBackTestSimulate): SummaryFigure[] {
  // A drawdown is always shown in the tone of a negative value, whatever its size, so the tone is
  // fixed here and not read from the figure.
  const fall = toneOf(-1);
  return [
    {
      label: 'backtest_net_profit',
      help: 'backtest_net_profit_des',
      value: signed(money, basic.netProfit),
      second: inBrackets(basic.yield),
    },
    {
      label: 'backtes_maximum_trading_loss_percent',
      help: 'backtes_maximum_trading_loss_percent_desc',
      value: {text: money(negated(basic.maxDrawdown)), tone: fall},
      second: {text: ` (${cutPercent(negated(basic.maxDrawdownPercent))})`, tone: fall},
    },
    {
      label: 'backtes_winning_percentage',
      help: 'backtes_winning_percentage_des',
      value: signed(cutPercent, basic.winPercent),
    },
    {
      label: 'backtes_profit_factor',
      help: 'backtes_profit_factor_des',
      value: {text: plain(basic.profitFactor), tone: factorTone(basic.profitFactor)},
    },
    {
      label: 'backtes_average_transaction',
      help: 'backtes_average_transaction_des',
      value: signed(money, basic.avgTradeGains),
      second: inBrackets(basic.avgGainsOrLossPercent),
    },
    {label: 'max_drawdown_count', help: 'max_drawdown_count_desc', value: {text: plain(basic.maxDrawdownCount)}},
    {
      label: 'backtest_closeCount',
      help: 'backtest_number_of_transactions_des',
      value: {text: plain(basic.closeCount)},
    },
    {
      label: 'first_order_amount',
      help: 'first_order_amount_desc',
      // The tested coin, whichever is chosen for the next run.
      value: {text: `${plain(qty)} ${symbol.replace('USDT', '')}`},
      second: {text: ` ($${plain(usdt)})`},
    },
    {
      label: 'total_fees',
      help: 'exchange_fees_desc',
      helpTitle: 'exchange_fees',
      value: {text: money(basic.exFee, 2)},
    },
    {label: 'sharpe_rate', help: 'sharpe_rate_desc', value: signed(cut, basic.sharpe)},
    {label: 'calmar_rate', help: 'calmar_rate_desc', value: signed(cut, basic.calmar)},
  ];
}

/**
 * Every field that take may read has to hold one figure per side. exFee is left out, so asking for
 * it as a table row fails to compile.
 */
type Field = Exclude<keyof Perf, 'exFee'>;

/**
 * Each helper below fixes the fields and the way of writing, and returns a function that the table
 * calls with a side. One row definition thus serves every side.
 */
export function performance({perf}: SignalBackTestSimulate): StatisticsRow[] {
  const take = (field: Field, side: Side): Figure => perf[field][side];
  // Amount and percentage, each toned by its own value.
  const bySign = (amount: Field, percent: Field) => (side: Side) => [
    signed(money, take(amount, side)),
    signed(cutPercent, take(percent, side)),
  ];
  // Amount and percentage without a tone. The turn is applied to both before they are written;
  // left out, it changes nothing. Only the average loss passes one.
  const pair = (amount: Field, percent: Field, turn: (value: Figure) => Figure = (value) => value) => {
    return (side: Side) => [{text: money(turn(take(amount, side)))}, {text: cutPercent(turn(take(percent, side)))}];
  };
  // One figure without a tone. The writer is chosen by row: cutPercent for a rate, cut for a
  // factor, plain for a count.
  const single = (field: Field, write: (value: Figure) => string) => (side: Side) => [{text: write(take(field, side))}];
  const row = (label: TextKey, help: TextKey | undefined, cell: StatisticsRow['cell'], isLast = false) => ({
    label,
    help,
    cell,
    isLast,
  });
  // isLast is set on the fifth and the twelfth row, so the table falls into a group of five and
  // one of seven. A row added at the end of a group has to take the mark over. The four rows
  // without a help text have labels that summary already explains.
  return [
    row('backtest_net_profit', undefined, bySign('netProfit', 'netProfitPercent')),
    row('backtest_gross_profit', 'backtest_gross_profit_desc', bySign('grossProfit', 'grossProfitPercent')),
    row('backtest_gross_loss', 'backtest_gross_loss_desc', bySign('grossLoss', 'grossLossPercent')),
    row('backtes_winning_percentage', undefined, single('winPercent', cutPercent)),
    row('backtes_profit_factor', undefined, single('profitFactor', cut), true),
    row('backtest_Largest_losing', 'backtest_Largest_losing_desc', pair('maxLoss', 'maxLossPercent')),
    row('backtest_closeCount', undefined, single('closeCount', plain)),
    row('backtest_winning', 'backtest_winning_desc', single('gainsCount', plain)),
    row('backtest_losing', 'backtest_losing_desc', single('lossCount', plain)),
    row('backtest_avg_winning', 'backtest_avg_winning_desc', pair('avgGains', 'avgGainsPercent')),
    // The service sends the size of the average loss.
    row('backtest_avg_losing', 'backtest_avg_losing_desc', pair('avgLoss', 'avgLossPercent', negated)),
    row('backtest_Largest_winning', 'backtest_Largest_winning_desc', pair('maxGains', 'maxGainsPercent'), true),
  ];
}
