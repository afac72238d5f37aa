import {escapeHtml} from '../../html/escapeHtml';

/** What the page's functions may read beside their arguments. */
interface PageScope {
  variables: Record<string, any>;
}

/** The point or points that a tooltip or label is about, as the chart library gives them. */
interface Point {
  data: any;
  value: unknown;
  axisValue?: string | number;
  seriesName?: string;
  marker?: string;
}

const cutToOneDecimal = (value: number) => String(Math.trunc(value * 10) / 10);

const withSeparators = (value: number) => {
  const [whole, fraction] = String(value).split('.');
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, ',');
  return fraction ? `${grouped}.${fraction}` : grouped;
};

const BANDS: Record<string, string> = {
  '87.5': 'extremeGreed',
  '62.5': 'greed',
  '37.5': 'panic',
  '12.5': 'extremePanic',
};

const change = ({percentChange24h}: any) => `${percentChange24h > 0 ? '▲' : '▼'}${percentChange24h}%`;

/**
 * Each makes a function for the chart library. An option names it with `pageFunction(name)`. Tooltips are markup,
 * and names may come from the service: they escape every value.
 */
const PAGE_FUNCTIONS = {
  /** A money axis: thousands grouped, in Chinese shortened to the units in `moneyUnits`. */
  moneyAxis:
    ({variables}: PageScope) =>
    (value: number) => {
      const [, tenThousand = '', hundredMillion = ''] = variables.moneyUnits ?? [];
      if (variables.isCn && value >= 1e8) return cutToOneDecimal(value / 1e8) + hundredMillion;
      if (variables.isCn && value >= 1e4) return cutToOneDecimal(value / 1e4) + tenThousand;
      return withSeparators(value);
    },

  /** The scale of the fear-and-greed gauge: each band's name in its middle, nothing at the other marks. */
  fearGreedBand:
    ({variables}: PageScope) =>
    (value: number) =>
      variables[BANDS[value]] ?? '',

  /** A tile of the market's heat map. */
  heatTile:
    () =>
    ({data}: Point) =>
      `${data.name}\n\n$${data.price}\n${change(data)}\n\nMarket Cap:${data.dominance}%`,

  heatTileTip:
    () =>
    ({data}: Point) =>
      [
        data.name,
        `Price: $${data.price} ${change(data)}`,
        `Market Cap: $${data.marketCapStr}`,
        `Volume(24H): $${data.volume24HStr}`,
      ]
        .map(escapeHtml)
        .join('<br/>'),

  /** The larger the tile, the larger its label; none on tiles too small for one. */
  heatTileLayout:
    () =>
    ({rect}: {rect: {width: number; height: number}}) => ({
      fontSize: rect.width < 5 || rect.height < 5 ? 0 : Math.min(Math.sqrt(rect.width * rect.height) / 10, 20),
    }),

  /** An order of a back-test with its profit and drawdown. A touch reports the order. */
  orderTip: () => (points: Point | Point[]) => {
    const lines = [points].flat();
    const order = escapeHtml(lines[0]?.axisValue);
    const values = lines.map(
      ({marker = '', seriesName, value}) =>
        `${marker}${escapeHtml(seriesName)}${'&nbsp;'.repeat(6)}${escapeHtml(value)}`,
    );
    return `<div data-event="ORDER_CLICK" data-value="${order}">${[order, ...values].join('<br/>')}</div>`;
  },
} satisfies Record<string, (scope: PageScope) => (...args: any[]) => unknown>;

export type PageFunctionName = keyof typeof PAGE_FUNCTIONS;

/** The option with its named functions in place. Everything else stays the data that it is. */
export function withFunctions(part: unknown, scope: PageScope): unknown {
  if (Array.isArray(part)) return part.map((item) => withFunctions(item, scope));
  if (typeof part !== 'object' || part === null) return part;
  const name = (part as {pageFunction?: unknown}).pageFunction;
  if (typeof name === 'string') {
    return Object.hasOwn(PAGE_FUNCTIONS, name) ? PAGE_FUNCTIONS[name as PageFunctionName](scope) : undefined;
  }
  return Object.fromEntries(Object.entries(part).map(([key, value]) => [key, withFunctions(value, scope)]));
}
