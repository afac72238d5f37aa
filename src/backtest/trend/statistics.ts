/** The figures of a trend strategy's back-test, as the overview lists them. */
import type {OVBasic, OVPerf} from '../../model/backTestRecords';
import {factorTone, money, plain, rounded, roundedPercent, toneOf, type Figure} from '../result/figures';
import type {Side, StatisticsRow} from '../result/StatisticsTable';
import type {SummaryFigure, Written} from '../result/SummaryGrid';

/**
 * The tone comes from the figure itself and not from its text, so shortening the text can't change
 * the colour: -0.046 still counts as a loss.
 */
const signed = (write: (value: Figure) => string, value: Figure): Written => ({
  text: write(value),
  tone: toneOf(value),
});
/**
 * The leading space parts it from the amount before it. Without a given tone the percentage is
 * coloured by its own sign, so a yield of 0 is grey even beside a negative profit.
 */
const inBrackets = (value: Figure, tone = toneOf(value)): Written => ({text: ` (${roundedPercent(value)})`, tone});

/**
 * The largest loss and its percentage take the tone of -1 whatever their value, so they are
 * coloured as a loss even at 0. The profit factor has a scale of its own in `factorTone`, as its
 * sign says nothing.
 */
export const summary = (basic: OVBasic): SummaryFigure[] => [
  {
    label: 'backtest_net_profit',
    help: 'backtest_net_profit_des',
    value: signed(money, basic.netProfit),
    second: inBrackets(basic.yield),
  },
  {label: 'backtest_closeCount', help: 'backtest_number_of_transactions_des', value: {text: plain(basic.closeCount)}},
  {
    label: 'backtes_average_transaction',
    help: 'backtes_average_transaction_des',
    value: signed(money, basic.avgTradeGains),
    second: inBrackets(basic.avgGainsOrLossPercent),
  },
  {
    label: 'backtes_profit_factor',
    help: 'backtes_profit_factor_des',
    value: {text: plain(basic.profitFactor), tone: factorTone(basic.profitFactor)},
  },
  {
    label: 'backtes_maximum_trading_loss',
    help: 'backtes_maximum_trading_loss_des',
    value: {text: money(basic.maxLoss), tone: toneOf(-1)},
    second: inBrackets(basic.maxLossPercent, toneOf(-1)),
  },
  {
    label: 'backtes_winning_percentage',
    help: 'backtes_winning_percentage_des',
    value: signed(roundedPercent, basic.winPercent),
  },
];

/**
 * Each such field holds one figure for every side, which is why the cells below read
 * `perf[field][side]`.
 */
type Field = keyof OVPerf;

/**
 * Gives rows whose `cell` is a function of the side. The figures are read from `perf` only when a
 * cell is asked for, so the rows keep hold of that object.
 */
export function performance(perf: OVPerf): StatisticsRow[] {
  // Figures may come as text, hence Number. '5' becomes "+5.00%", while '-5' brings its own minus,
  // and 0 or a missing figure gets no sign.
  const signedPercent = (value: Figure) => (Number(value) > 0 ? '+' : '') + roundedPercent(value);
  // Amount and percentage are coloured separately, each by its own sign.
  const bySign = (amount: Field, percent: Field) => (side: Side) => [
    signed(money, perf[amount][side]),
    signed(signedPercent, perf[percent][side]),
  ];
  // Like `bySign` but without tones, for rows whose label already says whether they are gains or
  // losses. `decimals` is asked for each side, so one row can write its sides with different
  // precision.
  const pair = (amount: Field, percent: Field, decimals: (side: Side) => number = () => 1) => {
    // Further decimals are cut off, not rounded: 12.46 gives "$12.4" with one decimal and "$12"
    // with none.
    return (side: Side) => [
      {text: money(perf[amount][side], decimals(side))},
      {text: roundedPercent(perf[percent][side])},
    ];
  };
  // A cell with one uncoloured figure; `write` decides its form, such as `plain` for counts.
  const single = (field: Field, write: (value: Figure) => string) => (side: Side) => [{text: write(perf[field][side])}];
  return [
    {label: 'backtest_net_profit', cell: bySign('netProfit', 'netProfitPercent')},
    {
      label: 'backtest_gross_profit',
      help: 'backtest_gross_profit_desc',
      cell: bySign('grossProfit', 'grossProfitPercent'),
    },
    {label: 'backtes_winning_percentage', cell: single('winPercent', roundedPercent)},
    {label: 'backtes_profit_factor', cell: single('profitFactor', rounded)},
    {label: 'backtest_closeCount', cell: single('closeCount', plain)},
    {label: 'backtest_winning', help: 'backtest_winning_desc', cell: single('gainsCount', plain)},
    {label: 'backtest_losing', help: 'backtest_losing_desc', cell: single('lossCount', plain)},
    {
      label: 'backtest_avg_winning',
      help: 'backtest_avg_winning_desc',
      cell: pair('avgGains', 'avgGainsPercent', (side) => (side === 'long' ? 0 : 1)),
    },
    {label: 'backtest_avg_losing', help: 'backtest_avg_losing_desc', cell: pair('avgLoss', 'avgLossPercent')},
    {
      label: 'backtest_Largest_winning',
      help: 'backtest_Largest_winning_desc',
      cell: pair('maxGains', 'maxGainsPercent'),
    },
    {label: 'backtest_Largest_losing', help: 'backtest_Largest_losing_desc', cell: pair('maxLoss', 'maxLossPercent')},
  ];
}
