import {NIM_APPMODEL} from '../../core/registry';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {Watched} from '../../ui/Watched';
import type {EarningsQuery} from '../market/requests';

export const MARKETS = ['spot', 'futures'] as const;
export type Market = (typeof MARKETS)[number];

/** Stopped bots, and running ones. */
export const RUN_STATES = [1, 2];

const without = <T>(list: readonly T[], entry: T): T[] => list.filter((other) => other !== entry);
const toggled = <T>(list: readonly T[], entry: T): T[] =>
  list.includes(entry) ? without(list, entry) : [...list, entry];

/** What is chosen in the drawer. It reaches the list only by "Search" or "Reset", and outlives the closed drawer. */
export class EarningsFilter extends Watched {
  trade: readonly Market[] = MARKETS;
  runKind: readonly number[] = RUN_STATES;
  /** The kinds of the catalogue, each once. */
  allKinds: readonly number[] = [];
  strategyKindlDs: readonly number[] = [];

  constructor(public selectedDays: number) {
    super();
    this.takeKinds();
  }

  get hasAllKinds(): boolean {
    return this.strategyKindlDs.length === this.allKinds.length;
  }

  private takeKinds(): void {
    this.allKinds = [...new Set(NIM_APPMODEL.HomeState.strategyList.map(({kind}) => kind))];
    this.strategyKindlDs = this.allKinds;
    this.changed();
  }

  /** Asks for the catalogue that the start missed. */
  async loadKinds(): Promise<void> {
    if (this.allKinds.length > 0) return;
    await WebInterfaceManager.getStrategies();
    if (this.allKinds.length === 0) this.takeKinds();
  }

  readonly setDays = (days: number): void => {
    this.selectedDays = days;
    this.changed();
  };

  __btntradeClick(market: Market): void {
    this.trade = toggled(this.trade, market);
    this.changed();
  }

  onRunKind(state: number): void {
    this.runKind = toggled(this.runKind, state);
    this.changed();
  }

  /** A kind that is chosen anew stands first. */
  __btnTypeClick(kind: number): void {
    const {strategyKindlDs: kinds} = this;
    this.strategyKindlDs = kinds.includes(kind) ? without(kinds, kind) : [kind, ...kinds];
    this.changed();
  }

  allCheckox(): void {
    this.strategyKindlDs = this.hasAllKinds ? [] : this.allKinds;
    this.changed();
  }

  /** The days stay as they are chosen. */
  resetParams(): void {
    Object.assign(this, {trade: MARKETS, runKind: RUN_STATES});
    this.takeKinds();
  }

  get query(): Pick<EarningsQuery, 'assetKind' | 'duration' | 'runKind' | 'strategyKinds'> {
    const {trade, runKind, selectedDays, strategyKindlDs} = this;
    return {
      assetKind: trade.length === MARKETS.length ? '' : trade[0],
      duration: selectedDays,
      runKind: runKind.length === 1 ? runKind[0]! : 0,
      strategyKinds: [...strategyKindlDs],
    };
  }
}
