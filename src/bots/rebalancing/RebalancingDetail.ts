import {NIM_APPMODEL} from '../../core/registry';
import {TRADE_TYPE} from '../../core/tables/enums';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {ensureSymbols} from '../../market/symbolList';
import type {VOStrategy} from '../../model/VOStrategy';
import {ActionSheet} from '../../ui/ActionSheet';
import {BaseBotDetail} from '../BaseBotDetail';
import {stopKeepingCoins, stopSellingCoins} from '../botActions';

const TETHER = 'USDTUSDT';
const COIN_DELISTED = 17;

/** The running basket of a page. */
export class RebalancingDetail extends BaseBotDetail {
  /** The pairs that the exchange no longer lists; empty unless the service says that there are some. */
  get unLineSymbols(): string[] {
    const {hint, positions} = this.robot;
    const {CommonState} = NIM_APPMODEL;
    if (hint !== COIN_DELISTED || CommonState.allSymbols.length === 0) return [];
    const pairs = positions.map(({s}) => s).filter((pair) => pair !== TETHER);
    return pairs.filter((pair) => !CommonState.getIsSpotSymbol(pair.replace('USDT', '')));
  }

  open(): void {
    super.open();
    if (this.robot.hint === COIN_DELISTED) void ensureSymbols().then(this.changed);
  }

  /** A basket has no price of its own to follow. */
  async load24HOLC(): Promise<void> {}

  protected get helpMsg(): string {
    if (this.isPaused || this.robot.hint !== COIN_DELISTED) return super.helpMsg;
    const pairs = this.unLineSymbols;
    const help = LANAGER_STR('trade_strategy_hint_help_17', pairs.join());
    // Without the exchange's list nobody can name the coins.
    return pairs.length > 0 ? help : help.replace(/ {2,}/g, ' ');
  }

  /** The log has orders of all its coins. */
  protected get logSymbol(): undefined {
    return undefined;
  }

  readonly openPrices = (): void => {
    const symbol = this.strategy.symbols.find((pair) => pair !== TETHER);
    UtilsManager.ins.gotoKLines({
      symbol,
      title: symbol,
      price: 0,
      marketInfo: this.robot,
      symbolKind: TRADE_TYPE.SPOT,
      exchange: this.robot.exchange,
    });
  };

  /** The coins are sold, or stay in the account. */
  readonly stop = async (): Promise<void> => {
    if (!this.canAct) return;
    const ways = [
      {label: 'tradeing_sell_usdt', action: stopSellingCoins},
      {label: 'tradeing_sell_symbol', action: stopKeepingCoins},
    ] as const;
    ActionSheet.showActionSheetWithOptions(
      {
        title: LANAGER_STR('tradeing_sell_title'),
        message: LANAGER_STR('tradeing_sell_content_rebalancing'),
        options: [...ways.map(({label}) => LANAGER_STR(label)), LANAGER_STR('common_cancel')],
        cancelButtonIndex: ways.length,
        movesMoney: true,
      },
      (index: unknown) => {
        const way = ways[index as number];
        if (way) void this.sell(way.action, 'trade_bot_stop_succ');
      },
    );
  };

  /** From then on the page goes by the names of its coins. */
  protected takeEdit(info: VOStrategy): void {
    super.takeEdit(info);
    this.navigation.setParams({title: info.symbols.map((pair) => pair.replace('USDT', '')).join('|')});
  }
}
