import {store} from '../../core/registry';
import {getDefaultParams} from '../../core/store/slices/indicatorFactor';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {NetFailure} from '../../net/NetFailure';
import {nameOfRow} from '../editors/ParameterSets';
import {fixedPricesOf} from '../params/descriptors';
import type {SignalSetup} from '../signalRequests';

export type Tested = Pick<SignalSetup, 'assets' | 'enterParams' | 'exitParams'>;

/** Whether a price was typed into one of these sets. */
function holdsPrice(sets: ParamsMap): boolean {
  const defaults = getDefaultParams(store.getState());
  return Object.entries(sets).some(([id, set]) =>
    fixedPricesOf(defaults, nameOfRow(id)).some((name) => Number(set[name]) > 0),
  );
}

/** Throws the text to show where what was `tested` holds a price of its own pair, and is to be tested on another. */
export function refuseOtherPrice({assets, enterParams, exitParams}: Tested, symbol: string): void {
  const pair = assets[0]?.symbol;
  if (pair === symbol || ![enterParams, exitParams].some(holdsPrice)) return;
  throw new NetFailure(LANAGER_STR('backtest_price_other_pair', pair ?? ''), true);
}
