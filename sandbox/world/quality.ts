/**
 * Turns the gains of closed trades into a record; their order matters, since peak and drawdown
 * follow the running total.
 */
const sum = (numbers: number[]) => numbers.reduce((total, value) => total + value, 0);
const rounded = (value: number) => Number(value.toFixed(2));

/** How well a row of closed trades went; percentages are of the money behind them. */
export function qualityOf(gains: number[], invested: number) {
  const won = gains.filter((gain) => gain > 0);
  // The losses as a positive sum: gains of 3, -5 and 4 give 7 - 2 = 5.
  const lost = sum(won) - sum(gains);
  let equity = 0;
  let maxEquity = 0;
  let maxDrawdown = 0;
  for (const gain of gains) {
    equity += gain;
    maxEquity = Math.max(maxEquity, equity);
    // The peak is raised first, so the difference is never negative. It starts at 0, so an opening
    // loss counts as well.
    maxDrawdown = Math.max(maxDrawdown, maxEquity - equity);
  }
  const percent = (value: number) => rounded((value / (invested || 1)) * 100);
  return {
    closeCount: gains.length,
    gainsCount: won.length,
    winPercent: rounded((won.length / (gains.length || 1)) * 100),
    profitFactor: rounded(sum(won) / (lost || 1)),
    sumGains: equity,
    equity,
    maxEquity,
    roi: percent(equity),
    yield: percent(equity),
    maxDrawdown,
    maxDrawdownPercent: percent(maxDrawdown),
  };
}
