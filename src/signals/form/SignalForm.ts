import {createRef} from 'react';
import {Keyboard} from 'react-native';

import {isVESPRA} from '../../core/config';
import {ownExchange} from '../../core/helpers/userExchange';
import {rootNavigate} from '../../core/navigation';
import {store} from '../../core/registry';
import {
  setBackTestDays,
  setBackTestEndTime,
  setBackTestParams,
  setBackTestStartTime,
  setSelectedIndicatorSignal,
} from '../../core/store/slices/signal';
import {updateSignalBackTestData} from '../../core/store/slices/signalBackTest';
import {StrategyType, StrategyWindowType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {platformMap, spot_future_map} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import {
  SIGNAL_DELISTED,
  SIGNAL_STOPPED,
  signal_indicator_get_default_params_map,
} from '../../model/signals/indicatorTables';
import {MyFactorConf} from '../../model/signals/signalRecords';
import {netFailure} from '../../net/NetFailure';
import {showFailure} from '../../net/standardCourse';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {newUnderFinger} from '../../ui/taps';
import {Toast} from '../../ui/Toast';
import {underMask} from '../../ui/underMask';
import {Unread} from '../../ui/Unread';
import {Watched} from '../../ui/Watched';
import {getBackTestDate} from '../backTest/getBackTestDate';
import {pairDefaults} from '../backTest/pairDefaults';
import {refuseOtherPrice} from '../backTest/refuseOtherPrice';
import {changedParts} from '../changedParts';
import {parseEnterExitExpressionEx} from '../conditionReader';
import type {ConditionTree} from '../conditionTree';
import type {Suggestions} from '../editors/editorInputs';
import {EditorPair} from '../editors/EditorPair';
import {isSameJson} from '../editors/ParameterSets';
import {cloneDataParams, parseIndicatorArrMap} from '../indicatorParams';
import {get_v2_as_signal_robot_list, INDICATOR_SIGNALS, type SignalRecord} from '../signalLoaders';
import {signal_ai_parameters, type SignalDefaults} from '../signalRequests';
import {SignalTools} from '../useSignalTools';
import {Mirror} from './Mirror';
import {loadSignal} from './openSignal';
import type {OrderPanelHandle} from './OrdercoutnAndPeriod';
import {backTestBody, signalBody, suggestionBody, type FormValues} from './signalBodies';
import {mayReplaceChanges, reqCreateOrEdit, resumeSignal} from './signalWrites';

const slice = () => store.getState().signal;

const ALL_FACTORS = Object.values(signal_indicator_get_default_params_map).flatMap((name) => name ?? []);

const detailsOf = (expression: string) => parseIndicatorArrMap(parseEnterExitExpressionEx(expression).detail);

/** What the panel and the editors start with. */
function startOf() {
  const {indicatorOrderCount, indicatorSignalPeriod, enterSideID, enterSideNot, entryFactorIds, exitFactorIds} =
    slice();
  const {enterSide, enterExpr, enterParams, exitExpr, exitParams} = slice();
  return {
    order: {
      orderCount: indicatorOrderCount,
      period: indicatorSignalPeriod,
      enterSideID: Number(enterSideID),
      enterSideNot,
      enterSide,
    },
    entry: {
      entryFactorIds: JSON.parse(entryFactorIds) as ConditionTree,
      entryFactorIdsDetail: detailsOf(enterExpr),
      currIndicatorSignal: enterParams,
    },
    exit: {
      exitFactorIds: JSON.parse(exitFactorIds) as ConditionTree,
      exitFactorIdsDetail: detailsOf(exitExpr),
      currIndicatorSignal: exitParams,
    },
  };
}

/** Of what the form shows. The service alone decides on the rest. */
const shownOf = ({orderCount, period, enterSide, enterExpr, enterParams, exitExpr, exitParams}: MyFactorConf) => ({
  ...{orderCount, period, enterSide, enterExpr, enterParams, exitExpr, exitParams},
});

/** Whether people have set the same in both. What the service works out of that moves with the market. */
const isSameChoice = (one: MyFactorConf, other: MyFactorConf): boolean =>
  changedParts(shownOf(one), shownOf(other)).length === 0;

/** The rules of the signal form, for one signal from the opening of the form to its closing. */
export class SignalForm extends Watched {
  readonly panel = createRef<OrderPanelHandle>();
  readonly conditions = new EditorPair();

  start: ReturnType<typeof startOf>;
  /** 0 for a new signal. */
  readonly id = slice().selectedIndicatorSignal.id;
  readonly isDelisted = slice().selectedIndicatorSignal.stopKind === SIGNAL_DELISTED;
  readonly windowType = this.id ? StrategyWindowType.EDIT : StrategyWindowType.NEW;

  /** As they stand in the entry editor and in the panel, which the other parts follow. */
  entryTree: ConditionTree;
  period: string;
  /** What the service proposes for the pair that it was asked about last; nothing until that has come. */
  defaults: SignalDefaults | undefined;
  /** What a tap hasn't sent, as nobody can have read it. Replaced each time. */
  followed: readonly string[] = [];
  isLaunching = false;
  isTesting = false;

  private readonly mirrors = {order: new Mirror(), entry: new Mirror(), exit: new Mirror()};
  private defaultsRequest: Promise<unknown> | undefined;
  private isOpen = true;
  private firstOrder: string | undefined;
  /** The pair that the percentages of the exits are for. */
  private suggestedFor = slice().indicatorSymbol;
  private readonly unread = new Unread(changedParts);

  /**
   * `saved` is the configuration that the form opens with; an empty one for a new signal. `startAnew` opens another form
   * in place of this one, with what the store holds then.
   */
  constructor(
    private readonly navigation: Pick<ScreenNavigation, 'isFocused'>,
    private saved: MyFactorConf,
    private readonly startAnew: () => void = () => {},
  ) {
    super();
    this.start = startOf();
    this.entryTree = this.start.entry.entryFactorIds;
    this.period = this.start.order.period;
  }

  /** Returns the function that closes the form. */
  open(): () => void {
    this.isOpen = true;
    void this.takeNewest();
    return () => {
      this.isOpen = false;
      Object.values(this.mirrors).forEach((mirror) => mirror.flush());
      store.dispatch(updateSignalBackTestData({backTestOrders: []}));
      Toast.hidden();
    };
  }

  /** The futures market of the user's present exchange: a key may be bound while the form is open. */
  private get exName(): string {
    return `${platformMap[ownExchange()] ?? ''}${spot_future_map.futures}`;
  }

  private get isInFront(): boolean {
    return this.isOpen && this.navigation.isFocused();
  }

  readonly setCovered = (isCovered: boolean): void => {
    this.unread.setCovered(isCovered);
    this.conditions.setCovered(isCovered);
  };

  readonly orderChanged = (): void => {
    if (!this.panel.current) return;
    const {orderCount, period, enterSideID, enterSideNot, enterSide} = this.panel.current.getInfo();
    this.mirrors.order.hold({
      indicatorOrderCount: orderCount,
      indicatorSignalPeriod: period,
      enterSideID,
      enterSideNot,
      enterSide,
    });
    this.firstOrder ??= this.order;
    const isOther = period !== this.period;
    this.period = period;
    this.changed();
    if (isOther) this.conditions.exit.current?.askForPercentages();
  };

  readonly entryChanged = (): void => {
    const entry = this.conditions.entry.current;
    if (!entry) return;
    this.entryTree = entry.entryFactorIds;
    this.mirrors.entry.hold({entryFactorIds: JSON.stringify(this.entryTree), ...entry.getInfo()});
    this.changed();
  };

  readonly exitChanged = (): void => {
    const exit = this.conditions.exit.current;
    if (!exit) return;
    this.mirrors.exit.hold({exitFactorIds: JSON.stringify(exit.exitFactorIds), ...exit.getInfo()});
  };

  private get order(): string {
    return JSON.stringify(this.panel.current?.getInfo());
  }

  /** Whether the person has changed anything. */
  private get isEdited(): boolean {
    const hasOtherOrder = this.firstOrder !== undefined && this.order !== this.firstOrder;
    return hasOtherOrder || this.conditions.isEdited;
  }

  /** Another phone may have changed the signal since its row was loaded. What has been edited here stays. */
  readonly takeNewest = async (): Promise<void> => {
    if (!this.id) return;
    const newest = (await this.reloadData())?.signal;
    const isFree = this.isInFront && !this.isLaunching && !this.isEdited;
    if (!newest || !isFree || isSameJson(shownOf(newest.factorConf), shownOf(this.saved))) return;
    loadSignal(newest);
    if (!isSameChoice(newest.factorConf, this.saved)) return this.startAnew();
    // Only the figures of the market have moved, and the editors take them over.
    this.saved = newest.factorConf;
    this.start = startOf();
    this.changed();
  };

  /**
   * What the service works out of an indicator's parameters for this pair and timeframe, such as the percentage of a
   * take-profit. Without an answer the old one stays.
   */
  readonly __getAIParameters = async (onData: (data: Suggestions) => void): Promise<void> => {
    if (!this.isOpen) return;
    const asked = this.values();
    const reply = await signal_ai_parameters(suggestionBody(asked, this.saved, this.defaults), this).catch(() => {});
    if (!this.isOpen || reply?.code !== ErrorCode.OK || !reply.data) return;
    const before = this.shown;
    if (!isSameJson([before.assets, before.period], [asked.assets, asked.period])) return;
    onData(reply.data);
    this.unread.note(before, this.shown);
  };

  /** Asks what the service proposes for a symbol. The quantity of one coin means nothing for another. */
  async get_v2_nas_auth_signal_ind_default(symbol: string): Promise<void> {
    const request = this.proposalFor(symbol);
    const isWanted = () => this.isOpen && this.defaultsRequest === request;
    this.defaultsRequest = request;
    this.defaults = undefined;
    this.changed();
    void Toast.showLoading('', 0);
    try {
      const defaults = await request;
      if (!isWanted()) return;
      this.defaults = defaults;
      this.changed();
      if (symbol !== this.suggestedFor) this.conditions.exit.current?.askForPercentages();
      this.suggestedFor = symbol;
    } catch (error) {
      if (isWanted()) showFailure(error);
    } finally {
      if (isWanted()) Toast.hidden();
    }
  }

  /** Rejects without a quantity: no other would do. */
  private async proposalFor(symbol: string): Promise<SignalDefaults> {
    const defaults = await pairDefaults(this.exName, symbol, ALL_FACTORS);
    if (!(defaults.qty > 0)) throw netFailure({gotAnswer: true});
    return defaults;
  }

  /** Asks again for what has failed to load. Nothing after another failure, which has been told. */
  private async proposed(): Promise<SignalDefaults | undefined> {
    if (!this.defaults) await this.get_v2_nas_auth_signal_ind_default(slice().indicatorSymbol);
    return this.isInFront ? this.defaults : undefined;
  }

  /** Creates a new signal, resumes a stopped one, or saves the edits of a running one. */
  readonly onEditOrCreate = async (): Promise<void> => {
    if (this.refuseDelisted() || this.isLaunching) return;
    if (slice().selectedIndicatorSignal.stopKind > SIGNAL_STOPPED) return this.onPauseOrResume();
    this.unread.tapped();
    this.conditions.tapped();
    this.setBusy({isLaunching: true});
    await this.conditions.endEdit();
    const isReady = this.isInFront && !this.check_input_inValid() && (await this.hasRead());
    // What would be typed meanwhile could neither go out nor stay.
    const isDone = isReady && (await underMask(this.send()));
    this.setBusy({isLaunching: false});
    if (!isDone) return;
    // The other editions have no such tab, and the form stays open.
    if (isVESPRA() && this.isInFront) rootNavigate('Signal');
    const newest = await this.reloadData();
    this.saved = newest?.signal?.factorConf ?? this.saved;
  };

  /** Waits for what the service works out of the last edit. Whoever can't have read that is asked to do so. */
  private async hasRead(): Promise<boolean> {
    const tapped = this.shown;
    // A saved signal has its quantity.
    if (!this.saved.qty && !(await this.proposed())) return false;
    await this.conditions.answered((answers) => underMask(answers()));
    if (!this.isInFront) return false;
    const now = this.shown;
    const parts = [...changedParts(tapped, now), ...this.unread.keys(now), ...this.conditions.unseen];
    if (parts.length === 0) return true;
    this.conditions.select(parts);
    this.followed = parts;
    this.changed();
    const button = LANAGER_STR(this.id ? 'trade_bot_save_params' : 'trade_bot_start');
    Toast.show(LANAGER_STR('trade_bot_parameters_followed', button));
    newUnderFinger();
    return false;
  }

  private async send(): Promise<boolean> {
    const values = this.values();
    if (this.id && !(await this.isAsShown())) return false;
    const body = signalBody(values, this.saved, this.defaults);
    const isDone = await reqCreateOrEdit(body, this.id);
    if (isDone) this.saved = Object.assign(new MyFactorConf(), this.saved, body);
    return isDone;
  }

  /** Whether the signal is still what the form opened with. If not, the person decides which of the two it is to be. */
  private async isAsShown(): Promise<boolean> {
    const newest = await this.reloadData();
    if (!newest || !this.isInFront) return false;
    // One that is gone is refused by the service.
    const conf = newest.signal?.factorConf ?? this.saved;
    if (!isSameChoice(conf, this.saved) && !(await mayReplaceChanges())) return false;
    this.saved = conf;
    return this.isInFront;
  }

  /** Edits aren't sent. They stay in the form for an update. */
  private async onPauseOrResume(): Promise<void> {
    if (!(await resumeSignal(this.id, this.isEdited))) return;
    if (this.isOpen) store.dispatch(setSelectedIndicatorSignal({...slice().selectedIndicatorSignal, stopKind: 0}));
    await this.reloadData();
  }

  /** Loads the list, and from it the signal as the service has it now. Nothing after a failure, which has been told. */
  private async reloadData(): Promise<{signal?: SignalRecord} | undefined> {
    const reply = await get_v2_as_signal_robot_list(INDICATOR_SIGNALS);
    if (reply?.code !== ErrorCode.OK) return undefined;
    const signal = reply.data.find(({id}) => id === this.id);
    if (signal && this.isOpen) store.dispatch(setSelectedIndicatorSignal(signal));
    return {signal};
  }

  readonly onBackTestSelectTime = (): void => {
    Keyboard.dismiss();
    if (this.isTesting || this.refuseDelisted() || this.check_input_inValid()) return;
    new SignalTools().showTimeSelector((days) => void this.handleTimeSelected(Number(days)));
  };

  private async handleTimeSelected(days: number): Promise<void> {
    const defaults = this.isInFront ? await this.proposed() : undefined;
    if (!defaults) return;
    await this.conditions.answered((answers) => underMask(answers()));
    if (!this.isInFront) return;
    const body = backTestBody(this.values(), days, defaults);
    const tested = {symbol: slice().indicatorSymbol, entryFactorIds: JSON.stringify(this.entryTree)};
    store.dispatch(setBackTestDays(days));
    this.setBusy({isTesting: true});
    const reply = await getBackTestDate(body, undefined, () => this.isInFront);
    this.setBusy({isTesting: false});
    if (reply?.code !== ErrorCode.OK) return;
    store.dispatch(setBackTestStartTime(body.start));
    store.dispatch(setBackTestEndTime(body.end));
    store.dispatch(setBackTestParams(body));
    rootNavigate('SignalBackTest', {
      ...tested,
      kind: StrategyType.StrategySignalBot,
      quantityFor: async (symbol) => {
        refuseOtherPrice(body, symbol);
        return (await this.proposalFor(symbol)).qty;
      },
      info: {
        ...tested,
        period: body.period,
        backTestDays: days,
        params: body,
        backTestParams: body,
        windowType: this.windowType,
        hash: reply.simulate?.hash,
      },
    });
  }

  /** The first part that is wrong has said so itself. */
  private check_input_inValid(): boolean {
    const {entry, exit} = this.conditions;
    const isWrong = [this.panel, entry, exit].some(({current}) => !current || current.inValid());
    return isWrong || !this.conditions.checkEntryExitValid();
  }

  private refuseDelisted(): boolean {
    if (this.isDelisted) Toast.show(LANAGER_STR('delisted_symbol_tip'));
    return this.isDelisted;
  }

  private values(): FormValues {
    const {orderCount, period, enterSide} = this.panel.current!.getInfo();
    return {
      assets: [{exName: this.exName, symbol: slice().indicatorSymbol}],
      exFeeRate: slice().exFeeRate,
      orderCount,
      period,
      enterSide,
      // A copy, as the store freezes a back-test's body.
      ...cloneDataParams(this.conditions.getInfo()),
    };
  }

  private get shown() {
    const values = this.values();
    return {...values, orderCount: Number(values.orderCount)};
  }

  private setBusy(flags: {isLaunching: boolean} | {isTesting: boolean}): void {
    Object.assign(this, flags);
    this.changed();
  }
}
