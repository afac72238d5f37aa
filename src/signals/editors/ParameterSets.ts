import {Logger} from '../../core/helpers/Logger';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {filterDataEmpty, parseSignalID, type SignalValueId} from '../conditionTree';
import type {DefaultParamsMap} from '../factors';
import {getIndicatorNameById, isFixedParamSignal} from '../indicatorNames';
import {checkCurrIndsParams, checkIndParamsInvalid, cloneDataParams} from '../indicatorParams';
import type {ParamSet} from '../params/descriptors';

export const nameOfRow = (id: SignalValueId): string | undefined => getIndicatorNameById(parseSignalID(id));

export const isSameJson = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/**
 * The parameter set of each row of a condition. A set is replaced only by one that differs, so a set that is the
 * same object needs no redrawing.
 */
export class ParameterSets {
  map: ParamsMap = {};

  /** What the screen handed in last, as texts, to tell which sets it has changed. */
  private handed: Record<SignalValueId, string> = {};
  private readonly editCounts = new Map<SignalValueId, number>();
  /** Rows edited since the last report to the screen, whose own sets for them are older. */
  private readonly untold = new Set<SignalValueId>();

  constructor(private defaults: DefaultParamsMap) {}

  setDefaults(defaults: DefaultParamsMap): void {
    this.defaults = defaults;
    this.map = checkCurrIndsParams(this.map, defaults);
  }

  private store(id: SignalValueId, set: ParamSet): void {
    const des = nameOfRow(id);
    const checked = des ? checkIndParamsInvalid(id, {...set, des}, this.defaults) : set;
    if (!isSameJson(checked, this.map[id])) this.map = {...this.map, [id]: cloneDataParams(checked)};
  }

  /** What a row starts with: the set last used for its indicator, else the catalogue's. */
  private firstSet(id: SignalValueId, remembered: ParamsMap | undefined): ParamSet | undefined {
    const name = nameOfRow(id) ?? '';
    return filterDataEmpty(remembered?.[name]) ? this.defaults[name]?.parameters : remembered?.[name];
  }

  start(id: SignalValueId, remembered: ParamsMap | undefined): void {
    const set = this.firstSet(id, remembered);
    this.remove(id);
    if (set) this.store(id, set);
  }

  fillMissing(ids: SignalValueId[], remembered: ParamsMap | undefined): void {
    for (const id of ids) {
      if (!this.map[id] && !filterDataEmpty(this.firstSet(id, remembered))) this.start(id, remembered);
    }
  }

  /** Counts as an edit: a later row may get the same id, and must not take an answer meant for this one. */
  remove(id: SignalValueId): void {
    this.map = Object.fromEntries(Object.entries(this.map).filter(([other]) => other !== id));
    this.countEdit(id);
  }

  edit(id: SignalValueId, set: ParamSet): void {
    this.store(id, set);
    this.countEdit(id);
    this.untold.add(id);
  }

  private countEdit(id: SignalValueId): void {
    this.editCounts.set(id, (this.editCounts.get(id) ?? 0) + 1);
  }

  told(): void {
    this.untold.clear();
  }

  /** Takes the screen's sets. Rows that it doesn't name keep theirs. */
  take(incoming: ParamsMap | undefined): void {
    if (!incoming) return;
    const before = this.handed;
    this.handed = Object.fromEntries(Object.entries(incoming).map(([id, set]) => [id, JSON.stringify(set)]));
    for (const [id, set] of Object.entries(incoming)) {
      if (!set || this.handed[id] === before[id] || this.untold.has(id)) continue;
      if (nameOfRow(id)) this.store(id, set);
      else Logger.Warn(`Parameters of an unknown indicator: ${id}`);
    }
  }

  /** Call it as a request leaves. The function that it gives puts later edits back into the answer's sets. */
  guardEdits(): (suggested: ParamsMap) => ParamsMap {
    const counts = new Map(this.editCounts);
    return (suggested) =>
      Object.fromEntries(
        Object.entries(suggested)
          .map(([id, set]) => [id, this.editCounts.get(id) === counts.get(id) ? set : this.map[id]])
          .filter(([, set]) => set),
      );
  }

  /** With `keepsExits`, the fixed exits stay as they are and hold the suggested percentage beside their own. */
  suggest(suggested: ParamsMap, keepsExits: boolean): void {
    for (const [id, set] of Object.entries(suggested)) {
      const own = this.map[id];
      if (set === own) continue;
      const isKept = keepsExits && own && isFixedParamSignal(nameOfRow(id));
      this.store(id, isKept ? {...own, percentage2: set.percentage} : set);
    }
  }

  /** The map with the catalogue's values in one row. */
  withDefaults(id: SignalValueId): ParamsMap {
    const des = nameOfRow(id) ?? '';
    return cloneDataParams({...this.map, [id]: {...this.defaults[des]?.parameters, des}});
  }

  /** The sets of these rows in their order, as they are sent. */
  of(ids: SignalValueId[]): ParamsMap {
    return cloneDataParams(Object.fromEntries(ids.filter((id) => this.map[id]).map((id) => [id, this.map[id]!])));
  }
}
