/** Labels, classes and chip colours of indicators and patterns. */
import {SetManager} from '../core/SetManager';
import {LANAGER_STR, textOr} from '../i18n/lookup';
import {themeOf} from '../ui/theme/colours';
import {
  getColorIndex,
  OpenCloseType,
  parseCondition,
  parseSignalID,
  ValueConst,
  type ConditionRowValues,
  type ConditionTree,
  type ConditionValue,
} from './conditionTree';
import type {Factor} from './factors';
import {INDICATORID, signal_indicator_get_default_params_map} from '../model/signals/indicatorTables';

export const getIndicatorNameById = (id: number | string): string | undefined =>
  signal_indicator_get_default_params_map[Number(id)];

/** The label of an identifier, as a number or text, or of a name; empty for anything else. */
export function getIndicatorNameStr(key: unknown): string {
  if (typeof key !== 'number' && typeof key !== 'string') return '';
  const id = typeof key === 'number' ? key : parseInt(key, 10);
  const name = Number.isNaN(id) ? key : getIndicatorNameById(id);
  return name === undefined ? String(id) : textOr(`cta_factor_${name}`, String(name));
}

/** The indicators of a tree, given as JSON text. */
export function genIndicatorNames(treeText?: string | null): string {
  if (!treeText) return '';
  return parseCondition(JSON.parse(treeText) as ConditionTree)
    .filter(({type}) => type === ValueConst.INDICATORID_TYPE)
    .map(({value}) => getIndicatorNameStr(value))
    .join(' | ');
}

export const getEnterSymbol = (text?: string): string => (text?.includes('!') ? '≠' : '=');

/** The opening sides of a robot, one a line. */
export const genOpenSide = (entries: readonly string[], withSign = true): string =>
  entries
    .map((entry) => {
      const id = parseSignalID(entry);
      const label = id === -1 ? LANAGER_STR('backtest_dir_auto') : getIndicatorNameStr(id);
      return withSign ? getEnterSymbol(entry) + label : label;
    })
    .join('\n');

/** True for a candlestick pattern. */
export const isShapeIndicaotr = (id: number | string): boolean => Number(id) > 1000;

const RULES_WITHOUT_INDICATOR: number[] = [
  INDICATORID.Profit,
  INDICATORID.StopLoss,
  INDICATORID.TrailingLoss,
  INDICATORID.StopByTime,
];
/** True for an exit rule without an indicator, which compares with nothing. */
export const isNoIndicatorid = (id: number | string): boolean => RULES_WITHOUT_INDICATOR.includes(Number(id));

/** True for the exit rules that keep the suggested percentage beside the one in force. */
export const isFixedParamSignal = (name?: string): boolean =>
  name === 'StopLoss' || name === 'Profit' || name === 'TrailingLoss';

/** True when an exit-only factor may not be offered, because a row uses it (or no rows are known). */
export function isInLostPropitEx(
  factor: Pick<Factor, 'adapt' | 'signal_id'>,
  rows?: readonly {leftValue: Pick<ConditionValue, 'value'>}[] | null,
): boolean {
  if (factor.adapt !== 2) return false;
  return !rows || rows.some(({leftValue}) => Number(leftValue.value) === factor.signal_id);
}

/** The scene that a parameter's name restricts it to; 0 for both. */
export function getSceneByName(name = ''): OpenCloseType | 0 {
  const [, scene, more] = name.split('_');
  if (more !== undefined) return 0;
  return scene === 'enter' ? OpenCloseType.OPEN : scene === 'exit' ? OpenCloseType.CLOSE : 0;
}

/** Colours by slot: of the selected chip and of the others. */
interface ChipColours {
  select: string[];
  normal: string[];
}

const colours = () => themeOf(SetManager.instance.currentTheme).colors;
const inAllSlots = (colour: string) => [colour, colour, colour];

export const getIndiBgColors = (): ChipColours => ({
  select: inAllSlots(colours().primary),
  normal: inAllSlots('rgba(118, 125, 255, 0.25)'),
});

const SLOT_COLOURS = {
  dark: ['rgba(233,234,236, 1)', 'rgba(64, 149, 229, 1)', 'rgba(158, 156, 255, 1)'],
  light: ['rgba(51, 51, 51, 1)', 'rgba(16, 96, 176, 1)', 'rgba(92, 60, 200, 1)'],
};

export const getIndiTextColors = (): ChipColours => ({
  select: inAllSlots(colours().textinput_input_color),
  normal: SLOT_COLOURS[SetManager.instance.currentTheme],
});

/** The colour of a right value: that of the chip of the indicator that it names. */
export function getCurrIndRightColor(
  right: ConditionValue | null | undefined,
  rows: readonly ConditionRowValues[],
): string {
  const plain = colours().lv1_title;
  if (!right?.parentId || right.type === ValueConst.FUTURESIDE_TYPE) return plain;
  const named = rows.filter(({leftValue}) => leftValue.id === String(right.parentId));
  return named.length === 1 ? getIndiTextColors().normal[getColorIndex(named[0]!.leftValue.childId)]! : plain;
}
