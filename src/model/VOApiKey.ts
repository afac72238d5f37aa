import {PlatformApi} from '../core/tables/platformApi';
import {VOBase} from './VOBase';

/** One bound exchange key. */
export class API extends VOBase {
  id = 0;
  /** The exchange; its two markets may count as two. */
  api: string = PlatformApi.EMPTY;
  /** The key's public part. */
  apikey = '';
  expire = 0;
  /** 1 marks the key to renew; the key list uses -1 for an exchange without one. */
  state = 0;
  /** For Kraken: 1 spot, anything else futures. */
  kind = 0;

  constructor() {
    super();
    this.setClassName('API');
  }
}

export default API;
