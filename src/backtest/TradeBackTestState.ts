import {onAccountChange} from '../core/accountGuard';
import {isKORVEX} from '../core/config';

const DAY = 86_400_000;

/** What the back-tests of the trend strategies share. */
export class TradeBackTestState {
  /** The candle periods that a test can be run on. */
  readonly showKPeroidArr = ['5m', '15m', '30m', '1h', '2h', '4h'];

  /** Milliseconds: where the last successful test began, or 0. */
  static backtestStartTime = 0;

  /** Where a test begins that is started from a form or the launcher. */
  static getBackTestActionStartTime(): number {
    return TradeBackTestState.backtestStartTime || TradeBackTestState.getStartTime();
  }

  static getStartTime(): number {
    return Date.now() - (isKORVEX() ? 30 : 90) * DAY;
  }

  /** The launcher's candle period. */
  static getInterval(): string {
    return '30m';
  }
}

// The next person's tests would silently cover the time that the last one had chosen.
onAccountChange(() => {
  TradeBackTestState.backtestStartTime = 0;
});
