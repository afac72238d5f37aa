import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {PChgColor, priceChangeColour} from '../../core/tables/enums';
import {entriesOf, shapedLike} from '../../model/fitting';

/** A coin on the heat map, as the chart page reads it. */
export interface HeatTile {
  name: string;
  /** The tile's area. */
  value: number;
  price: number;
  /** Percent. */
  percentChange24h: number;
  /** Share of the whole market's worth, in percent. */
  dominance: number;
  volume24HStr: string;
  marketCapStr: string;
  itemStyle: {color?: string};
  label: {fontSize: number};
}

const COIN = {symbol: '', price: 0, percentChange24h: 0, dominance: 0, volume24H: 0, marketCap: 0};

const cut = (value: number) => Number(UtilsEx.converToValidFixed(value, 1));

/** The label sizes by rank; the smallest coins have the last. */
const FONT_SIZES: [rank: number, size: number][] = [
  [5, 12],
  [10, 10],
  [20, 8],
  [40, 5],
];
const getFontSize = (rank: number): number => FONT_SIZES.find(([end]) => rank < end)?.[1] ?? 3;

/** The steps of the legend under the map, in percent. */
export const LEGEND = ([-12, -9, 0, 9, 12] as const).map((step) => ({step, color: PChgColor[step]}));

/** The tiles of the coins that the service lists, the largest share first. */
export const heatTiles = (list: unknown): HeatTile[] =>
  entriesOf(list)
    .map((coin) => shapedLike(COIN, coin))
    .sort((one, other) => other.dominance - one.dominance)
    .map(({symbol, price, percentChange24h, dominance, volume24H, marketCap}, rank) => {
      const change = cut(percentChange24h);
      return {
        name: symbol,
        value: dominance,
        price: cut(price),
        percentChange24h: change,
        dominance: cut(dominance),
        volume24HStr: NIM_COMMONMANAGER.getUnitConvert(cut(volume24H)),
        marketCapStr: NIM_COMMONMANAGER.getUnitConvert(cut(marketCap)),
        itemStyle: {color: priceChangeColour(change / 100)},
        label: {fontSize: getFontSize(rank)},
      };
    });
