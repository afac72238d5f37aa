import {VOBase} from './VOBase';

/** The in-app USDT wallet with its deposit addresses. */
export class VOWallet extends VOBase {
  walletBalance = 0;
  walletAddr = '';
  tron_addr = '';
  polygon_addr = '';
}
