import {numberText, optionalText, twoDecimalsText} from '../../core/helpers/amounts';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {multipliersFor} from '../../model/orderSeries';
import type {Range} from '../../model/strategyConfig';
import {hasSameEntries} from '../../model/strategyChanges';
import type {VOStrategy} from '../../model/VOStrategy';
import {AlertEx} from '../../ui/AlertEx';
import {Toast} from '../../ui/Toast';
import {rangeChecks} from '../checks';
import type {Check, Purpose} from '../checks';
import type {FirstPrice, ParamsType} from '../custom/CustomParams';
import type {FieldRule, NumberField} from '../NumberField';
import {getRobotsById, runningBots} from '../runningBots';
import type {SuggestedForm} from '../SuggestedForm';

export type LadderKey = 'orderCount' | ParamsType;

/** What a family says about its ladder. */
interface LadderTerms {
  /** Read at each use: answers move it. */
  range: (key: LadderKey) => Range;
  /** The key of the text that says why a list can't be edited, or nothing. */
  lock: (list: ParamsType) => TextKey | undefined;
  /** Works out the total anew, after the count or a multiplier has changed. */
  countTotal: () => void;
  /** The question after a commit, for the fields that ask one. */
  ask: Partial<Record<LadderKey, () => unknown>>;
  /** What stands after a price in the sheet of the intervals, where that isn't dollars. */
  priceUnit?: () => string;
}

/** Gives every order its entry in the three lists, by repeating their last ones. */
const padLists = (record: VOStrategy): void => NIM_APPMODEL.BotModelState.fillMultiplyProfitmargin(record);

/**
 * Orders that grow as the price moves against the bot: how many, and for each its multiplier, its price interval and
 * its take-profit. An input is for all orders but those that "Custom" has set apart.
 */
export class Ladder {
  readonly orderCount: NumberField;
  readonly multiply: NumberField;
  readonly margin: NumberField;
  readonly profit: NumberField;

  constructor(
    readonly form: SuggestedForm,
    addField: (rule: FieldRule) => NumberField,
    readonly terms: LadderTerms,
  ) {
    const field = (key: LadderKey, rule: Partial<FieldRule>) => {
      // A list that was set for fewer orders holds for the further ones, too.
      const ask = () => {
        padLists(form.record);
        return terms.ask[key]?.();
      };
      // A refused number stays out of the record: the next answer would count the total with it, and "Custom" would give
      // it to the later orders, which the form doesn't show.
      return addField({keys: [key], range: () => terms.range(key), ask, inRangeOnly: true, ...rule});
    };
    this.orderCount = field('orderCount', {
      formulas: terms.countTotal,
      whole: true,
      marksBound: true,
      read: ({orderCount}) => optionalText(orderCount),
    });
    this.multiply = field('multiply', {formulas: terms.countTotal});
    this.margin = field('margin', {read: ({margin}) => twoDecimalsText(margin[0] ?? 0)});
    this.profit = field('profit', {});
  }

  /** The multipliers as a launch sends them: a total of fewer would be far too small. */
  get multipliers(): number[] {
    const {multiply, orderCount} = this.form.record;
    return multipliersFor(orderCount, multiply);
  }

  /** What the intervals count from: a running bot's first order as the list tells it now, or else the latest price. */
  get firstEnterPrice(): number {
    const {isEdit, robot, price} = this.form;
    if (!isEdit || !robot) return price;
    return (getRobotsById(robot.id) ?? robot).pcs[0]?.p || price;
  }

  /**
   * Each order is sent with its entries: a late answer may have told them for fewer orders. A running bot that keeps its
   * number of orders keeps its lists, too.
   */
  prepareOrder(order: VOStrategy, purpose: Purpose): void {
    if (purpose === 'launch') order.skipRisk = false;
    if (purpose === 'launch' || order.orderCount !== this.form.orginInfo?.orderCount) padLists(order);
  }

  private readonly firstPrice: FirstPrice = {
    now: () => this.firstEnterPrice,
    watch: (watcher) => {
      const {form} = this;
      const ends = [form.watch(watcher)];
      // The bot trades on while its form is open, and may have begun anew.
      if (form.isEdit) ends.push(runningBots.watch(watcher), runningBots.follow());
      return () => ends.forEach((end) => end());
    },
  };

  /** "Custom": the sheet with a row for each order. A list that was changed there counts as a committed edit. */
  async __custom(list: ParamsType): Promise<void> {
    const {form, terms} = this;
    const field = this[list];
    // The sheet would show a followed bot's private values, and change its locked ones.
    if (terms.lock(list) === 'follow_bot_noedit') {
      Toast.show(LANAGER_STR('follow_bot_noedit'));
      return;
    }
    if (form.record.orderCount <= 1) return;
    // It gets a copy, as an answer may replace the record's lists while it is open.
    const shown = form.record.cloneTo();
    padLists(shown);
    const before = [...shown[list]];
    const limits = {range: terms.range(list), isReadOnly: terms.lock(list) !== undefined, own: form.orginInfo?.[list]};
    await AlertEx.ShowCustomParamsPnl(shown, list, this.firstPrice, limits, terms.priceUnit?.(), form.isBatch);
    if (hasSameEntries(before, shown[list])) return;
    form.beforeEdit();
    form.record[list] = shown[list];
    field.commitRecord();
  }

  /** The checks of these fields, in the order in which the family tells them. */
  checksOf(...keys: LadderKey[]): Check[] {
    return keys.flatMap((key) => {
      if (key === 'orderCount') return rangeChecks(this.orderCount, 'trade_bot_count');
      const inRange = rangeChecks(this[key], `trade_bot_${key}`);
      // For later orders 0 is allowed: they then use the first order's take-profit.
      return key === 'profit' ? inRange : [...inRange, this.emptiedCheck(key)];
    });
  }

  /** None of the entries that an order uses may be 0. */
  private emptiedCheck(list: 'margin' | 'multiply'): Check {
    const {record} = this.form;
    const used = record[list].slice(0, Math.max(0, record.orderCount - 1));
    return {
      fails: () => used.some((entry) => !(entry > 0)),
      text: () => [`trade_bot_${list}_morethan`, numberText(this.terms.range(list).min)],
      focus: this[list],
      of: [list, 'orderCount'],
    };
  }

  /** A stop-loss in percent within the first price interval would end the bot before its second order. */
  get stopLossCheck(): Check {
    const {lost, record, cover} = this.form;
    const {margin} = this;
    return {
      fails: () => record.lostPrice > 0 && margin.value > record.lostPrice,
      text: () => ['trade_lost_greater_trade_bot', cover ?? margin.text],
      focus: lost,
      of: [...lost.rule.keys, 'margin'],
    };
  }
}
