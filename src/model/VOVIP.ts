import {VOBase} from './VOBase';

/** One agency level, with the conditions for rising to the next; rates are fractions. */
export class VOVIP extends VOBase {
  level = 0;
  commission = 0;
  upgradeNeedPeer = 0;
  upgradeNeedChildren = 0;
  peerCommission = 0;
  energyReward = 0;
  globalCommission = 0;

  constructor() {
    super();
    this.setClassName('VOVIP');
  }
}
