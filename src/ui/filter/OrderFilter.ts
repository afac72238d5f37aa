import {NIM_APPMODEL} from '../../core/registry';
import {ENERGY_LOG_Cryto, TRADE_DIRECTION} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {Watched} from '../Watched';

/** The days that a log can reach back. */
export const LOG_DAYS = [1, 3, 7, 15, 30, 90];

export const MARKETS = [ENERGY_LOG_Cryto.Futures, ENERGY_LOG_Cryto.Spot];
export const DIRECTIONS = [TRADE_DIRECTION.UP, TRADE_DIRECTION.DOWN, TRADE_DIRECTION.UPED, TRADE_DIRECTION.DOWNED];

/** A value that is chosen again goes to the front. */
const toggled = (chosen: readonly number[], value: number): number[] =>
  chosen.includes(value) ? chosen.filter((other) => other !== value) : [value, ...chosen];

/**
 * The choices of the panel that narrows a log of orders. They count once they are searched with, and outlast the
 * panel's closing. Each log makes its own query of them.
 */
export abstract class OrderFilter<Query> extends Watched {
  markets: readonly number[] = MARKETS;
  directions: readonly number[] = DIRECTIONS;
  /** The kinds that are not chosen. Kept this way, kinds that the catalogue brings later are chosen. */
  hiddenKinds: readonly number[] = [];
  private isAskingForKinds = false;

  constructor(public selectedDays = 1) {
    super();
  }

  abstract get query(): Query;

  /** Back to one day of everything; gives the query for that. */
  abstract resetParams(): Query;

  /** Only one kind is logged, so neither the kind nor the market can be chosen. */
  get hasFixedKind(): boolean {
    return false;
  }

  get offeredMarkets(): readonly number[] {
    return MARKETS;
  }

  /** The kind of each entry of the catalogue. */
  get allKinds(): number[] {
    return NIM_APPMODEL.HomeState.strategyList.map(({kind}) => kind);
  }

  get chosenKinds(): number[] {
    return this.allKinds.filter((kind) => !this.hiddenKinds.includes(kind));
  }

  get hasAllKinds(): boolean {
    return this.chosenKinds.length === this.allKinds.length;
  }

  /** Asks for the catalogue if the app has none. */
  async loadKinds(): Promise<void> {
    if (this.allKinds.length > 0 || this.isAskingForKinds) return;
    this.isAskingForKinds = true;
    const {code} = await WebInterfaceManager.getStrategies();
    this.isAskingForKinds = false;
    if (code === ErrorCode.OK) this.takeKinds();
  }

  readonly updateSelectedDays = (days: number): void => {
    this.selectedDays = days;
    this.changed();
  };

  __btntradeClick(market: number): void {
    this.markets = toggled(this.markets, market);
    this.changed();
  }

  __btnOrderClick(direction: number): void {
    this.directions = toggled(this.directions, direction);
    this.changed();
  }

  __btnTypeClick(kind: number): void {
    this.hiddenKinds = toggled(this.hiddenKinds, kind);
    this.changed();
  }

  allCheckox(): void {
    this.hiddenKinds = this.hasAllKinds ? this.allKinds : [];
    this.changed();
  }

  /** The catalogue has arrived. */
  protected takeKinds(): void {
    this.changed();
  }

  protected chooseEverything(): void {
    this.selectedDays = 1;
    this.markets = MARKETS;
    this.directions = DIRECTIONS;
    this.hiddenKinds = [];
    this.changed();
  }
}
