import {typedSymbol} from '../../core/helpers/copiedTexts';
import {ownExchange} from '../../core/helpers/userExchange';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {PagedList} from '../../ui/lists/PagedList';
import {Selection, SelectionMark} from '../../ui/lists/Selection';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {ai_coin_request, type CoinRow} from './coinRequest';
import {launchForCoins} from './launchEntry';

/** -1 puts the largest first, 1 the smallest; 0 leaves the order to the service. */
type Direction = -1 | 0 | 1;

const PAGE_SIZE = 15;
/** How many of the best coins are chosen from the start, unless people choose some themselves before. */
const CHOSEN_AT_FIRST = 7;
const NEXT_DIRECTION: Record<Direction, Direction> = {0: -1, [-1]: 1, 1: 0};

/** The coins that the service ranks for a strategy, and those of them that a bot will be launched for. */
export class CoinChoice extends Watched {
  /** The field with a coin's fitness for the strategy, 0 to 100. */
  readonly fit_type: string;
  readonly list = new PagedList({
    ask: (pageNum) =>
      ai_coin_request({
        platform: ownExchange(),
        quantity: PAGE_SIZE,
        period: '4h',
        pageNum,
        keyword: typedSymbol(this.pair),
        sort: [...this.sortFields],
      }),
    read: ({data = []}, held) => this.read(data, held),
    pageSize: PAGE_SIZE,
    keyOf: ({symbol}) => symbol,
  });
  readonly selected = new Selection(() => this.list.rows.map(({symbol}) => symbol));
  pair = '';
  private sortFields: readonly {field: string; desc: Direction}[];
  private choosesBest = true;

  constructor(private readonly entry: VOBotStrategy) {
    super();
    this.fit_type = UtilsManager.ins.getFitTypeByStrategyID(entry.kind);
    this.sortFields = [this.fit_type, 'ls', 'atr'].map((field) => ({field, desc: 0}));
    this.list.watch(this.changed);
    this.selected.watch(this.changed);
  }

  get allSelected(): boolean {
    return this.selected.mark === SelectionMark.ALL;
  }

  directionOf(field: string): Direction {
    return this.sortFields.find((order) => order.field === field)?.desc ?? 0;
  }

  readonly setPair = (text: string): void => {
    this.pair = text;
    this.list.refresh();
  };

  /** One column at a time: largest first, smallest first, the service's order. */
  readonly handleSortClick = (field: string): void => {
    const desc = NEXT_DIRECTION[this.directionOf(field)];
    const isKnown = this.sortFields.some((order) => order.field === field);
    this.sortFields = [...this.sortFields, ...(isKnown ? [] : [{field, desc}])].map((order) => ({
      field: order.field,
      desc: order.field === field ? desc : 0,
    }));
    this.list.reload();
  };

  readonly toggleToken = (symbol: string): void => {
    this.choosesBest = false;
    this.selected.toggle(symbol);
  };

  readonly handleSelectAll = (): void => {
    this.choosesBest = false;
    this.selected.choose(this.allSelected ? [] : this.list.rows.map(({symbol}) => symbol));
  };

  handleConfirm(onLeave: () => void): void {
    if (this.selected.size > 0) launchForCoins(this.entry, [...this.selected.keys], onLeave);
    else Toast.show(LANAGER_STR('at_least_one_selected'));
  }

  /** A new first page keeps those of the chosen coins that it holds. */
  private read(rows: CoinRow[], held: number): CoinRow[] {
    if (held === 0) {
      const symbols = rows.map(({symbol}) => symbol);
      const kept = [...this.selected.keys].filter((symbol) => symbols.includes(symbol));
      // What a search finds isn't what the service holds for the best.
      const isWhole = typedSymbol(this.pair) === '';
      this.selected.choose(this.choosesBest && isWhole ? symbols.slice(0, CHOSEN_AT_FIRST) : kept);
      if (isWhole) this.choosesBest = false;
    }
    return rows;
  }
}
