import {add} from '../../core/helpers/decimals';
import {mostOf} from '../../bots/orderSize';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {StrategyType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {withSymbols} from '../../market/symbolList';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {Selection, SelectionMark} from '../../ui/lists/Selection';
import {Toast} from '../../ui/Toast';
import {showCreateTradeDialog} from '../launch/CreateTradeDialog';
import type {Res_Data_V1_Follow} from '../market/records';

/** What the user would invest in a bot if its publisher's amounts were kept. */
const plannedFor = ({strategy, minUsdt}: Res_Data_V1_Follow): number => Math.max(mostOf(strategy), minUsdt);

/** Which of the scanned bots the user wants to launch. */
export class SharedSelection {
  readonly ticked = new Selection(() => this.infos);
  /** Baskets that the user runs already. */
  private readonly blocked = new Set<Res_Data_V1_Follow>();

  constructor(
    readonly infos: readonly Res_Data_V1_Follow[],
    readonly isFollow: boolean,
  ) {
    this.ticked.choose(infos);
  }

  /** Loads the user's bots, which a launch is compared with, and unticks the baskets among them. */
  async findDuplicates(): Promise<void> {
    const {code, tradingPairData} = await WebInterfaceManager.getRobots();
    if (code !== ErrorCode.OK) return;
    const isBasket = (kind: number) => kind === StrategyType.StrategyRebalancing;
    const running = new Set(tradingPairData.filter(({strategy}) => isBasket(strategy.kind)).map(({symbol}) => symbol));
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
    if (this.blocked.has(info)) Toast.show(LANAGER_STR('alert_540001'));
    else this.ticked.toggle(info);
  };

  /** Ticks all bots, those that run already too, or none. */
  readonly toggleAll = (): void => this.ticked.choose(this.allCheckbox ? [] : this.infos);

  private get least(): number {
    return this.chosen.reduce((sum, {minUsdt}) => add(sum, minUsdt), 0);
  }

  get CheckedMinTour(): string {
    return UtilsManager.ins.getUnitThound(this.least, 0, true);
  }

  get CheckedMinTotal(): string {
    const total = this.chosen.reduce((sum, info) => add(sum, plannedFor(info)), 0);
    return UtilsManager.ins.getUnitThound(total, 0, true);
  }

  readonly launch = (): void => {
    if (this.ticked.size === 0) {
      Toast.show(LANAGER_STR('at_least_one_selected'));
    } else if (!NIM_COMMONMANAGER.account_not_set_yet(true)) {
      const minMoney = Number(UtilsEx.converToValidFixed(this.least, 0));
      // The smallest orders of the exchange stand in the list of its symbols.
      withSymbols(() => void showCreateTradeDialog({minMoney, infos: this.chosen, isFollow: this.isFollow}));
    }
  };
}
