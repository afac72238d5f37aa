/*
 * Turns the result that TrendTest holds into a chart option, by handing its order labels, profits
 * and drawdowns to `resultOption` with the names, bar colour and profit axis of this screen.
 */
import {LANAGER_STR} from '../../i18n/lookup';
import type {ChartOption} from '../../ui/charts/protocol';
import type {Colours} from '../../ui/theme/colours';
import {resultOption} from '../result/resultChart';
import type {TrendResult} from './TrendTest';

/**
 * A lowest profit of -12.3 starts the profit axis at -13.
 */
export const chartOption = (
  {backtesOders, cumProfit, backtesDrawdown, cumProfitMin}: TrendResult,
  colours: Colours,
): ChartOption =>
  resultOption({labels: backtesOders, profit: cumProfit, drawdown: backtesDrawdown}, colours, {
    profitName: LANAGER_STR('trade_bot_profit'),
    drawdownName: LANAGER_STR('backtes_drawdown'),
    barColour: colours.backtest_bgcolor,
    // Whole, and low enough for the deepest loss.
    profitAxis: {min: Math.floor(cumProfitMin)},
  });
