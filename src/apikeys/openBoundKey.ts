import {forThisAccount} from '../core/accountGuard';
import {boundExchange} from '../core/helpers/userExchange';
import {rootNavigate, shownScreen} from '../core/navigation';
import {NIM_APPMODEL} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {underMask} from '../ui/underMask';
import {isBound, keyRows} from './keyRows';

/**
 * Opens the key page of the person's exchange with the key that is bound there, so that a new one replaces it: a second
 * one would be refused. Of Kraken's two keys it takes that of the futures.
 */
export async function openBoundKey(): Promise<void> {
  const {MyModelState} = NIM_APPMODEL;
  const [exchange, screen] = [boundExchange(), shownScreen()];
  const {code} = await forThisAccount(underMask(WebInterfaceManager.getApiKeys()));
  const keys = keyRows(MyModelState.APIList, exchange).filter((row) => isBound(row) && row.api.startsWith(exchange));
  // After a failure, which was told, the keys that are known do.
  if (shownScreen() !== screen || (code !== ErrorCode.OK && keys.length === 0)) return;
  const route = MyModelState.getAPIEditPageName(exchange);
  const key = keys.find(({api}) => MyModelState.getAPIEditPageName(api) === route) ?? keys[0];
  rootNavigate((key && MyModelState.getAPIEditPageName(key.api)) || route || 'BinanceAPIEdit', key && {api: key});
}
