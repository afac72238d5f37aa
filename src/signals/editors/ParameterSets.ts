import {Logger} from '../../core/helpers/Logger';
import {shapedLike} from '../../model/fitting';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {filterDataEmpty, parseSignalID, type SignalValueId} from '../conditionTree';
import type {DefaultParamsMap} from '../factors';
import {getIndicatorNameById, isFixedParamSignal} from '../indicatorNames';
import {checkCurrIndsParams, checkIndParamsInvalid, cloneDataParams} from '../indicatorParams';
import {fixedPricesOf, type ParamSet} from '../params/descriptors';

export const nameOfRow = (id: SignalValueId): string | undefined => getIndicatorNameById(parseSignalID(id));

export const isSameJson = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** The names of parameters that people have set, by row. */
export type OwnParams = Record<SignalValueId, readonly string[]>;

/**
 * The limits of a running robot are their owner's decision: those among `own` as they are, with the suggested percentage
 * beside theirs.
 */
export const keptLimits = (own: ParamsMap, suggested: ParamsMap = {}): ParamsMap =>
  Object.fromEntries(
    Object.entries(own).flatMap(([id, set]) =>
      suggested[id] && isFixedParamSignal(nameOfRow(id)) ? [[id, {...set, percentage2: suggested[id].percentage}]] : [],
    ),
  );

/**
 * The parameter set of each row of a condition. A set is replaced only by one that differs, so a set that is the
 * same object needs no redrawing.
 */
export class ParameterSets {
  map: ParamsMap = {};

  /** What the screen handed in last, as texts, to tell which sets it has changed. */
  private handed: Record<SignalValueId, string> = {};
  /** Counts edits and requests, to tell which came first. */
  private moment = 0;
  /** By row and parameter, when people set what they have set themselves. Only a reset lets suggestions change it. */
  private readonly own = new Map<SignalValueId, Map<string, number>>();
  private readonly removals = new Map<SignalValueId, number>();
  /** Rows edited since the last report to the screen, whose own sets for them are older. */
  private readonly untold = new Set<SignalValueId>();

  /** `own` names by row the parameters that people have set earlier. */
  constructor(
    private defaults: DefaultParamsMap,
    own: OwnParams = {},
  ) {
    for (const [id, names] of Object.entries(own)) this.own.set(id, new Map(names.map((name) => [name, 0])));
  }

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
    if (!set) return;
    this.store(id, set);
    this.emptyPrices([id]);
  }

  fillMissing(ids: SignalValueId[], remembered: ParamsMap | undefined): void {
    for (const id of ids) {
      if (!this.map[id] && !filterDataEmpty(this.firstSet(id, remembered))) this.start(id, remembered);
    }
  }

  /** A later row may get the same id, and must not take an answer meant for this one. */
  remove(id: SignalValueId): void {
    this.map = Object.fromEntries(Object.entries(this.map).filter(([other]) => other !== id));
    this.own.delete(id);
    this.removals.set(id, ++this.moment);
  }

  /** `name` is the parameter that was set; nothing for a text that was refused. */
  edit(id: SignalValueId, set: ParamSet, name?: string): void {
    this.store(id, set);
    if (name) this.own.set(id, new Map(this.own.get(id)).set(name, ++this.moment));
    this.untold.add(id);
  }

  /** A price that was typed for one pair means nothing for another. It has to be typed anew. */
  emptyPrices(ids = Object.keys(this.map)): void {
    for (const id of ids) {
      for (const name of fixedPricesOf(this.defaults, nameOfRow(id))) {
        // Also an empty price gets a new set: the input may hold a refused text.
        this.map = {...this.map, [id]: {...this.map[id]}};
        this.edit(id, {...this.map[id], [name]: 0}, name);
      }
    }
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
      if (!nameOfRow(id)) {
        Logger.Warn(`Parameters of an unknown indicator: ${id}`);
        continue;
      }
      const old = this.map[id];
      this.store(id, set);
      // What the screen has replaced isn't the person's any more.
      for (const name of this.own.get(id)?.keys() ?? []) {
        if (old && !isSameJson(old[name], this.map[id]![name])) this.own.get(id)!.delete(name);
      }
    }
  }

  /**
   * Call it as a request leaves. The function that it gives puts what people have set back into the answer's sets, and
   * what an answer lacks or garbles. Of the rows in `resets` that is only what they set after the request.
   */
  guardEdits(resets: readonly SignalValueId[] = []): (suggested: ParamsMap) => ParamsMap {
    const asked = ++this.moment;
    const ownIn = (id: SignalValueId) =>
      [...(this.own.get(id) ?? [])].filter(([, since]) => since > asked || !resets.includes(id));
    return (suggested) => {
      const sets = Object.entries(suggested).map(([id, set]) => {
        const present = this.map[id];
        if ((this.removals.get(id) ?? 0) > asked) return [id, present] as const;
        if (!present) return [id, set] as const;
        const own = Object.fromEntries(ownIn(id).map(([name]) => [name, present[name]]));
        const given = resets.includes(id) ? set : {...shapedLike(present, set), percentage2: set?.percentage2};
        return [id, {...given, ...own}] as const;
      });
      for (const id of resets) this.own.set(id, new Map(ownIn(id)));
      return Object.fromEntries(sets.filter(([, set]) => set)) as ParamsMap;
    };
  }

  /** What people have set in these rows. */
  ownOf(ids: SignalValueId[]): OwnParams {
    return Object.fromEntries(
      ids.flatMap((id) => (this.own.get(id)?.size ? [[id, [...this.own.get(id)!.keys()]]] : [])),
    );
  }

  suggest(suggested: ParamsMap): void {
    for (const [id, set] of Object.entries(suggested)) if (set !== this.map[id]) this.store(id, set);
  }

  /** The catalogue's values for a row. */
  usualSet(id: SignalValueId): ParamSet {
    const des = nameOfRow(id) ?? '';
    return cloneDataParams({...this.defaults[des]?.parameters, des});
  }

  /** The sets of these rows in their order, as they are sent. */
  of(ids: SignalValueId[]): ParamsMap {
    return cloneDataParams(Object.fromEntries(ids.filter((id) => this.map[id]).map((id) => [id, this.map[id]!])));
  }
}
