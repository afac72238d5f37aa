import {numberText, parseAmount, rangeText} from '../../core/helpers/amounts';
import {add, div, minus, mul, round} from '../../core/helpers/decimals';
import {checkInvalidVal} from '../../core/helpers/utils';
import {FutureSideType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {Range} from '../../model/strategyConfig';
import type {VOStrategy} from '../../model/VOStrategy';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';

export type ParamsType = 'margin' | 'multiply' | 'profit';

/** The slider of each list; that of the price intervals starts at the first one. */
const SLIDERS = {multiply: {min: 1, max: 3}, profit: {min: 0.2, max: 5}} as const;
const MARGIN_SPAN = 1.5;
const TOTALS: Record<number, TextKey | undefined> = {
  [FutureSideType.DOWN]: 'trade_bot_total_up',
  [FutureSideType.UP]: 'trade_bot_total_down',
};

/** What the family's form says of the list. */
export interface ListLimits {
  range: Range;
  /** The service sets it, as in AI mode. */
  isReadOnly: boolean;
  /** The list of a running or a followed bot, which may keep what it has. */
  own?: readonly number[];
}

/** The price that the intervals count from. It may change while the sheet is open. */
export interface FirstPrice extends Pick<Watched, 'watch'> {
  now(): number;
}

/** One of a bot's lists with a value for each order, while its user edits it. */
export class CustomParams extends Watched {
  texts: string[] = [];
  /** Where the slider stands. */
  position = 0;
  /** The first price interval as it was opened. */
  private readonly base: number = 0;
  /** The rows as they were last set all at once. */
  private setTogether: readonly string[] = [];
  /** The rows as they were opened. */
  private readonly opened: readonly string[];
  /** The row that is being typed in. */
  private typedRow: number | undefined;

  constructor(
    private readonly info: VOStrategy,
    readonly type: ParamsType,
    private readonly firstPrice: Pick<FirstPrice, 'now'>,
    readonly limits: ListLimits,
  ) {
    super();
    const list = this.list;
    if (list.length === 0) {
      this.opened = this.texts = Array.from({length: this.count}, () => '');
      return;
    }
    while (list.length < this.count) list.push(list[list.length - 1]!);
    this.opened = this.texts = list.slice(0, this.count).map(numberText);
    this.position = this.base = Number(list[0]);
  }

  private get list(): number[] {
    return this.info[this.type];
  }

  /** Intervals and multipliers belong to the further orders, take-profits also to the first. */
  private get count(): number {
    return this.type === 'profit' ? this.info.orderCount : this.info.orderCount - 1;
  }

  get unit(): string {
    return this.type === 'multiply' ? '' : '%';
  }

  get hint(): string {
    return rangeText(this.limits.range);
  }

  get slider(): Range {
    return this.type === 'margin' ? {min: this.base, max: round(add(this.base, MARGIN_SPAN), 2)} : SLIDERS[this.type];
  }

  private isAllowed(row: number): boolean {
    const value = numberOf(this.texts[row] ?? '');
    const {min, max} = this.limits.range;
    // A later order without a take-profit of its own has that of the first one.
    const isNone = value === 0 && this.type === 'profit' && row > 0;
    return isNone || (value >= min && value <= max);
  }

  isWrong(row: number): boolean {
    return Boolean(this.texts[row]) && !this.isAllowed(row);
  }

  /** What stands over a row's input: the range, while it is typed in and while it is wrong. */
  message(row: number): string {
    return this.isWrong(row) || (row === this.typedRow && this.texts[row] !== '') ? this.hint : '';
  }

  label(row: number): string {
    if (this.type !== 'profit') return LANAGER_STR('trade_bot_order_content', row + 1);
    return row === 0 ? LANAGER_STR('trade_bot_usdt_profit') : LANAGER_STR('trade_bot_order_content', row);
  }

  /** The sum of the price intervals, with the word for the bot's side. */
  get total(): string {
    const sum = this.texts.reduce((total, text) => add(total, numberOf(text) || 0), 0);
    const name = LANAGER_STR(TOTALS[this.info.side] ?? 'trade_bot_total_updown');
    // Only some of the texts end with a colon.
    return `${name}${/[:：]$/.test(name) ? '' : ': '}${round(sum, 2).toFixed(2)}%`;
  }

  get isShort(): boolean {
    return this.info.side === FutureSideType.DOWN;
  }

  /** The price of the order after the row's interval: each interval counts from the price before it. */
  priceAfter(row: number): number {
    const share = (text: string) => div(numberOf(text) || 0, 100);
    return this.texts
      .slice(0, row + 1)
      .reduce(
        (price, text) => mul(price, this.isShort ? add(1, share(text)) : minus(1, share(text))),
        this.firstPrice.now(),
      );
  }

  valuseChangeOrder(row: number, text: string): void {
    this.texts = this.texts.map((before, index) => (index === row ? checkInvalidVal(text) : before));
    this.typedRow = row;
    this.changed();
  }

  readonly endTyping = (): void => {
    this.typedRow = undefined;
    this.changed();
  };

  moveSlider(value: number): void {
    this.position = value;
    const step = minus(value, this.base);
    this.texts = this.setTogether = this.texts.map((_, row) => {
      if (this.type !== 'margin') return value.toFixed(2);
      return numberText(round(add(this.base, mul(row + 1, step)), 2));
    });
    this.changed();
  }

  takeFirst(): void {
    const [first = ''] = this.texts;
    this.texts = this.setTogether = this.texts.map(() => first);
    this.position = numberOf(first) || 0;
    this.changed();
  }

  /** Changed to what isn't allowed, or emptied. What stood there before, or what the bot has, nobody needs to correct. */
  private isRefused(row: number): boolean {
    const isKept = this.texts[row] === this.opened[row] || numberOf(this.texts[row]!) === this.limits.own?.[row];
    return !isKept && !this.isAllowed(row);
  }

  /** Writes the rows into the record, unless it says why one of them is refused. */
  __ok(): boolean {
    if (this.limits.isReadOnly || (this.list.length === 0 && this.texts.every((text) => text === ''))) return true;
    const values = this.texts.map(numberOf);
    if (!values.every(Number.isFinite)) {
      Toast.show(LANAGER_STR('trade_bot_value_number'));
      return false;
    }
    const refused = this.texts.findIndex((_, row) => this.isRefused(row));
    if (refused >= 0) {
      Toast.show(`${this.label(refused)}: ${LANAGER_STR('trade_bot_value_range', this.hint)}`);
      return false;
    }
    const {list} = this;
    list.splice(0, values.length, ...values);
    if (this.setTogether.length > 0) {
      // It holds for orders that are added later, too. These repeat the list's last entry, which becomes that of the last
      // row that wasn't set apart since.
      const common = values.findLast((_, row) => this.texts[row] === this.setTogether[row]) ?? values.at(-1)!;
      list[values.length] = common;
      list.fill(common, values.length);
    }
    return true;
  }
}

/** A lone point is an empty field. */
const numberOf = (text: string): number => (text === '.' ? 0 : parseAmount(text));
