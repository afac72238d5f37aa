import {TradeBackTestController} from '../backtest/TradeBackTestController';
import {TradeBackTestState} from '../backtest/TradeBackTestState';
import {BeginnerLauncherPnl} from './BeginnerLauncherPnl';
import type {BackTester} from './quickLaunch';

const TESTER: BackTester = {
  getBackTestActionStartTime: TradeBackTestState.getBackTestActionStartTime,
  getInterval: TradeBackTestState.getInterval,
  backTestSelectTime: TradeBackTestController.backTestSelectTime,
};

const stay = () => {};

/** For development builds: the quick launcher as it tries strategies on the past. No screen opens it that way. */
export default function BackTestLauncherPage() {
  return <BeginnerLauncherPnl symbol="BTCUSDT" isBackTest backTester={TESTER} isHiddenKline showModlehandle={stay} />;
}
