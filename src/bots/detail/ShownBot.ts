import {UtilsManager} from '../../core/UtilsManager';
import {hintMsg, statusText} from '../../i18n/hintTexts';
import {ownExchange} from '../../core/helpers/userExchange';
import {rootNavigate} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import type {BotDetailRoute, BotShareRoute} from '../../core/routeParams';
import {FutureSideType, RobotsStopKind, TRADE_TYPE} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import {CommonState} from '../../model/CommonState';
import type {Price24hVo} from '../../model/Price24h';
import {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {V2_NAS_AUTH_MARKET_24HR_REQ} from '../../net/post';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Watched} from '../../ui/Watched';
import {commissionOf, explainCommission} from '../following';
import {isCopy, isPrivateCopy} from './privateCopy';
import {sureSide} from './sureSide';

/** States of a robot that need something of its user. */
const NOT_IN_WHITELIST = 113;
const COMMISSION_UNPAID = 115;

type DetailNavigation = Pick<ScreenNavigation<BotDetailRoute>, 'getParam' | 'goBack' | 'setParams' | 'isFocused'>;

/** The list's own record, so that both show the same state; any other record as a new one. */
function robotOf(info: unknown): VORobots {
  if (info instanceof VORobots) return info;
  const robot = new VORobots();
  if (info) robot.clone(info);
  return robot;
}

/** What the page of a running bot tells of it, and the pages that it leads to. */
export class ShownBot extends Watched {
  robot: VORobots;
  /** A team member's bot: it can be looked at and no more. */
  readonly isRead: boolean;
  /** The market's change in the last 24 hours, in percent, once it is known. */
  change24h?: number;
  /** Counts the changes: the record is shared with the list and changes in place. */
  version = 0;

  constructor(protected readonly navigation: DetailNavigation) {
    super();
    this.robot = robotOf(navigation.getParam('info'));
    this.isRead = (navigation.getParam('isRead') ?? undefined) !== undefined;
    this.watch(() => this.version++);
  }

  get strategy(): VOStrategy {
    return this.robot.strategy;
  }

  /** The coin of the first pair. */
  get symbolName(): string {
    return (this.strategy.symbols[0] ?? '').replace('USDT', '');
  }

  get isFollow(): boolean {
    return isCopy(this.strategy);
  }

  /** The leader keeps the parameters private. */
  get isHideParams(): boolean {
    return isPrivateCopy(this.strategy);
  }

  /** A futures bot that keeps to its side. */
  get isFuture(): boolean {
    return !this.strategy.isCTA && this.strategy.leverage > 0;
  }

  /** The exchange lets an account hold the other side beside this bot's. */
  get canHedge(): boolean {
    return this.isFuture && CommonState.getUpgradeNeedPeer();
  }

  /** "Long" or "Short". Nothing on spot, nor for a bot that holds both sides or may still take either. */
  get sideName(): string {
    const side = sureSide(this.robot);
    const hasSide = this.strategy.leverage > 0 && side !== undefined && side !== FutureSideType.UPDOWN;
    return hasSide ? textOr(`tradeing_feelog_direction${side}`, unknownWord()) : '';
  }

  get isPaused(): boolean {
    return this.robot.state > 0;
  }

  isFollowPause(): boolean {
    return this.robot.state === COMMISSION_UNPAID;
  }

  isInvalidApi(): boolean {
    return this.robot.state === RobotsStopKind.StopKindPauseNoAPI;
  }

  isNotInSymbolWhiteList(): boolean {
    return this.robot.state === NOT_IN_WHITELIST;
  }

  /** The name of the bot's kind. */
  static getSymbolTitle({strategy}: VORobots): string {
    return NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart);
  }

  /** The leverage as a label. */
  getRobotName(leverage: number): string {
    return leverage > 0 ? `${leverage}X` : '';
  }

  /** A parameter's text, unless its leader keeps it private. */
  ifPublic(text: string): string {
    return this.isHideParams ? LANAGER_STR('follow_param_unpublic') : text;
  }

  async load24HOLC(future: boolean): Promise<void> {
    const day = await this.dayOf(this.strategy.symbols[0] ?? '', future);
    if (day?.P === undefined) return;
    this.change24h = Number(day.P) || 0;
    this.changed();
  }

  /** A coin's figures of the last 24 hours; nothing when they don't come. */
  protected async dayOf(symbol: string, future: boolean): Promise<Partial<Price24hVo> | undefined> {
    const exchange = ownExchange();
    const reply = await V2_NAS_AUTH_MARKET_24HR_REQ({exchange, future, symbol}).catch(() => undefined);
    return reply?.code === ErrorCode.OK ? (reply.data ?? {}) : undefined;
  }

  // The robot's state

  get hintMsg(): string {
    const {hint, state} = this.robot;
    return hintMsg(hint, state, this.strategy.kind);
  }

  /** The text that asks to take out a delisted coin names the coins. */
  protected get helpMsg(): string {
    const {hint, state} = this.robot;
    return statusText('help_', state, hint, this.strategy.kind, this.strategy.symbols.join());
  }

  // Ways out of the page

  readonly openLog = (): void =>
    rootNavigate('TradeLog', {
      symbol: this.logSymbol,
      strategy: this.robot.id,
      kind: this.strategy.kindId,
      info: this.strategy,
      title: `${LANAGER_STR('trade_history_log')}(${ShownBot.getSymbolTitle(this.robot)})`,
    });

  /** The pair whose orders the log shows; without one, all. */
  protected get logSymbol(): string | undefined {
    return this.strategy.symbols[0];
  }

  readonly __share = (): void => rootNavigate(this.sharePage, {info: this.robot});

  protected get sharePage(): BotShareRoute {
    return UtilsManager.ins.getSharePageName();
  }

  readonly openPrices = (): void => {
    const {symbol, c: price} = this.robot;
    const symbolKind = this.strategy.isSpot ? TRADE_TYPE.SPOT : TRADE_TYPE.FUTURES;
    UtilsManager.ins.gotoKLines({
      symbol: symbol.replace('/', ''),
      title: symbol,
      price,
      marketInfo: this.robot,
      symbolKind,
      exchange: this.robot.exchange,
    });
  };

  readonly explainCommission = (): void => explainCommission(commissionOf(this.strategy));
}
