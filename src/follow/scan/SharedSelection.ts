import {commissionOf, commissionText} from '../../bots/following';
import {runningBots} from '../../bots/runningBots';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {StrategyType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {withSymbols} from '../../market/symbolList';
import {Selection, SelectionMark} from '../../ui/lists/Selection';
import {Toast} from '../../ui/Toast';
import {showCreateTradeDialog} from '../launch/CreateTradeDialog';
import {fullInvestment, leastInvestment, renewPrices, sharedOrderOf, type SharedOrder} from '../launch/sharedOrder';
import {isAvailable, type Res_Data_V1_Follow} from '../market/records';

/** Which of the scanned bots the user wants to launch. */
export class SharedSelection {
  readonly ticked = new Selection(() => this.available);
  /** Baskets that the user runs already. */
  private readonly blocked = new Set<Res_Data_V1_Follow>();
  private orders = new Map<Res_Data_V1_Follow, SharedOrder>();

  constructor(
    readonly infos: readonly Res_Data_V1_Follow[],
    readonly isFollow: boolean,
  ) {
    this.countCosts();
    this.ticked.choose(this.available);
  }

  private get available(): Res_Data_V1_Follow[] {
    return this.infos.filter(isAvailable);
  }

  private countCosts(): void {
    this.orders = new Map(this.infos.map((info) => [info, sharedOrderOf(info)]));
  }

  /** People see the list again, maybe after hours: it takes today's prices. The dialog of a launch does so by itself. */
  readonly renew = (): void => void renewPrices(this.infos).then(() => this.showCosts());

  private showCosts(): void {
    this.countCosts();
    this.ticked.choose(this.chosen);
  }

  /** Loads the user's bots, which a launch is compared with, and unticks the baskets among them. */
  async findDuplicates(): Promise<void> {
    if (!(await runningBots.renew())) return;
    const isBasket = (kind: number) => kind === StrategyType.StrategyRebalancing;
    const running = new Set(runningBots.list.filter(({strategy}) => isBasket(strategy.kind)).map(({symbol}) => symbol));
    for (const info of this.infos) {
      if (isBasket(info.strategy.kind) && running.has(info.symbol)) this.blocked.add(info);
    }
    if (this.blocked.size > 0) this.ticked.choose(this.chosen.filter((info) => !this.blocked.has(info)));
  }

  private get chosen(): Res_Data_V1_Follow[] {
    return this.infos.filter((info) => this.ticked.keys.has(info));
  }

  get allCheckbox(): boolean {
    return this.ticked.mark === SelectionMark.ALL;
  }

  readonly toggle = (info: Res_Data_V1_Follow): void => {
    if (!isAvailable(info)) Toast.show(LANAGER_STR('common_noopen'));
    else if (this.blocked.has(info)) Toast.show(LANAGER_STR('alert_540001'));
    else this.ticked.toggle(info);
  };

  /** Ticks all bots that can be launched, those that run already too, or none. */
  readonly toggleAll = (): void => this.ticked.choose(this.allCheckbox ? [] : this.available);

  private get chosenOrders(): SharedOrder[] {
    return this.chosen.map((info) => this.orders.get(info)!);
  }

  /** What their leaders get of the profit of the bots to launch: those of one link may differ. */
  get commission(): string | undefined {
    const bots = this.ticked.size > 0 ? this.chosen : this.infos;
    return this.isFollow ? commissionText(...bots.map(({strategy}) => commissionOf(strategy))) : undefined;
  }

  get CheckedMinTour(): string {
    return String(leastInvestment(this.chosenOrders));
  }

  get CheckedMinTotal(): string {
    return String(fullInvestment(this.chosenOrders));
  }

  readonly launch = (): void => {
    if (this.ticked.size === 0) {
      Toast.show(LANAGER_STR('at_least_one_selected'));
    } else if (!NIM_COMMONMANAGER.account_not_set_yet(true)) {
      // The smallest orders stand in the exchange's list of symbols.
      withSymbols(() => this.openDialog());
    }
  };

  private openDialog(): void {
    // The dialog names what the card then says.
    this.showCosts();
    const minMoney = leastInvestment(this.chosenOrders);
    void showCreateTradeDialog({minMoney, infos: this.chosen, isFollow: this.isFollow});
  }
}
