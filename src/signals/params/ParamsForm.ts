import {Keyboard} from 'react-native';

import {mul} from '../../core/helpers/decimals';
import {valStep} from '../../core/helpers/utils';
import {StrategyWindowType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {isOutOfRange, plainText, stepOf, type StepRange} from '../../ui/kit/stepRules';
import type {StepperHandle} from '../../ui/ParameterStepper';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import type {OpenCloseType} from '../conditionTree';
import type {DefaultParamsMap, IndicatorParams} from '../factors';
import {refusalText} from '../refusalText';
import {DelaySlot} from '../useSignalTools';
import {
  getIndicatorParamKey,
  indParamsStringifyValue,
  isVisible,
  listOf,
  parseIndicatorParams,
  type ParamSet,
} from './descriptors';
import {catalogueText, type Position} from './paramTexts';

/** Typed texts that are out of range, by the key of their input. */
export type RefusedTexts = ReadonlyMap<string, string>;

export interface ParamsInputs {
  indicatorName: string;
  indicatorID: number;
  defaultParams: DefaultParamsMap;
  /** The indicator's saved values. */
  info: ParamSet | undefined;
  /** Shown in the place of those values. */
  refusedTexts?: RefusedTexts;
  openClose: OpenCloseType;
  /** While it is set, each new `info` takes the place of what is shown. */
  isRefresh: boolean;
  windowType?: StrategyWindowType;
  /** A copy of someone's robot: nothing can be changed. */
  isFollow?: boolean;
  isHideParams?: boolean;
  isRead?: boolean;
  period?: string;
  /** 1: the trigger kind is fixed. */
  triggerStatus?: number;
  robots?: Position;
  selectedSymbolInfo?: {c: number};
  /** Told after each edit, with the values as `getInfo` gives them, and after a refused text, which has no name. */
  refreshCall?: (values: ParamSet, name?: string) => void;
  /** Asks for suggestions; ends when they have been handled. */
  aiParameters?: () => Promise<unknown> | void;
  resetParameters?: (indicatorName: string, done: () => void) => void;
}

const SUGGESTION_DELAY = 20;
const SPINNER_LIMIT = 3000;
const RESET_LIMIT = 500;

/** The values of one indicator while they are edited. */
export class ParamsForm extends Watched {
  params: IndicatorParams[] = [];
  /** By parameter key, each the last accepted one. */
  values: ParamSet = {};
  /** Counts up whenever the inputs must drop what was typed, and show the values. */
  revision = 0;
  /** The key of the input that waits for suggestions. */
  busyKey = '';
  isResetting = false;
  /** The inputs on the screen by parameter key; those of a list by the key and their index. */
  readonly textInputRef: Record<string, StepperHandle | undefined> = {};
  refused = new Map<string, string>();

  private readonly suggestion = new DelaySlot();
  private readonly spinner = new DelaySlot();
  private readonly resetGate = new DelaySlot();

  constructor(public inputs: ParamsInputs) {
    super();
    this.load();
  }

  follow(inputs: ParamsInputs): void {
    this.inputs = inputs;
  }

  keyOf = (param: IndicatorParams): string => getIndicatorParamKey(param, this.inputs.openClose);
  labelOf = (param: IndicatorParams): string => catalogueText(this.keyOf(param), param.paramName);

  load(): void {
    const {defaultParams, indicatorName, openClose, info, refusedTexts, windowType, isFollow} = this.inputs;
    const isSaved = windowType === StrategyWindowType.EDIT || isFollow;
    const usual = defaultParams[indicatorName]?.parameters;
    this.params = parseIndicatorParams(defaultParams, indicatorName, openClose);
    this.values = {};
    for (const param of this.params) {
      const value = info?.[param.paramName] ?? (isSaved ? undefined : (usual?.[param.paramName] ?? ''));
      if (value !== undefined) this.values[this.keyOf(param)] = value;
    }
    this.showValues(refusedTexts);
  }

  isDrawn = (param: IndicatorParams): boolean =>
    param.dispaly !== 1 && isVisible(param, this.values, this.inputs.isHideParams);

  /** Rows that aren't drawn belong to it; figures that are only shown don't. */
  getInfo = (): ParamSet => {
    const set: ParamSet = {des: this.inputs.indicatorName};
    for (const param of this.params) {
      const value = this.values[this.keyOf(param)];
      if (param.read !== 1 && value !== undefined) set[param.paramName] = indParamsStringifyValue(value, param);
    }
    return set;
  };

  /** Forgets what was refused: every input shows its value again. */
  clearValid = (): void => this.showValues();

  private showValues(refused?: RefusedTexts): void {
    this.refused = new Map(refused);
    this.revision += 1;
    this.changed();
  }

  /** True when an input is out of its range; the first such one is named and takes the focus. */
  inValid = (): boolean => {
    const param = this.wrongParam;
    if (!param) return false;
    const key = this.wrongKey(param)!;
    const input = this.textInputRef[key];
    input?.setIsValid(true);
    input?.focus();
    const isWhole = param.type !== 'pricefixed' && valStep(stepOf(param)) === 0;
    Toast.show(refusalText(this.labelOf(param), this.rangeText(param), this.refused.get(key) ?? '', isWhole));
    return true;
  };

  get wrongParam(): IndicatorParams | undefined {
    return this.isLocked ? undefined : this.params.find((param) => this.isDrawn(param) && this.wrongKey(param));
  }

  private wrongKey(param: IndicatorParams): string | undefined {
    const key = this.keyOf(param);
    const value = this.values[key];
    // A fixed price starts empty and its bound follows the pair, so it can be wrong without a keystroke.
    if (param.type === 'pricefixed' && isOutOfRange(Number(value ?? 0), this.rangeOf(param))) return key;
    return [key, ...listOf(value).map((_, index) => key + index)].find((each) => this.refused.has(each));
  }

  /** The `max` of a fixed price is a multiple of the last price; while that isn't known it has no upper bound. */
  rangeOf({type, min, max, step, minop, maxop}: IndicatorParams): StepRange {
    if (type !== 'pricefixed') return {min, max, step};
    const price = Number(this.inputs.selectedSymbolInfo?.c);
    return {min, max: price > 0 ? mul(price, Number(max) || 0) : Infinity, minop, maxop};
  }

  rangeText(param: IndicatorParams): string {
    const {min, max} = this.rangeOf(param);
    return `${plainText(min ?? 0)}~${max === Infinity ? '∞' : plainText(max ?? 0)}`;
  }

  get isLocked(): boolean {
    const {isFollow, isRead, isHideParams} = this.inputs;
    return Boolean(isFollow || isRead || isHideParams);
  }

  /** Whether a control may act; a follower is told why not. */
  mayEdit(): boolean {
    if (this.inputs.isFollow) Toast.show(LANAGER_STR('follow_bot_noedit'));
    return !this.isLocked;
  }

  edit(param: IndicatorParams, value: unknown): void {
    this.values = {...this.values, [this.keyOf(param)]: value};
    this.changed();
    this.__refreshCall(param.paramName);
  }

  /** An entry of a sheet was chosen. The one that stands there already changes only a text that was refused. */
  choose(param: IndicatorParams, value: string | number): void {
    const key = this.keyOf(param);
    if (String(value) === String(this.values[key]) && !this.refused.has(key)) return;
    this.edit(param, String(value));
    if (param.autoAiParameters) this.__aiParameters();
  }

  /** A refused text counts as an edit too, or a suggestion would replace it under the person's fingers. */
  judge(inputKey: string, text: string, isRefused: boolean): void {
    if (!isRefused) return void this.refused.delete(inputKey);
    this.refused.set(inputKey, text);
    this.__refreshCall();
  }

  /** An input came on the screen, or left it. */
  hold(inputKey: string, input: StepperHandle | undefined): void {
    this.textInputRef[inputKey] = input;
    if (!input) this.refused.delete(inputKey);
  }

  private __refreshCall(name?: string): void {
    setTimeout(() => this.inputs.refreshCall?.(this.getInfo(), name), 0);
  }

  /** Edits that follow one another closely lead to one request. */
  __aiParameters(done?: () => void): void {
    if (this.isResetting) return;
    const ask = async () => {
      try {
        await this.inputs.aiParameters?.();
      } finally {
        done?.();
      }
    };
    this.suggestion.run(() => void ask(), SUGGESTION_DELAY);
  }

  /** The same, under a spinner on the parameter's input. */
  suggestAfter(param: IndicatorParams): void {
    if (!param.autoAiParameters || !this.inputs.aiParameters) return;
    const key = this.keyOf(param);
    const end = () => this.busyKey === key && this.setBusy('');
    this.setBusy(key);
    this.spinner.run(end, SPINNER_LIMIT);
    this.__aiParameters(end);
  }

  /** A finished edit is about to ask: it does so at once. */
  askNow = (): void => this.suggestion.flush();

  private setBusy(key: string): void {
    this.busyKey = key;
    this.changed();
  }

  handleResetParameters = (done?: () => void): void => {
    if (!this.mayEdit()) return;
    let isOver = false;
    const end = () => {
      if (isOver) return;
      isOver = true;
      this.isResetting = false;
      // What was typed meanwhile wasn't taken.
      this.clearValid();
      done?.();
    };
    this.isResetting = true;
    this.suggestion.clear();
    this.resetGate.run(end, RESET_LIMIT);
    Keyboard.dismiss();
    this.inputs.resetParameters?.(this.inputs.indicatorName, end);
  };
}
