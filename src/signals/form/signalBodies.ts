/** What the signal form sends. */
import {div} from '../../core/helpers/decimals';
import {knownFee} from '../../net/feeRequests';
import {StrategyType} from '../../core/tables/enums';
import type {Asset, MyFactorConf, ParamsMap} from '../../model/signals/signalRecords';
import type {SignalDefaults} from '../signalRequests';

/** What the form shows. */
export interface FormValues {
  assets: Asset[];
  /** Percent, as text. */
  exFeeRate: string;
  orderCount: string;
  period: string;
  enterSide: string;
  enterParams: ParamsMap;
  enterExpr: string;
  exitParams: ParamsMap;
  exitExpr: string;
}

const DAY = 86400;
const LEVERAGE = 5;
const CYCLE = 1;

const common = (values: FormValues) => ({
  ...values,
  exFeeRate: div(values.exFeeRate, 100),
  initCapital: 1000,
  orderCount: Number(values.orderCount),
});

/** What the form doesn't show stays as it was saved, or is what the service proposes. */
const unshown = (saved: MyFactorConf, defaults?: SignalDefaults) => ({
  leverage: saved.leverage || defaults?.leverage || LEVERAGE,
  state: saved.state || defaults?.state || CYCLE,
  qty: saved.qty || defaults?.qty,
});

/** A new or a changed signal. */
export const signalBody = (values: FormValues, saved: MyFactorConf, defaults?: SignalDefaults) => ({
  ...common(values),
  hasApp: false,
  hasEmail: false,
  hasTg: false,
  ...unshown(saved, defaults),
});

/** The signal as a robot on its conditions, for which the service suggests parameters. */
export const suggestionBody = (
  {exFeeRate: _fee, enterSide: _side, ...values}: FormValues,
  saved: MyFactorConf,
  defaults?: SignalDefaults,
) => ({
  ...values,
  ...unshown(saved, defaults),
  kind: StrategyType.StrategySignalBot,
  orderCount: Number(values.orderCount),
  openSide: [],
  followId: 0,
});

/**
 * A back-test over the days until now, with the account's fee as far as it is known. It has its own leverage and running
 * mode, whatever the signal's are.
 */
export function backTestBody(values: FormValues, days: number, {qty}: SignalDefaults) {
  const end = Math.round(Date.now() / 1000);
  return {
    ...common(values),
    exFeeRate: knownFee(false),
    start: end - days * DAY,
    end,
    leverage: LEVERAGE,
    state: CYCLE,
    qty,
    scaleStep: 0,
    scaleMax: 0,
  };
}
