import {NIM_COMMONMANAGER} from '../core/registry';
import type {BotFormRoute} from '../core/routeParams';
import {SMART_TYPE, StrategyWindowType} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {VOBotStrategy} from '../model/VOBotStrategy';
import type {VORobots} from '../model/VORobots';
import {VOStrategy} from '../model/VOStrategy';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {Watched} from '../ui/Watched';
import {numberText, twoDecimalsText} from './amounts';
import {NumberField} from './NumberField';
import type {FieldOwner, FieldRule, RecordKey} from './NumberField';

export type FormNavigation = Pick<ScreenNavigation<BotFormRoute>, 'getParam' | 'goBack' | 'popToTop' | 'isFocused'>;

/** The record that a form edits, how the form was opened, and what its user has changed. */
export abstract class BotForm extends Watched implements FieldOwner {
  /** The form's own copy of the record that the screen was opened with. */
  readonly record: VOStrategy;
  readonly windowType: StrategyWindowType;
  /** One form that launches a bot for each of its coins. */
  readonly isBatch: boolean;
  /** The running bot of an edit. */
  readonly robot: VORobots | undefined;
  /** The catalogue entry of a batch. */
  readonly botStrategy: VOBotStrategy | undefined;

  /** What the user has committed: the body of every further question. A new coin empties it. */
  editParams: Partial<VOStrategy> = {};

  gainType: number;
  lostType: number;
  /** Take-profit and stop-loss, in the form that `gainType` and `lostType` name. */
  readonly gain: NumberField;
  readonly lost: NumberField;

  protected readonly fields: NumberField[] = [];
  /** Counts the edits, so that an answer can be told from what was edited after its question. */
  protected editCount = 0;
  protected readonly lastEdits = new Map<RecordKey, number>();

  constructor(protected readonly navigation: FormNavigation) {
    super();
    this.record = recordOf(navigation.getParam('info'));
    this.windowType = navigation.getParam('type', StrategyWindowType.NEW);
    this.isBatch = Boolean(navigation.getParam('isBatch'));
    const detail = navigation.getParam('detailInfo');
    this.robot = detail instanceof VOBotStrategy ? undefined : detail;
    this.botStrategy = navigation.getParam('botStrategy');
    this.gainType = this.record.gainLimitType;
    this.lostType = this.record.lostLimitType;
    this.gain = this.field({
      keys: ['gainLimit', 'gainPrice', 'gainPrice2'],
      optional: true,
      isLocal: true,
      read: (record) => twoDecimalsText(record.getGainValueType(this.gainType)),
      write: (record, value) => void NIM_COMMONMANAGER.gainLimitChange(value, this.gainType, record),
    });
    this.lost = this.field({
      keys: ['lostLimit', 'lostPrice', 'lostPrice2'],
      optional: true,
      isLocal: true,
      read: (record) => twoDecimalsText(record.getLostValueType(this.lostType)),
      write: (record, value) => void NIM_COMMONMANAGER.lostLimitChange(value, this.lostType, record),
    });
  }

  // Reading

  get symbolKey(): string {
    return this.record.symbols.join();
  }

  /** The coin, without "USDT". */
  get symbolName(): string {
    return (this.record.symbols[0] ?? '').replace('USDT', '');
  }

  get isAI(): boolean {
    return this.record.smart === SMART_TYPE.AI;
  }

  /** A copy of another user's bot: its parameters stay as they are. */
  get isFollow(): boolean {
    return this.record.followId > 0 || this.windowType === StrategyWindowType.FOLLOW;
  }

  /** The copied bot's owner keeps the parameters private. */
  get isHideParams(): boolean {
    return this.isFollow && this.record.display === 2;
  }

  /** What stands in place of a private parameter. */
  get cover(): string | undefined {
    return this.isHideParams ? LANAGER_STR('follow_param_unpublic') : undefined;
  }

  get isEdit(): boolean {
    return this.windowType === StrategyWindowType.EDIT;
  }

  get isRelease(): boolean {
    return this.windowType === StrategyWindowType.RELEASE;
  }

  /** Why a parameter that the service or a copied bot sets can't be edited: the key of a text, or nothing. */
  get lock(): TextKey | undefined {
    if (this.isFollow) return 'follow_bot_noedit';
    return this.isAI ? 'trade_bot_ai_noedit' : undefined;
  }

  // Fields

  /** Makes a typed number of the form. */
  protected field(rule: FieldRule): NumberField {
    const field = new NumberField(this, rule);
    this.fields.push(field);
    return field;
  }

  edited(keys: RecordKey[], isKept: boolean): void {
    this.editCount += 1;
    for (const key of keys) {
      this.lastEdits.set(key, this.editCount);
      if (isKept) this.keepEdit(key);
    }
    this.afterEdit();
  }

  /** What an edit makes outdated. */
  protected afterEdit(): void {}

  /** Changes the record by a choice, a switch or a slider, and keeps it as an edit. */
  change(values: Partial<VOStrategy>): void {
    Object.assign(this.record, values);
    this.edited(Object.keys(values) as RecordKey[], true);
    this.changed();
  }

  protected keepEdit(key: RecordKey): void {
    const value = this.record[key];
    (this.editParams as Record<string, unknown>)[key] = Array.isArray(value) ? [...value] : value;
  }

  /** The take-profit by price, by amount or in percent: the record keeps the value of the new form only. */
  chooseGainType(type: number): void {
    this.gainType = type;
    this.showLimit(this.gain, NIM_COMMONMANAGER.setGainType(type, this.record)[0]);
  }

  chooseLostType(type: number): void {
    this.lostType = type;
    this.showLimit(this.lost, NIM_COMMONMANAGER.setLostType(type, this.record)[0]);
  }

  private showLimit(field: NumberField, value: number): void {
    this.edited(field.rule.keys, false);
    field.reset(numberText(value));
    this.changed();
  }
}

/** The form's own record: what the user types must not reach the bot or the list that it came from. */
function recordOf(info: unknown): VOStrategy {
  if (info instanceof VOStrategy) return info.cloneTo();
  const record = new VOStrategy();
  if (info) record.clone(info);
  return record;
}
