import {createRef} from 'react';

import {div} from '../../core/helpers/decimals';
import {UtilsManager} from '../../core/UtilsManager';
import {rootNavigate} from '../../core/navigation';
import {store} from '../../core/registry';
import type {RouteParams, SignalBackTestChange} from '../../core/routeParams';
import {updateSignalBackTestData, type BackTestBody} from '../../core/store/slices/signalBackTest';
import {updateSignalRobotParams} from '../../core/store/slices/signalRobot';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {cloneDataParams} from '../../model/cloneDataParams';
import type {ChosenSymbol} from '../../model/VOMarketPrice';
import type {Call} from '../../net/NetManager';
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

  /** The result that is shown, and its key for the analysis. */
  backTestDatas: SignalBackTestSimulate;
  hash: string | undefined;

  /** Covers the screen while something runs, until the back button or a long press uncovers it. */
  readonly countDown = createRef<CountDownHandle>();
  countDownType = COUNTDOWN_TYPE.BACK_TEST;

  /** The body of the next run. It is the screen's own: the opener hears of every change. */
  private readonly backTestParams: Partial<BackTestBody>;
  /** The body of the last successful run on this screen. */
  private lastBackTestParams: Partial<BackTestBody> | undefined = undefined;
  private readonly callBack: ((change: SignalBackTestChange) => void) | undefined;
  private newestRun = 0;
  private analysis: Call<AnalysisReply> | undefined = undefined;
  private isOpen = true;

  constructor({info, entryFactorIds, callBack}: Partial<RouteParams<'SignalBackTest'>>) {
    super();
    const {signalRobot, signalBackTest} = store.getState();
    this.symbol = info?.symbol || signalRobot.symbol;
    this.period = info?.period || signalRobot.period;
    this.backTestDays = Number(info?.backTestDays || signalBackTest.backTestDays);
    this.exFeeRate = String(info?.exFeeRate || signalBackTest.exFeeRate);
    this.backTestParams = cloneDataParams(info?.backTestParams ?? signalBackTest.backTestParams);
    this.backTestDatas = info?.backTestDatas ?? signalBackTest.backTestDatas;
    // The stored result may be newer than the opener's own run. Without a key from the opener one is asked for.
    this.hash = info?.hash && (this.backTestDatas.hash || info.hash);
    this.isHideParams = Boolean(info?.isHideParams);
    this.entryFactorIds = entryFactorIds;
    this.callBack = callBack;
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
    const [asset] = this.backTestParams.assets ?? [];
    if (asset) asset.symbol = symbol;
    this.symbol = symbol;
    this.callBack?.({symbol});
    store.dispatch(updateSignalRobotParams({symbol}));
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

  /** A change of a setting also goes to the store and to the opener, each with a copy of its own. */
  private tell(change: SignalBackTestChange & {backTestDays?: number}): void {
    store.dispatch(updateSignalRobotParams(change));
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
    if (!checkBackTestParamsChanged(this.lastBackTestParams, sent)) {
      Toast.show(LANAGER_STR('trade_strategy_mutiplie_must_op'));
      return;
    }
    const run = ++this.newestRun;
    const isNewest = () => this.isOpen && run === this.newestRun;
    this.cover(COUNTDOWN_TYPE.BACK_TEST);
    const result = new Simulate();
    const reply = await getBackTestDate(sent as SignalSetup, result, isNewest);
    if (!isNewest()) return;
    this.uncover(COUNTDOWN_TYPE.BACK_TEST);
    if (reply?.code !== ErrorCode.OK) return;
    this.lastBackTestParams = sent;
    this.backTestDatas = result;
    this.hash = reply.simulate?.hash;
    this.changed();
    if (checkBackTestParamsChanged(sent, this.getBackTestParams())) return;
    this.callBack?.({backTestParams: cloneDataParams(sent), paramsChanged: false, backTestDays: this.backTestDays});
  };

  readonly onAIAnazay = async (): Promise<void> => {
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
