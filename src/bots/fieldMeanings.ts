/**
 * What the fields of a bot's record mean to its form, to an update of the running bot, and to copies of a shared one.
 * The type check asks for the row of a further field.
 */
import type {VOStrategy} from '../model/VOStrategy';
import type {FieldsOf, RecordKey} from './recordKeys';

type Meaning =
  // Money
  /** The size of an order, or the total. People set one of these amounts, and the others follow it and the price. */
  | 'amount'
  /** What the bot bought at its start. */
  | 'bought'
  /** All orders together are larger or smaller by it. */
  | 'size'
  /** With more of it, a running bot may take more money from the account. */
  | 'costs'
  /** The service fits the distances between the orders to it: with another one, the same money reaches more or less far. */
  | 'reach'
  // Take-profit and stop-loss
  /** It ends the whole bot, or sells the first lots of a grid. */
  | 'limit'
  /** The limit is in dollars, so a copy with more or less money has another one. */
  | 'dollarLimit'
  /** A trend bot has its limits here. With other bots the field belongs to each order. */
  | 'trendLimit'
  // Its number
  /** No bot is without it: 0 is no choice, but a value that the record lacks. */
  | 'needed'
  /** A price of the coin or the pair. Another exchange may state it for a thousand coins. */
  | 'price'
  /** Its input cuts or rounds it, or shows it in another unit. Whether a person has changed it is told by what he reads. */
  | 'shownOtherwise'
  // Who changes it, beside the person
  /** It follows from the other parameters. */
  | 'workedOut'
  /** It goes with the market: the side on which the bot stands, and what AI currently works with. */
  | 'moving'
  /** The service adjusts it while AI Mode is on, and a leader that of his followers. */
  | 'adjusted'
  /** Its change builds on what AI Mode has fitted: a grid's band is reckoned with it, or a bot without AI keeps it. */
  | 'goesByAI'
  // Whose bot it is
  /** Whoever gives a running bot the parameters of a shared one keeps it, as he keeps money, limits and terms. */
  | 'own'
  /** The terms on which the bot follows another one. */
  | 'terms';

/** Without what the record only works out. */
type Field = Exclude<keyof FieldsOf<VOStrategy>, `is${string}` | `${string}LimitType`>;

/** A plain parameter has an empty row. */
const MEANINGS = {
  id: ['own'],
  kind: [],
  kindId: [],
  state: [],
  usdt: ['amount', 'size', 'costs', 'needed', 'shownOtherwise'],
  qty: ['amount', 'size', 'costs', 'needed', 'shownOtherwise'],
  symbols: ['own', 'adjusted'],
  assets: ['own'],
  orderCount: ['size', 'costs', 'needed', 'reach'],
  profit: ['trendLimit', 'shownOtherwise', 'adjusted'],
  margin: ['trendLimit', 'shownOtherwise', 'adjusted'],
  profitCall: ['trendLimit', 'adjusted'],
  marginCall: ['adjusted'],
  AIProfit: ['trendLimit', 'moving'],
  AIMargin: ['trendLimit', 'moving'],
  filter: [],
  first: ['size'],
  smart: ['reach', 'goesByAI'],
  free: [],
  leverage: ['needed', 'own'],
  side: ['moving', 'own'],
  direction: [],
  trace: [],
  high: ['price', 'shownOtherwise', 'workedOut', 'adjusted', 'goesByAI'],
  low: ['price', 'shownOtherwise', 'workedOut', 'adjusted', 'goesByAI'],
  USDTLimit: ['amount', 'size', 'costs', 'needed', 'shownOtherwise', 'workedOut'],
  gainLimit: ['limit', 'dollarLimit'],
  lostLimit: ['limit', 'dollarLimit'],
  gainPrice: ['limit'],
  lostPrice: ['limit'],
  playerID: ['own'],
  finishTime: [],
  exchange: [],
  partiality: ['reach'],
  indicator: [],
  multiply: ['size'],
  price: ['price'],
  firstUSDT: ['bought', 'reach'],
  equiratio: ['adjusted'],
  equidifference: ['adjusted'],
  interval: ['needed', 'adjusted'],
  period: [],
  threshold: ['needed', 'adjusted'],
  assignMode: [],
  volumes: ['bought'],
  qtys: ['amount', 'size', 'shownOtherwise'],
  gainPrice2: ['limit', 'price'],
  lostPrice2: ['limit', 'price'],
  skipRisk: [],
  trend: [],
  op: ['own'],
  firstLoss: ['limit'],
  followId: ['terms'],
  followUpdate: ['terms'],
  followClose: ['terms'],
  display: ['terms'],
  commission_rate: ['terms'],
  status: [],
} as const satisfies Record<Field, readonly Meaning[]>;

type FieldWith<M extends Meaning> = {
  [F in Field]: M extends (typeof MEANINGS)[F][number] ? F : never;
}[Field];

/** Whether the field has one of these meanings. */
export function means(key: RecordKey, ...meanings: Meaning[]): boolean {
  const rows: Partial<Record<RecordKey, readonly Meaning[]>> = MEANINGS;
  return rows[key]?.some((meaning) => meanings.includes(meaning)) ?? false;
}

/** The fields that have one of these meanings. */
export const fieldsWith = <M extends Meaning>(...meanings: M[]): FieldWith<M>[] =>
  (Object.keys(MEANINGS) as Field[]).filter((field): field is FieldWith<M> => means(field, ...meanings));
