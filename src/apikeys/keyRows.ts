import {PlatformApi, PlatformApiE} from '../core/tables/platformApi';
import {API} from '../model/VOApiKey';

/** A row offers to bind a key until it holds one. */
export const isBound = ({id, apikey}: API): boolean => id > 0 && apikey !== '';

/** The service names both markets of Kraken alike; everything here tells them apart. */
function splitKraken(key: API): void {
  if (key.api === PlatformApi.KRAKEN) key.api = key.kind === 1 ? PlatformApiE.KRAKEN_SPOT : PlatformApiE.KRAKEN_FUTURE;
}

function offerOf(exchange: string): API {
  const row = new API();
  return Object.assign(row, {id: -1, state: -1, api: exchange});
}

/**
 * The bound keys, newest first, and then an offer for each exchange that isn't in use. The person's own
 * exchange gets one too while it has no key, in the first place.
 */
export function keyRows(keys: API[], ownExchange: string): API[] {
  keys.forEach(splitKraken);
  const rows = keys.filter(({state}) => state !== 0).reverse();
  const isInUse = (exchange: string) =>
    ownExchange === PlatformApi.KRAKEN ? keys.some(({api}) => api === exchange) : ownExchange === exchange;
  for (const exchange of Object.values(PlatformApiE)) {
    if (exchange === PlatformApiE.EMPTY) continue;
    if (!isInUse(exchange)) rows.push(offerOf(exchange));
    else if (keys.length === 0) rows.unshift(offerOf(exchange));
  }
  return rows;
}

/** The beginning and the end of a key, by which its owner recognises it. */
export const shortKey = (key: string): string => key.slice(0, 6) + key.slice(7, 10) + key.slice(-7);
