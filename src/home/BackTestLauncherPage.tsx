import {TradeBackTestController} from '../backtest/TradeBackTestController';
import {TradeBackTestState} from '../backtest/TradeBackTestState';
import type {ScreenProps} from '../ui/navigationTypes';
import {BeginnerLauncherPnl} from './BeginnerLauncherPnl';
import type {BackTester} from './quickLaunch';

const TESTER: BackTester = {
  getBackTestActionStartTime: TradeBackTestState.getBackTestActionStartTime,
  getInterval: TradeBackTestState.getInterval,
  backTestSelectTime: TradeBackTestController.backTestSelectTime,
};

/** For development builds: the quick launcher as it tries strategies on the past. No screen opens it that way. */
export default function BackTestLauncherPage({navigation}: ScreenProps<'BackTestLauncher'>) {
  const close = () => void navigation.goBack();
  return <BeginnerLauncherPnl symbol="BTCUSDT" isBackTest backTester={TESTER} isHiddenKline showModlehandle={close} />;
}
