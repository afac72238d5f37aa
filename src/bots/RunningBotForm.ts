import type {VOStrategy} from '../model/VOStrategy';
import {BotForm} from './BotForm';
import type {Check} from './checks';
import {isSameReading} from './Edits';
import type {Step} from './Edits';
import {fieldsWith, means} from './fieldMeanings';
import type {NumberField} from './NumberField';
import {changedKeys, copyValue, valueAt} from './recordKeys';
import type {RecordKey} from './recordKeys';

/** The record has no value there for which a suggested one couldn't stand in. */
export function lacks(record: VOStrategy, key: RecordKey): boolean {
  const value = valueAt(record, key);
  if (Array.isArray(value)) return value.length === 0;
  const isBand = record.isGrid && (key === 'high' || key === 'low');
  return isBand ? record.high === 0 && record.low === 0 : value === 0 && means(key, 'needed');
}

/**
 * What a running bot's form owes to the bot: that keeps what it has, and whoever puts back what he has changed gets the
 * bot's own values again. A new bot has nothing to go back to, and keeps only what its leader has set.
 */
export abstract class RunningBotForm extends BotForm {
  /** The record of a running, a followed or a released bot as it was opened. An update sends what differs from it. */
  orginInfo: VOStrategy | undefined;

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
    const {runningBot: bot} = this;
    if (focus?.isStored === false) return false;
    if (!bot) return this.isFollow && isRange === true && focus !== undefined && this.isAsCopied(focus);
    if (of) return this.areOwn(of, bot);
    if (!focus || !this.areOwn(focus.rule.judgedBy, bot)) return false;
    return focus.value === focus.valueIn(bot) || (isRange === true && focus.mends(bot));
  }

  /** A follower launches what his leader has set, as he couldn't correct it. His money is his own. */
  private isAsCopied({rule: {keys, judgedBy = []}}: NumberField): boolean {
    return [...keys, ...judgedBy].every((key) => !this.edits.has(key) && !means(key, 'amount'));
  }

  /** What follows from such a value, and what the service fits to it, belongs to it as to any other. */
  allowsNearer(field: NumberField): boolean {
    const {runningBot: bot} = this;
    return bot !== undefined && this.areOwn(field.rule.judgedBy, bot) && field.mends(bot);
  }

  private get runningBot(): VOStrategy | undefined {
    return this.isEdit ? this.orginInfo : undefined;
  }

  private areOwn(keys: readonly RecordKey[] = [], bot: VOStrategy): boolean {
    return keys.every((key) => isSameReading(this.readingOf(key), this.readingOf(key, bot)));
  }

  // Edits that are put back

  /** What AI mode sets by itself, so that nobody can edit it meanwhile. It replaces what was typed before. */
  protected readonly setByAI: readonly RecordKey[] = [];
  private isRepeating = false;

  /** A change of several bots puts nothing back. */
  private get canReturn(): boolean {
    return this.isEdit && this.hasSuggestions && !this.isUnseen;
  }

  beforeEdit(): void {
    if (!this.canReturn) return;
    const unstored = this.unstoredFields.flatMap(({rule}) => rule.keys as RecordKey[]);
    const shown = new Map([...fieldsWith('shownOtherwise'), ...unstored].map((key) => [key, this.readingOf(key)]));
    const record = this.record.cloneTo();
    this.edits.begin((key) => (shown.has(key) ? shown.get(key) : valueAt(record, key)));
  }

  /**
   * Whoever puts an edit back gets the form that he would have without it: the running bot's own, with his other edits
   * made anew in their order.
   */
  editEnded(): boolean {
    const own = this.orginInfo;
    if (this.isRepeating || !own || !this.canReturn) return false;
    const others = this.edits.othersThanReturned(
      (key) => this.readingOf(key, own),
      (step) => this.isAwaited(step),
    );
    if (!others) return false;
    this.repeatOn(own, others, this.edits.all.at(-1));
    return true;
  }

  /** The form begins anew with the bot, and makes these edits once more. `returned` has put one back. */
  private repeatOn(own: VOStrategy, steps: readonly Step[], returned?: Step): void {
    this.isRepeating = true;
    this.edits.keepLook(() => {
      this.showBot(own);
      for (const {keys, again} of steps) {
        if (!this.isAI || !keys.some((key) => this.setByAI.includes(key))) again();
      }
      // An amount stays as it has just been typed, also where the other edits make another one of the bot's own.
      const isLost = (key: RecordKey, place: number) =>
        means(key, 'amount') && !isSameReading(this.readingOf(key), returned!.after[place]);
      if (returned?.keys.some(isLost)) returned.again();
      this.editsRepeated();
    });
    this.isRepeating = false;
    this.askForOthers();
  }

  /** Lets a family end what one of these edits has set, where nothing is left that it goes with. */
  protected editsRepeated(): void {}

  /** The running bot has become another one while its form was open: it shows that, with all that the person has set. */
  protected takeNewest(newest: VOStrategy): void {
    const isSet = (field: NumberField) => field.rule.keys.some((key) => this.edits.has(key));
    const unset = this.fields.filter((field) => field.rule.isLocal && !isSet(field));
    for (const key of unset.flatMap(({rule}) => rule.keys)) copyValue(newest, this.record, key);
    this.orginInfo = newest.cloneTo();
    this.repeatOn(this.orginInfo, this.edits.all);
    for (const field of unset) field.reset();
  }

  /** A suggestion for these fields was on its way when the edit was made. */
  protected abstract isAwaited(edit: Step): boolean;

  /** Asks about the bot as it is, if none of the other edits has asked anything. */
  protected abstract askForOthers(): void;

  /** The form as it opened. What nothing hangs on stays as it was set. */
  protected showBot(own: VOStrategy): void {
    const {record} = this;
    const others = this.fields.filter(({rule}) => !rule.isLocal);
    const kept = this.fields.filter(({rule}) => rule.isLocal).flatMap(({rule}) => rule.keys as RecordKey[]);
    this.edits.forget(kept);
    for (const key of changedKeys(own, record)) if (!kept.includes(key)) copyValue(own, record, key);
    this.editParams = record.cloneTo();
    for (const field of others) field.reset();
    this.refreshFigures();
  }

  /**
   * The running bot's own values stand on its form. The service's fill only what the bot lacks. The form's record from
   * `before` the answer can't tell that: an edit may have left a 0 there, as no price was known.
   */
  protected keepRunning(before: VOStrategy): void {
    const own = this.orginInfo!;
    for (const key of changedKeys(before, this.record)) {
      if (lacks(own, key)) {
        copyValue(this.record, own, key);
        this.renewEdit(key);
      } else copyValue(before, this.record, key);
    }
  }
}
