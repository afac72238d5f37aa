import {div, mul} from '../core/helpers/decimals';
import type {VOStrategy} from '../model/VOStrategy';
import {BotForm, SHOWN_OTHERWISE} from './BotForm';
import type {Check} from './checks';
import {isSameReading} from './Edits';
import type {Moment} from './Edits';
import {changedKeys, copyValue, overlaps, setValue, valueAt} from './recordKeys';
import type {RecordKey} from './recordKeys';

/** No bot is without these: 0 is no choice there, but a value that the record lacks. */
const NEEDED: readonly RecordKey[] = ['usdt', 'qty', 'USDTLimit', 'orderCount', 'interval', 'threshold', 'leverage'];

function lacks(record: VOStrategy, key: RecordKey): boolean {
  const value = valueAt(record, key);
  if (Array.isArray(value)) return value.length === 0;
  const isBand = record.isGrid && (key === 'high' || key === 'low');
  return isBand ? record.high === 0 && record.low === 0 : value === 0 && NEEDED.includes(key);
}

/**
 * What a running bot's form owes to the bot: that keeps what it has, and whoever puts back what he has changed gets the
 * form that he had before. The form of a new bot has none of this.
 */
export abstract class RunningBotForm extends BotForm {
  /** The record of a running, a followed or a released bot as it was opened. An update sends what differs from it. */
  orginInfo: VOStrategy | undefined;
  /** The coin's latest price. Each form keeps its own, as a shared model holds that of the form answered last. */
  price = 0;

  /** An order is an amount on spot and a quantity on futures. Nobody sets the other of the two: it moves with the price. */
  protected get otherSizes(): readonly RecordKey[] {
    return this.record.isSpot ? ['qty'] : ['usdt', 'USDTLimit'];
  }

  abstract get hasSuggestions(): boolean;
  protected abstract refreshFigures(): void;

  /**
   * A running bot keeps what it has, wherever the ranges have gone since its launch: only what was changed can be
   * refused, and not where that brings a value nearer to its range.
   */
  protected isGranted({focus, of, isRange}: Pick<Check, 'focus' | 'of' | 'isRange'>): boolean {
    const bot = this.isEdit ? this.orginInfo : undefined;
    if (!bot || focus?.isStored === false) return false;
    const isOwn = (key: RecordKey) => isSameReading(this.readingOf(key), this.readingOf(key, bot));
    if (of) return of.every(isOwn);
    if (!focus || !(focus.rule.judgedBy ?? []).every(isOwn)) return false;
    return focus.value === focus.valueIn(bot) || (isRange === true && focus.mends(bot));
  }

  // What a person may come back to

  protected get canReturn(): boolean {
    return this.isEdit && this.hasSuggestions;
  }

  protected beginWithBot(): void {
    if (this.canReturn) this.edits.begin(this.runningBot((key) => this.readingOf(key, this.orginInfo)));
  }

  protected keepMoment(): void {
    const {edits, price} = this;
    const shown = new Map(SHOWN_OTHERWISE.map((key) => [key, this.readingOf(key)]));
    const record = this.record.cloneTo();
    const readingOf = (key: RecordKey) => shown.get(key) ?? valueAt(record, key);
    edits.keep(edits.count === 0 ? this.runningBot(readingOf) : {record, price, readingOf});
  }

  /** Its record can still change: answers fill in what it lacks. */
  private runningBot(readingOf: Moment['readingOf']): Moment {
    const form = this;
    return {
      get record() {
        return form.orginInfo!;
      },
      readingOf,
    };
  }

  /** An edit that puts back what was changed since an earlier one brings back the rest as well. */
  editEnded(): void {
    const {earlier} = this.edits;
    if (!earlier) return;
    const before = this.record.cloneTo();
    this.returnTo(earlier);
    const keys = changedKeys(before, this.record);
    for (const key of keys) this.renewEdit(key);
    for (const field of this.fields) {
      if (field.rule.keys.some((own) => keys.some((key) => overlaps(own, key)))) field.reset();
    }
    this.refreshFigures();
  }

  protected returnTo({record: own, price}: Moment): void {
    if (price === undefined) {
      this.keepRunning(own.cloneTo());
      return;
    }
    for (const key of changedKeys(own, this.record)) {
      if (!this.otherSizes.includes(key)) copyValue(own, this.record, key);
      // The quantities stay, and their worth has moved with the price.
      else if (!own.isSpot) setValue(this.record, key, mul(div(valueAt(own, key) as number, price), this.price));
    }
  }

  /** The running bot's own values stand on its form. The service's fill only what its record lacks. */
  protected keepRunning(own: VOStrategy): void {
    for (const key of changedKeys(own, this.record)) {
      if (lacks(own, key)) {
        copyValue(this.record, this.orginInfo!, key);
        this.renewEdit(key);
      } else copyValue(own, this.record, key);
    }
  }
}
