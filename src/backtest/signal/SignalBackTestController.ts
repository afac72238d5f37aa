import {createRef} from 'react';

import {div, mul, plainDecimal} from '../../core/helpers/decimals';
import {UtilsManager} from '../../core/UtilsManager';
import {rootNavigate} from '../../core/navigation';
import {store} from '../../core/registry';
import type {RouteParams, SignalBackTestChange} from '../../core/routeParams';
import {updateSignalBackTestData, type BackTestBody} from '../../core/store/slices/signalBackTest';
import {updateSignalRobotParams} from '../../core/store/slices/signalRobot';
import {updateSpotSignalRobotParams} from '../../core/store/slices/signalSpotRobot';
import {StrategyType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {cloneDataParams} from '../../model/cloneDataParams';
import type {ChosenSymbol} from '../../model/VOMarketPrice';
import type {Call} from '../../net/NetManager';
import {showFailure} from '../../net/standardCourse';
import {Simulate} from '../../signals/backTest/backTestRecords';
import {COUNTDOWN_TYPE, type CountDownHandle} from '../../signals/backTest/CountDownModal';
import {getBackTestDate} from '../../signals/backTest/getBackTestDate';
import {checkBackTestParamsChanged} from '../../signals/backTestDigest';
import type {SignalBackTestSimulate} from '../../signals/backTestResult';
import type {SignalSetup} from '../../signals/signalRequests';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {getAIBackTestData, openai_backtest, type AnalysisReply} from './aiAnalysis';

const DAY = 86400;

/** The rules of the screen that shows a signal's back-test, and runs it again with other settings. */
export class SignalBackTestController extends Watched {
  /** The pair, the candle period, the length and the fee (in percent) of the next run. */
  symbol: string;
  period: string;
  backTestDays: number;
  exFeeRate: string;
  readonly entryFactorIds: string | undefined;
  readonly isHideParams: boolean;

  /** The newest result, and its key for the analysis. */
  backTestDatas: SignalBackTestSimulate;
  hash: string | undefined;
  /** The settings that the result is of. */
  private tested: string;

  /** Covers the screen while something runs, until the back button or a long press uncovers it. */
  readonly countDown = createRef<CountDownHandle>();
  countDownType = COUNTDOWN_TYPE.BACK_TEST;

  /** The body of the next run. It is the screen's own: the opener hears of every change. */
  private readonly backTestParams: Partial<BackTestBody>;
  /** The body of the last successful run on this screen. */
  private lastBackTestParams: Partial<BackTestBody> | undefined = undefined;
  /** The quantity in the body is that of another pair. */
  private lacksQuantity = false;
  private readonly quantityFor: RouteParams<'SignalBackTest'>['quantityFor'];
  private readonly callBack: ((change: SignalBackTestChange) => void) | undefined;
  private newestRun = 0;
  private analysis: Call<AnalysisReply> | undefined = undefined;
  private isOpen = true;

  constructor({info, entryFactorIds, callBack, quantityFor}: Partial<RouteParams<'SignalBackTest'>>) {
    super();
    const {signalRobot, signalBackTest} = store.getState();
    this.symbol = info?.symbol || signalRobot.symbol;
    this.period = info?.period || signalRobot.period;
    this.backTestDays = Number(info?.backTestDays || signalBackTest.backTestDays);
    this.backTestParams = cloneDataParams(info?.backTestParams ?? signalBackTest.backTestParams);
    this.exFeeRate = plainDecimal(mul(this.backTestParams.exFeeRate ?? 0, 100));
    this.tested = this.settings;
    this.backTestDatas = info?.backTestDatas ?? signalBackTest.backTestDatas;
    // The stored result may be newer than the opener's own run. Without a key from the opener one is asked for.
    this.hash = info?.hash && (this.backTestDatas.hash || info.hash);
    this.isHideParams = Boolean(info?.isHideParams);
    this.entryFactorIds = entryFactorIds;
    this.callBack = callBack;
    this.quantityFor = quantityFor;
  }

  private get settings(): string {
    return [this.symbol, this.period, Number(this.exFeeRate)].join();
  }

  /** The figures, unless the settings above them have been changed since: they would pass for those of another pair. */
  get result(): SignalBackTestSimulate | undefined {
    return this.tested === this.settings ? this.backTestDatas : undefined;
  }

  /** Gives what ends the screen: a run or an analysis that is answered after it does nothing. */
  open(): () => void {
    this.isOpen = true;
    return () => {
      this.isOpen = false;
      this.analysis?.end();
    };
  }

  readonly onMenuItemSelected = ({marketInfo}: Pick<ChosenSymbol, 'marketInfo'>): void => {
    const symbol = marketInfo.s;
    if (symbol === this.symbol) return;
    const [asset] = this.backTestParams.assets ?? [];
    if (asset) asset.symbol = symbol;
    this.symbol = symbol;
    this.lacksQuantity = this.quantityFor !== undefined;
    this.callBack?.({symbol});
    this.remember({symbol});
    store.dispatch(updateSignalBackTestData({backTestParams: this.backTestParams}));
    this.changed();
  };

  readonly _handelKPeroid = (period: string): void => {
    if (period === this.period) return;
    this.period = period;
    this.backTestParams.period = period;
    this.tell({backTestParams: this.backTestParams, period});
  };

  readonly handleTimeSelected = (backTestDays: number): void => {
    if (backTestDays === this.backTestDays) return;
    this.backTestDays = backTestDays;
    this.tell({backTestDays});
  };

  /** Takes a rate in percent, as it was typed. */
  readonly changeFee = (exFeeRate: string): void => {
    this.exFeeRate = exFeeRate;
    this.backTestParams.exFeeRate = div(exFeeRate, 100);
    this.tell({backTestParams: this.backTestParams, exFeeRate});
  };

  /** For the next new robot of the same market, whose fees are its own. */
  private remember(change: SignalBackTestChange & {backTestDays?: number}): void {
    const isSpot = this.backTestParams.kind === StrategyType.StrategySignalBotSpot;
    store.dispatch((isSpot ? updateSpotSignalRobotParams : updateSignalRobotParams)(change));
  }

  /** A change of a setting also goes to the store and to the opener, each with a copy of its own. */
  private tell(change: SignalBackTestChange & {backTestDays?: number}): void {
    this.remember(change);
    store.dispatch(updateSignalBackTestData(change));
    this.callBack?.(cloneDataParams(change));
    this.changed();
  }

  /** The body of a run that starts now: whole days until the last midnight. */
  private getBackTestParams(): Partial<BackTestBody> {
    const end = UtilsManager.ins.getTodayUnHourMinSecMill();
    const start = Math.round(end - this.backTestDays * DAY);
    return Object.assign(this.backTestParams, {start, end, exFeeRate: div(this.exFeeRate, 100)});
  }

  readonly onBackTest = async (): Promise<void> => {
    // Settings that are changed during the run count as untested.
    const sent = cloneDataParams(this.getBackTestParams());
    const {settings} = this;
    if (!this.lacksQuantity && !checkBackTestParamsChanged(this.lastBackTestParams, sent)) {
      Toast.show(LANAGER_STR('trade_strategy_mutiplie_must_op'));
      return;
    }
    const run = ++this.newestRun;
    const isNewest = () => this.isOpen && run === this.newestRun;
    this.cover(COUNTDOWN_TYPE.BACK_TEST);
    if (this.lacksQuantity && !(await this.takeQuantity(sent, isNewest))) {
      if (isNewest()) this.uncover(COUNTDOWN_TYPE.BACK_TEST);
      return;
    }
    const result = new Simulate();
    const reply = await getBackTestDate(sent as SignalSetup, result, isNewest);
    if (!isNewest()) return;
    this.uncover(COUNTDOWN_TYPE.BACK_TEST);
    if (reply?.code !== ErrorCode.OK) return;
    this.lastBackTestParams = sent;
    this.tested = settings;
    this.backTestDatas = result;
    this.hash = reply.simulate?.hash;
    this.changed();
    if (checkBackTestParamsChanged(sent, this.getBackTestParams())) return;
    this.callBack?.({backTestParams: cloneDataParams(sent), paramsChanged: false, backTestDays: this.backTestDays});
  };

  /** Another pair is tested with the quantity that a robot on it would get. Without one it isn't tested. */
  private async takeQuantity(sent: Partial<BackTestBody>, isNewest: () => boolean): Promise<boolean> {
    const {symbol} = this;
    try {
      const qty = await this.quantityFor!(symbol);
      // Its worth in USDT, which a running robot's record states, was that of the other pair.
      for (const body of symbol === this.symbol ? [sent, this.backTestParams] : [sent]) {
        body.qty = qty;
        delete body.usdt;
      }
      if (symbol === this.symbol) this.lacksQuantity = false;
      return isNewest();
    } catch (error) {
      if (isNewest()) showFailure(error);
      return false;
    }
  }

  readonly onAIAnazay = async (): Promise<void> => {
    if (!this.result) return void Toast.show(LANAGER_STR('backtest_untested'));
    if (!this.hash) {
      Toast.show(LANAGER_STR('my_api_key_noempty', 'HASH'));
      return;
    }
    const analysis = openai_backtest({hash: this.hash});
    this.analysis = analysis;
    this.cover(COUNTDOWN_TYPE.ANALISIS_AI);
    const reply = await getAIBackTestData(analysis);
    if (this.analysis !== analysis || !this.isOpen) return;
    this.analysis = undefined;
    this.uncover(COUNTDOWN_TYPE.ANALISIS_AI);
    if (reply?.code === ErrorCode.OK) rootNavigate('BackTestAIAnalysisPanel', {markdownContent: reply.data ?? ''});
  };

  /** A long press or the back button ends the analysis. A back-test runs on, and shows its result when it comes. */
  readonly cancel = (): void => {
    this.analysis?.end();
    this.analysis = undefined;
    this.uncover(this.countDownType);
  };

  private cover(type: COUNTDOWN_TYPE): void {
    this.countDownType = type;
    this.changed();
    this.countDown.current?.showLoading();
  }

  /** What covers the screen may have been started after the run that ends now. */
  private uncover(type: COUNTDOWN_TYPE): void {
    if (this.countDownType === type) this.countDown.current?.hideLoading();
  }
}
