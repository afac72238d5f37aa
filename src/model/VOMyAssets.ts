import {VOBase} from './VOBase';

/** The summary of the user's exchange account. */
export class VOMyAssets extends VOBase {
  balance = 0;
  balanceLock = 0;
  /** Free for spot bots. */
  usdt = 0;
  marginBalance = 0;
  /** Free for futures bots. */
  available = 0;
  totalUnrealized = 0;
  spotBuyed = 0;
  futureBuyed = 0;
  spotTotal = 0;
  futureTotal = 0;
  cny = 0;
  code = 0;
  futuresLongBuyed = 0;
  futuresShortBuyed = 0;
}

export default VOMyAssets;
