/*
 * Runs the back-test behind a shared strategy's button and opens or shows its result. Kinds for
 * which `isNewCTA` holds are tested over a number of days and open a result page; the others get a
 * simulation whose profit becomes the button's text. Both ways mark themselves in `awaited`, and
 * an answer counts only while its own mark still stands there. The page must call `open` first and
 * run the returned function when it closes, because the signal test asks whether the page is open.
 */
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL, store} from '../../core/registry';
import type {SignalBackTestChange} from '../../core/routeParams';
import {updateSignalBackTestData} from '../../core/store/slices/signalBackTest';
import {updateSignalRobotParams} from '../../core/store/slices/signalRobot';
import {updateSpotSignalRobotParams} from '../../core/store/slices/signalSpotRobot';
import {StrategyWindowType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {UtilsManager} from '../../core/UtilsManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {backTestFrame, KeptBackTest} from '../../signalRobots/KeptBackTest';
import {quantityFor} from '../../signalRobots/proposedQuantity';
import type {SignalRobotParams} from '../../signals/signalRobotParams';
import {getBackTestDate} from '../../signals/backTest/getBackTestDate';
import {parseEnterExitExpressionEx} from '../../signals/conditionReader';
import type {SignalSetup} from '../../signals/signalRequests';
import {SignalTools} from '../../signals/useSignalTools';
import {showLoginRegisterPanel} from '../../ui/panels/showLoginRegisterPanel';
import {Watched} from '../../ui/Watched';
import {HIDDEN, type Res_Data_V1_Follow} from '../market/records';

/**
 * Spread over a body to blank its conditions while the other settings stay.
 */
const NO_CONDITIONS = {enterExpr: '', exitExpr: '', enterParams: {}, exitParams: {}};

/** Tests a shared strategy on the past: the service simulates it, or its conditions run over a chosen time. */
export class StrategyBackTest extends Watched {
  /** What the button says: after a simulation its result. */
  backTestName = LANAGER_STR('common_backTest');
  /** The body of the back-test that the person waits for. */
  private awaited: object | undefined;
  /**
   * Read by the check that `onBackTest` passes along with its request, so a test begun before
   * `open` would count as unwanted.
   */
  private isOpen = false;
  private readonly kept = new KeptBackTest();

  constructor(private readonly info: Res_Data_V1_Follow) {
    super();
  }

  /** Gives what closes it with its page. */
  open(): () => void {
    // The returned function also empties the orders in the store, so that they do not outlast the
    // page.
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      store.dispatch(updateSignalBackTestData({backTestOrders: []}));
    };
  }

  /**
   * The order counts: without a login the panel comes up first, and a press during a test does
   * nothing, so two tests cannot overlap by pressing twice.
   */
  readonly onBackTestPress = (): void => {
    if (!NIM_APPMODEL.isLogin) void showLoginRegisterPanel();
    else if (this.isTesting) return;
    else if (UtilsManager.ins.isNewCTA(this.info.strategyKind)) this.signalBackTest();
    else void this.otherBackTest();
  };

  get isTesting(): boolean {
    return this.awaited !== undefined;
  }

  /** Also for the back button: the answer then opens nothing, and another test may begin. */
  readonly endTest = (): void => this.waitFor(undefined);

  /**
   * Each change of `awaited` goes through here, because `changed` must follow it for watchers to
   * notice that `isTesting` has turned.
   */
  private waitFor(body: object | undefined): void {
    this.awaited = body;
    this.changed();
  }

  private async otherBackTest(): Promise<void> {
    // An empty object serves as the mark. Each one is equal to itself alone, so a stopped test
    // cannot be confused with a later one.
    const test = {};
    this.waitFor(test);
    const {code, profit} = await WebInterfaceManager.getSimulate(this.info.strategy);
    // Stopped, or replaced by another test: the late answer must touch neither the text nor the
    // newer mark.
    if (this.awaited !== test) return;
    const isTested = code === ErrorCode.OK;
    // A profit of 12 puts "12%" after the label. A failed simulation brings the first text back,
    // also where an earlier result stood.
    this.backTestName = isTested ? `${LANAGER_STR('trade_bot_roi_month')} ${profit}%` : LANAGER_STR('common_backTest');
    this.endTest();
  }

  // Signal bots

  private get remembered(): SignalRobotParams {
    const {signalRobot, signalSpotRobot} = store.getState();
    // Spot and other signal bots remember their days in separate slices; `remember` makes the same
    // choice when writing.
    return this.info.strategy.isSpot ? signalSpotRobot : signalRobot;
  }

  private remember(params: Partial<SignalRobotParams>): void {
    store.dispatch(this.info.strategy.isSpot ? updateSpotSignalRobotParams(params) : updateSignalRobotParams(params));
  }

  private signalBackTest(): void {
    // Zero, a missing value and anything that is no number all lead to the time selector. A chosen
    // length is remembered, so the next press starts at once.
    const days = Number(this.remembered.backTestDays);
    if (days) {
      void this.onBackTest(days);
      return;
    }
    new SignalTools().showTimeSelector((chosen) => {
      this.remember({backTestDays: Number(chosen)});
      void this.onBackTest(Number(chosen));
    });
  }

  private bodyOf(days: number): SignalSetup {
    const {period, lang} = backTestFrame(days, this.info.strategy.isSpot);
    // Later entries win: the frame's period and language replace those in `op`, and `scaleStep`
    // and `scaleMax` are 0 whatever the strategy says.
    return {...this.info.strategy.op, ...period, scaleStep: 0, scaleMax: 0, lang} as unknown as SignalSetup;
  }

  private async onBackTest(days: number): Promise<void> {
    const body = this.bodyOf(days);
    // The body last kept is not requested again; its result opens directly, without a waiting
    // state.
    if (this.kept.holds(body)) {
      this.openResult(body, days);
      return;
    }
    this.waitFor(body);
    const reply = await getBackTestDate(body, undefined, () => this.isOpen && this.awaited === body);
    // Must come before `endTest`, which would otherwise clear the mark of a newer test.
    if (this.awaited !== body) return;
    this.endTest();
    // A failure or a result without orders opens nothing and is not kept, so the next press asks
    // again.
    if (reply?.code !== ErrorCode.OK || !reply.simulate?.orders?.length) return;
    // Kept before the page opens, because `openResult` passes on the hash of what is kept.
    this.kept.keep(body);
    this.openResult(body, days);
  }

  /**
   * For a hidden strategy the entry factors are an empty object, `quantityFor` gets no body, and
   * `params` has blank conditions. `backTestParams` stays the whole body that was tested.
   */
  private openResult(body: SignalSetup, days: number): void {
    const {op, display, isSpot} = this.info.strategy;
    const isHidden = display === HIDDEN;
    const tested = {
      symbol: op.assets[0]?.symbol ?? this.info.symbol,
      // The page names the indicators; those of a publisher who hides them stay out of it.
      entryFactorIds: JSON.stringify((!isHidden && parseEnterExitExpressionEx(op.enterExpr).master) || {}),
    };
    rootNavigate('SignalBackTest', {
      ...tested,
      kind: op.kind,
      callBack: this.callBack,
      quantityFor: quantityFor(
        isSpot,
        op.assets[0]?.exName ?? '',
        {symbol: tested.symbol, qty: op.qty},
        isHidden ? undefined : body,
      ),
      info: {
        ...tested,
        hash: this.kept.hash,
        isHideParams: isHidden,
        period: op.period,
        backTestDays: days,
        params: isHidden ? {...body, ...NO_CONDITIONS} : body,
        backTestParams: body,
        windowType: StrategyWindowType.EDIT,
      },
    });
  }

  /** A length or fee that was changed on the result page holds for the next test; the period stays the strategy's. */
  private readonly callBack = ({backTestDays, exFeeRate}: SignalBackTestChange): void => {
    // A length that is no number is stored as 0, which makes the next press ask for the time
    // again.
    this.remember({backTestDays: Number(backTestDays) || 0, exFeeRate});
  };
}
