import {ErrorCode} from '../../core/tables/errorCodes';
import {errorText} from '../../i18n/lookup';
import {NetFailure} from '../../net/NetFailure';
import {v2_nas_auth_signal_ind_default, type SignalDefaults} from '../signalRequests';

/** What the service proposes for a pair, such as its quantity. Rejects with the text to show. */
export async function pairDefaults(exName: string, symbol: string, factors?: string[]): Promise<SignalDefaults> {
  const {code, defaults} = await v2_nas_auth_signal_ind_default({exName, symbol, factors});
  if (code !== ErrorCode.OK || !defaults) throw new NetFailure(errorText(code || undefined), true);
  return defaults;
}
