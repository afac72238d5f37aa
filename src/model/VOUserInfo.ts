import {EDITION_CFG} from '../core/config';
import {Common} from '../core/helpers/Common';
import {CONTECT_TYPE, E_superAgency, E_upgradeStatus} from '../core/tables/enums';
import {PlatformApi} from '../core/tables/platformApi';
import {VOBase} from './VOBase';

const deviceSeconds = () => Math.ceil(Date.now() / 1000);

/** The signed-in user; id 0 is a visitor. Filled from replies, it also carries fields not declared here. */
export class VOUserInfo extends VOBase {
  id = 0;
  nickname = '';
  /** The user's own invitation code. */
  ownInvite = '';
  wallet = '';
  balance = 0;
  energy = 0;
  photo = '';
  /** `photo` is a full address, not a path on the resource host. */
  isUrlPhoto = false;
  vip = 0;
  /** The bound exchange, empty when none. */
  api: string = PlatformApi.EMPTY;
  apiExpire = 0;
  pws = 0;
  agency = 0;
  contect = '';
  contectType: string = CONTECT_TYPE.Phone;
  contectVisible = 0;
  shareFundSpot = 0;
  shareFundFuture = 0;
  session = '';
  robots = 0;
  /** The invitation code of the user's inviter. */
  inviteId = '';
  mail = '';
  commision = 0;
  equity = 0;
  usdt = 0;
  marginBalance = 0;
  available = 0;
  totalUnrealized = 0;
  spotBuyed = 0;
  futureBuyed = 0;
  spotTotal = 0;
  futureTotal = 0;
  cny = 0;
  isMockPlayer = false;
  isFollowCommunity = false;
  serverTime = 0;
  code = 0;
  localTime = deviceSeconds();
  registTime = 0;
  futuresLongBuyed = 0;
  futuresShortBuyed = 0;
  updateImg = 2;
  registIP = '';
  device = '';
  activated = 0;
  superAgency: number = E_superAgency.SETCOMMISSION;
  upgradeStatus: number = E_upgradeStatus.UPGRADE;
  google_id = '';
  apple_id = '';
  telegram_id = 0;

  constructor() {
    super();
    this.setClassName('VOUserInfo');
  }

  /** The server's clock now, in seconds; the device's, while no reply has told it. */
  get timestamp(): number {
    return this.serverTime > 0 ? deviceSeconds() - this.localTime + this.serverTime : deviceSeconds();
  }

  get defaultNickname(): string {
    return Common.isNotEmpty(this.nickname) ? this.nickname : EDITION_CFG.DISPLAY_NAME;
  }

  get defaultContect(): string {
    if (Common.isNotEmpty(this.contect)) return this.contect;
    if (Common.isNotEmpty(this.mail)) return this.mail;
    return (this as {phone?: string}).phone ?? '';
  }

  get defaultContectType(): string {
    if (Common.isNotEmpty(this.contectType)) return this.contectType;
    return Common.isNotEmpty(this.mail) ? CONTECT_TYPE.Email : CONTECT_TYPE.Phone;
  }

  /** The exchange whose prices and symbols the user sees. */
  get currExchange(): string {
    return Common.isNotEmpty(this.api) ? this.api : PlatformApi.BINANCE;
  }
}
