/** The running sum of the bots' profit, oldest day first, as the profit log hands it to its poster. */
export interface ProfitLineOption {
  xAxisData: string[];
  seriesData: (number | string)[];
  totalGains: number;
}
