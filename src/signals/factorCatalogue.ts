/*
 * Requests the catalogue, turns its rows into `Factor` objects and replaces the list in the store.
 * The failures handled here end in a message and an undefined result, at which `loadCatalogue`
 * stops before it touches the store.
 */
import {store} from '../core/registry';
import {getIndicatorFactors, setIndicatorFactorList} from '../core/store/slices/indicatorFactor';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import {toRecords} from '../model/parsing';
import {showFailure} from '../net/standardCourse';
import {Toast} from '../ui/Toast';
import {Factor, FACTOR_KIND} from './factors';
import {v2_as_auth_factor_list} from './signalRequests';

/** Loads the factor catalogue into the store. Without a new one the old stays, and a toast tells why. */
export function get_online_factor_list(callback?: (factors: Factor[]) => void): void {
  void loadCatalogue(callback);
}

export function loadMissingCatalogue(): void {
  // A list that already has entries is not refreshed here.
  if (getIndicatorFactors(store.getState()).length === 0) get_online_factor_list();
}

/** The same for those who wait for its end. */
export async function loadCatalogue(callback?: (factors: Factor[]) => void): Promise<void> {
  const factors = await fetchFactors();
  if (!factors) return;
  // The store comes first, so the callback already finds the new list there. After a failure it
  // isn't called.
  store.dispatch(setIndicatorFactorList(factors));
  callback?.(factors);
}

async function fetchFactors(): Promise<Factor[] | undefined> {
  try {
    const {code, data} = await v2_as_auth_factor_list({pageNum: 0, quantity: 200});
    const rows = code === 0 ? toRecords(data, Factor) : [];
    // Rows of the kind PRICE are left out.
    if (rows.length > 0) return rows.filter(({kind}) => kind === FACTOR_KIND.SHAPE || kind === FACTOR_KIND.INDICATOR);
    Toast.show(code === 0 ? LANAGER_STR('common_nodata_more') : errorText(code));
  } catch (error) {
    showFailure(error);
  }
  return undefined;
}
