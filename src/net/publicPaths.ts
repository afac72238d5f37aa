import {Action} from './Action';
import {ReqAction} from './ReqAction';
import {routes} from './routes';

/**
 * Reads that tell nothing of an account and that screens need whoever is signed in. Their answers are delivered also
 * after a change of account; those of every other path are dropped.
 */
export const PUBLIC_PATHS: ReadonlySet<string> = new Set([
  routes.v2_nas_auth_common_cfg,
  routes.v2_nas_auth_common_symbols,
  routes.v2_as_auth_account_symbols,
  routes.v2_nas_auth_market_24hr,
  ReqAction.Notice,
  ReqAction.PricesService,
  ReqAction.PriceChange,
  Action.hotPricesService,
  Action.catPricesService,
]);
