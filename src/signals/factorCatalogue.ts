import {LANAGER_STR, store, Toast} from '../core/registry';
import {setIndicatorFactorList} from '../core/store/slices/indicatorFactor';
import {errorText} from '../i18n/lookup';
import {entriesOf} from '../model/parsing';
import {Factor, FACTOR_KIND} from './factors';
import {v2_as_auth_factor_list} from './signalRequests';

/** Loads the factor catalogue into the store. Without a new one the old stays, and a toast tells why. */
export function get_online_factor_list(callback?: (factors: Factor[]) => void): void {
  void load(callback);
}

async function load(callback?: (factors: Factor[]) => void): Promise<void> {
  try {
    const reply = await v2_as_auth_factor_list({pageNum: 0, quantity: 200});
    const rows = entriesOf(reply.data);
    if (reply.code !== 0 || !rows.length) {
      Toast.show(reply.code === 0 ? LANAGER_STR('common_nodata_more') : errorText(reply.code));
      return;
    }
    const factors = rows
      .filter(({kind}) => kind === FACTOR_KIND.SHAPE || kind === FACTOR_KIND.INDICATOR)
      .map((row) => new Factor(row));
    store.dispatch(setIndicatorFactorList(factors));
    callback?.(factors);
  } catch (error) {
    Toast.show(error instanceof Error ? error.message : String(error));
  }
}
