import {typedSymbol} from '../../core/helpers/copiedTexts';
import {ownExchange} from '../../core/helpers/userExchange';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {PagedList} from '../../ui/lists/PagedList';
import {Selection} from '../../ui/lists/Selection';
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
  readonly selected = new Selection(() => symbolsOf(this.rows));
  /** What the screen lists: the chosen coins that the first page lacks, then all others as the service ranks them. */
  rows: readonly CoinRow[] = [];
  pair = '';
  private sortFields: readonly {field: string; desc: Direction}[];
  /** What a person has chosen stays through all further answers, unlike what the app has proposed. */
  private chosenBy: 'nobody' | 'app' | 'person' = 'nobody';
  /** The newest figures of each coin that was listed so far. */
  private readonly known = new Map<string, CoinRow>();
  /** They keep their places until the next first page, so that nothing moves under a finger. */
  private listedFirst: readonly string[] = [];

  constructor(private readonly entry: VOBotStrategy) {
    super();
    this.fit_type = UtilsManager.ins.getFitTypeByStrategyID(entry.kind);
    this.sortFields = [this.fit_type, 'ls', 'atr'].map((field) => ({field, desc: 0}));
    this.list.watch(this.arrange);
    this.selected.watch(this.changed);
  }

  /** Whether all that is listed is chosen. */
  get allSelected(): boolean {
    return this.rows.length > 0 && this.rows.every(({symbol}) => this.selected.keys.has(symbol));
  }

  directionOf(field: string): Direction {
    return this.sortFields.find((order) => order.field === field)?.desc ?? 0;
  }

  readonly setPair = (text: string): void => {
    this.pair = text;
    if (this.chosenBy === 'app' && typedSymbol(text) !== '') {
      // Whoever searches chooses for himself. His tap on a coin that the app has ticked would take it out.
      this.chosenBy = 'person';
      this.selected.choose([]);
    }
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
    this.chosenBy = 'person';
    this.selected.toggle(symbol);
  };

  /** Adds all that is listed, or takes it out again. What a search doesn't list stays as it is. */
  readonly handleSelectAll = (): void => {
    this.chosenBy = 'person';
    const listed = symbolsOf(this.rows);
    if (this.allSelected) this.keepChosen((symbol) => !listed.includes(symbol));
    else this.selected.choose([...this.selected.keys, ...listed]);
  };

  handleConfirm(onLeave: () => void): void {
    if (this.selected.size > 0) launchForCoins(this.entry, [...this.selected.keys], onLeave);
    else Toast.show(LANAGER_STR('at_least_one_selected'));
  }

  private keepChosen(isKept: (symbol: string) => boolean): void {
    this.selected.choose([...this.selected.keys].filter(isKept));
  }

  private read(rows: CoinRow[], held: number): CoinRow[] {
    for (const row of rows) this.known.set(row.symbol, row);
    if (held === 0) this.beginWith(symbolsOf(rows));
    return rows;
  }

  private beginWith(symbols: string[]): void {
    // What a search finds isn't what the service holds for the best.
    const isWhole = typedSymbol(this.pair) === '';
    if (this.chosenBy === 'nobody' && isWhole) {
      this.chosenBy = 'app';
      this.selected.choose(symbols.slice(0, CHOSEN_AT_FIRST));
    } else if (this.chosenBy !== 'person') {
      this.keepChosen((symbol) => symbols.includes(symbol));
    }
    this.listedFirst = isWhole ? [...this.selected.keys].filter((symbol) => !symbols.includes(symbol)) : [];
  }

  private readonly arrange = (): void => {
    const others = this.list.rows.filter(({symbol}) => !this.listedFirst.includes(symbol));
    this.rows = [...this.listedFirst.map((symbol) => this.known.get(symbol)!), ...others];
    this.changed();
  };
}

const symbolsOf = (rows: readonly CoinRow[]): string[] => rows.map(({symbol}) => symbol);
