/** Which factors of the catalogue the picker offers, and under which headings. */
import type {RouteParams} from '../../core/routeParams';
import type {TextKey} from '../../i18n/textKey';
import {OpenCloseType} from '../conditionTree';
import {FACTOR_KIND, type Factor} from '../factors';
import {isInLostPropitEx} from '../indicatorNames';

export type UsedRows = RouteParams<'IndicatorMenuPanel'>['factorIds'];

export interface FactorSection {
  /**
   * Without a title the panel draws no heading.
   */
  title?: TextKey;
  help?: TextKey;
  data: Factor[];
}

/**
 * The value of `adapt` that suits entries and exits alike.
 */
const BOTH_SCENES = 0;

/**
 * A factor passes with status 0, the wanted kind, and an `adapt` that is either 0 or the scene
 * itself.
 */
const offered = (factors: readonly Factor[], scene: OpenCloseType, wanted: FACTOR_KIND) =>
  factors.filter(({status, kind, adapt}) => status === 0 && kind === wanted && [BOTH_SCENES, scene].includes(adapt));

export const getSelectEnterIndicator = (factors: readonly Factor[], kind: FACTOR_KIND): Factor[] =>
  offered(factors, OpenCloseType.OPEN, kind);

/** A factor for exits only may stand in the condition once. */
export const getSelectExitIndicator = (factors: readonly Factor[], rows: UsedRows, kind: FACTOR_KIND): Factor[] =>
  offered(factors, OpenCloseType.CLOSE, kind).filter((factor) => !isInLostPropitEx(factor, rows));

/**
 * Neither kind nor `adapt` counts here, so patterns can stand among the indicators.
 */
export const getGlobalIndicator = (factors: readonly Factor[]): Factor[] =>
  factors.filter(({status, global_strategy}) => status === 0 && global_strategy === 1);

/**
 * Strongest first. A level without patterns keeps its empty section, and a strength other than 2,
 * 1 or 0 would appear in none.
 */
const parseShapeData = (patterns: Factor[]): FactorSection[] =>
  ([2, 1, 0] as const).map((level) => ({
    title: `shap_strength${level}`,
    data: patterns.filter(({strength}) => strength === level),
  }));

export function factorSections(
  factors: readonly Factor[],
  scene: OpenCloseType,
  kind: FACTOR_KIND,
  rows?: UsedRows,
): FactorSection[] {
  // Must come before `isEntry`, which is false for the global scene too and would send it down the
  // path for exits.
  if (scene === OpenCloseType.GLOBAL) return [{data: getGlobalIndicator(factors)}];
  const isEntry = scene === OpenCloseType.OPEN;
  // The used rows go to the exit filter alone, so an entry indicator can be offered again.
  const data = isEntry ? getSelectEnterIndicator(factors, kind) : getSelectExitIndicator(factors, rows, kind);
  if (kind === FACTOR_KIND.SHAPE) return parseShapeData(data);
  if (isEntry) return [{data}];
  // The two filters are opposites, so each exit indicator lands in exactly one section and row
  // keys do not repeat between them.
  return [
    {title: 'cut_loss', help: 'cut_loss_desc', data: data.filter(({cutloss}) => cutloss)},
    {title: 'close_loss', help: 'close_loss_desc', data: data.filter(({cutloss}) => !cutloss)},
  ];
}
