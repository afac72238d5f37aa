import {numberText} from '../../core/helpers/amounts';
import {div, mul, round} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {ErrorCode} from '../../core/tables/errorCodes';
import {getPostions} from '../../net/positions';
import type {Position} from '../../net/positions';
import {Reading} from '../../ui/useReading';
import type {NumberField} from '../NumberField';
import {RebalancingController} from './RebalancingController';
import {RebalancingState} from './RebalancingState';
import {LEAST_WEIGHT, sumOf, weightsOfHoldings} from './weights';

const MOST_COINS = 10;
const LEAST_AMOUNT = 200;

/** One holding that becomes a part of the basket. */
export interface VOMapRebalancing {
  symbolName: string;
  /** What is held. */
  volume: number;
  orginAmount: number;
  /** What of it the basket takes, in USDT. */
  amount: number;
  field: NumberField;
}

/** The largest holdings, save for those that are too small to matter in the basket. */
export function chosenHoldings(held: readonly Position[]): Position[] {
  const largest = [...held]
    .sort((one, other) => other.amount - one.amount)
    .slice(0, MOST_COINS)
    .filter(({amount}) => amount >= RebalancingState.MIN_TOTAL_USDT);
  let total = sumOf(largest.map(({amount}) => amount));
  return largest.filter(({amount}) => {
    const isKept = round(mul(div(amount, total), 100), 2) > LEAST_WEIGHT;
    // The share of the next one is taken of the remaining total.
    if (!isKept) total -= amount;
    return isKept;
  });
}

/** A basket made of the coins that the account holds: the bot takes them over, and buys nothing. */
export class RebalancingMapController extends RebalancingController {
  /** In the order of the record's coins. Replaced when it changes. */
  rows: readonly VOMapRebalancing[] = [];

  readonly holdings = new Reading(
    {
      ask: () => {
        this.take([]);
        return getPostions();
      },
      read: ({Positions}: {code: number; Positions: Position[]}, _query, held?: true): true => {
        const take = () => this.take(chosenHoldings(Positions));
        // Once the page was pulled down, nobody has read the new amounts yet.
        if (held) this.takeLate(take);
        else this.takeFirst(take);
        return true;
      },
    },
    undefined,
  );
  private closeHoldings: (() => void) | undefined;

  protected initzationBatch(): void {
    this.closeHoldings?.();
    this.closeHoldings = this.holdings.open();
  }

  /** The coins that people have left in the basket stay, and so do the amounts that they have set. */
  protected async renew(): Promise<void> {
    const {isLoading, hasFailed} = this.holdings.state;
    if (hasFailed) this.holdings.reload();
    if (isLoading || hasFailed) return;
    const {rows} = this;
    const held = await getPostions().catch(() => undefined);
    if (held?.code !== ErrorCode.OK || this.mask.isClosed || rows !== this.rows) return;
    this.takeLate(() => {
      this.take(rows.flatMap(({symbolName}) => held.Positions.find(({symbol}) => symbol === symbolName) ?? []));
      for (const {amount, orginAmount, symbolName, field} of rows) {
        const renewed = this.rows.find((row) => row.symbolName === symbolName)?.field;
        if (amount !== orginAmount || field.isPending) renewed?.type(field.text);
        if (!field.isPending) renewed?.commit();
      }
    });
  }

  /** The bot takes over coins that are there. */
  protected spends(): boolean {
    return false;
  }

  dispose(): void {
    this.closeHoldings?.();
    super.dispose();
  }

  private take(held: Position[]): void {
    for (const {field} of this.rows) this.dropField(field);
    this.record.symbols = held.map(({symbol}) => RebalancingState.getSymbolName(symbol));
    this.rows = held.map(({symbol, volume, amount}) => this.rowOf({symbolName: symbol, volume, orginAmount: amount}));
    this.fixPercent();
  }

  private rowOf(holding: Omit<VOMapRebalancing, 'amount' | 'field'>): VOMapRebalancing {
    const {orginAmount} = holding;
    const field = this.field({
      keys: ['volumes'],
      // Of a smaller holding only all can be taken. What the hint names is allowed, too.
      range: () => ({min: LEAST_AMOUNT, max: Math.max(LEAST_AMOUNT, round(orginAmount, 0), round(orginAmount, 1))}),
      // The whole of a smaller holding, which nobody has changed.
      alsoAllows: () => row.amount === orginAmount,
      hint: () => `${LEAST_AMOUNT}~${numberText(round(orginAmount, 1))}`,
      inRangeOnly: true,
      required: true,
      read: () => UtilsEx.roundToFixed(row.amount, 1),
      write: (_record, amount) => void (row.amount = amount),
      formulas: () => this.fixPercent(),
    });
    const row = {...holding, amount: orginAmount, field};
    field.reset();
    return row;
  }

  removeRow(row: VOMapRebalancing): void {
    this.record.symbols = this.record.symbols.filter((_, place) => this.rows[place] !== row);
    this.rows = this.rows.filter((other) => other !== row);
    this.dropField(row.field);
    this.fixPercent();
  }

  protected remember(): () => void {
    const undo = super.remember();
    const amounts = this.rows.map((row) => [row, row.amount] as const);
    return () => {
      undo();
      for (const [row, amount] of amounts) row.amount = amount;
    };
  }

  /** The weights and the quantities follow the rows' amounts. */
  private fixPercent(): void {
    const {record, rows} = this;
    record.margin = weightsOfHoldings(rows.map(({amount}) => amount));
    // The least amount can be more than the holding is worth.
    record.volumes = rows.map(({volume, amount, orginAmount}) =>
      Math.min(volume, div(mul(volume, amount), orginAmount)),
    );
    this.changed();
  }

  percentOf(row: VOMapRebalancing): number {
    return this.record.margin[this.rows.indexOf(row)] ?? 0;
  }
}
