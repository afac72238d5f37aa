import {ownExchange} from '../../core/helpers/userExchange';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {StrategyType, StrategyWindowType, TRADE_TYPE} from '../../core/tables/enums';
import {platformMap, spot_future_map} from '../../core/tables/markets';
import {VOBotStrategy} from '../../model/VOBotStrategy';
import type {VORobots} from '../../model/VORobots';
import {VOStrategy} from '../../model/VOStrategy';
import {initialRobotParams, type SignalRobotParams} from '../../signals/signalRobotParams';
import {rememberedFor, rememberFor} from '../remembered';

export type RobotNavigation = Pick<
  ScreenNavigation<'CreateSignalRobot'>,
  'getParam' | 'goBack' | 'popToTop' | 'isFocused'
>;

export const marketOf = (kind: number): TRADE_TYPE =>
  kind === StrategyType.StrategySignalBotSpot ? TRADE_TYPE.SPOT : TRADE_TYPE.FUTURES;

/** The code of the user's exchange with its market, such as "bnf". */
export function marketCode(kind: TRADE_TYPE): string {
  return `${platformMap[ownExchange()] ?? ''}${spot_future_map[kind] ?? ''}`;
}

/** Why the form was opened: for a new robot, one on several pairs, a copy, a follower, or to change a running one. */
export class RobotTask {
  /** The task's own copy of the record that it starts from. */
  readonly info = new VOStrategy();
  readonly windowType: StrategyWindowType;
  readonly isBatch: boolean;
  /** Someone's parameters for a robot of one's own. */
  readonly isCopy: boolean;
  /** It is looked at as one of a package, whose copies follow nobody. */
  readonly isPackage: boolean;
  /** The running robot that is changed. */
  readonly robot: VORobots | undefined;
  readonly symbolKind: TRADE_TYPE;

  constructor(navigation: RobotNavigation) {
    this.info.clone(navigation.getParam('info'));
    this.windowType = navigation.getParam('type', StrategyWindowType.NEW);
    this.isBatch = Boolean(navigation.getParam('isBatch'));
    this.isCopy = Boolean(navigation.getParam('isCopyInfo'));
    this.isPackage = Boolean(navigation.getParam('isPackage'));
    const detail = navigation.getParam('detailInfo');
    // The catalogue passes its entry under the same name.
    this.robot = detail instanceof VOBotStrategy ? undefined : detail;
    this.symbolKind = marketOf(this.info.kind);
  }

  get isSpot(): boolean {
    return this.symbolKind === TRADE_TYPE.SPOT;
  }

  /** The market of the user's present exchange: a form may lead to the page that binds a key. */
  get exName(): string {
    return marketCode(this.symbolKind);
  }

  get isEdit(): boolean {
    return this.windowType === StrategyWindowType.EDIT;
  }

  get isRelease(): boolean {
    return this.windowType === StrategyWindowType.RELEASE;
  }

  get followId(): number {
    return this.info.followId || this.info.op.followId;
  }

  /**
   * Whether the robot follows its leader's. Copied parameters make an independent robot, unless they are private:
   * to change them, the user would have to see them.
   */
  get isFollow(): boolean {
    if (this.isCopy && !this.isPrivate) return false;
    return this.windowType === StrategyWindowType.FOLLOW || this.followId > 0;
  }

  private get isPrivate(): boolean {
    return this.info.display === 2 || this.info.op.display === 2;
  }

  /** The leader keeps the parameters private. */
  get isHideParams(): boolean {
    return this.isFollow && this.isPrivate;
  }

  /** A running or followed robot: its pair is fixed, and its settings aren't remembered for the next new one. */
  get isBound(): boolean {
    return this.isEdit || this.isFollow;
  }

  /** A new robot starts as the last one was left, without what the service no longer offers. */
  get isNew(): boolean {
    return !this.isBound && !this.isCopy;
  }

  get remembered(): SignalRobotParams {
    return rememberedFor(this.isSpot);
  }

  /** What counts where the record says nothing. A running or a copied robot takes nothing of what was chosen for others. */
  get initial(): SignalRobotParams {
    return this.isNew ? this.remembered : initialRobotParams;
  }

  /** Keeps choices for the next new robot, whatever this task is. */
  currUpdateReducers(changes: Partial<SignalRobotParams>): void {
    rememberFor(this.isSpot, changes);
  }

  /** The same, unless the choices are those of a running or a followed robot. */
  updateStore(changes: Partial<SignalRobotParams>): void {
    if (!this.isBound) this.currUpdateReducers(changes);
  }
}
