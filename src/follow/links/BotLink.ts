import {getFollow, getFollowLink, getFollowLinkQrcode, type LinkBody} from '../../bots/robotRequests';
import {add, div, mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import {entriesOf, fitted, type ServerObject} from '../../model/fitting';
import {failureText} from '../../net/NetFailure';
import type {Reply} from '../../net/NetManager';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {fitsCode, idsThatFit} from '../../ui/share/codeLength';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {fullInvestment, leastInvestment, sharedOrderOf} from '../launch/sharedOrder';
import {HIDDEN, sharedBotsOf, type Res_Data_V1_Follow} from '../market/records';
import {LINK_KIND} from '../market/tables';

const PUBLIC = 1;
/** The owner reads his own link. */
const OWN = 1;
const MALFORMED = 10001;

/** The first of the amounts that isn't 0. */
const leastOf = ({min_usdt, usdt, usdt_limit}: ServerObject): number =>
  fitted(0, min_usdt) || fitted(0, usdt) || fitted(0, usdt_limit);

const sumOf = (records: ServerObject[], amountOf: (record: ServerObject) => number): number =>
  records.reduce((sum, record) => add(sum, amountOf(record)), 0);

/** The link by which others follow a bot, or take over a package of them, with the terms that its owner sets. */
export class BotLink extends Watched {
  /** What the QR code holds; empty until the link has come. */
  followLink = '';
  /** In percent. */
  commission = '0';
  showParams: boolean;
  see_count: string;
  isListed = false;
  /** Why the link couldn't be had, or a change of it not be made. */
  errMsg = '';
  isLoading = true;
  min_tource_money = 0;
  total_tource_money = 0;
  /** How the bots did; nothing until that has come. */
  robotDetails: readonly Res_Data_V1_Follow[] | undefined;
  private shareIds: number[] = [];
  private firstId = 0;
  private sending: Promise<unknown> = Promise.resolve();
  private asked = 0;

  constructor(
    private readonly robotIDs: number[],
    private duration: number,
    /** A `LINK_KIND` for several bots under one link. */
    private readonly pack?: number,
  ) {
    super();
    this.see_count = pack === undefined ? '100' : '10';
    this.showParams = pack !== undefined;
  }

  private get terms(): Required<Pick<LinkBody, 'commission_rate' | 'display' | 'see_count'>> {
    return {
      commission_rate: div(Number(this.commission) || 0, 100),
      display: this.showParams ? PUBLIC : HIDDEN,
      see_count: Number(this.see_count) || 0,
    };
  }

  // Loading

  readonly init = async (): Promise<void> => {
    Object.assign(this, {errMsg: '', isLoading: true});
    this.changed();
    const {robotIDs, pack: type, terms} = this;
    const body = type === undefined ? {robotIDs, see_count: terms.see_count} : {robotIDs, ...terms, type};
    try {
      const reply = await getFollowLinkQrcode(body);
      if (reply.code === ErrorCode.OK) this.take(reply);
      else this.errMsg = errorText(reply.code);
    } catch (error) {
      this.errMsg = failureText(error);
    }
    this.isLoading = false;
    this.changed();
    if (this.followLink && !this.errMsg) await this.loadDetails();
  };

  private take({URL, data, see_count}: Reply): void {
    const records = entriesOf(data);
    const [first] = records;
    const address = fitted<string>('', URL);
    if (!first || !address) {
      this.errMsg = errorText(MALFORMED);
      return;
    }
    const [start = '', ids = ''] = address.split('=');
    this.shareIds = ids.split(',').filter(Boolean).map(Number);
    const link = `${NIM_APPMODEL.apiUrl}${address}`;
    if (!fitsCode(link)) {
      this.errMsg = LANAGER_STR('follow_link_is_full', idsThatFit(`${NIM_APPMODEL.apiUrl}${start}=`, this.shareIds));
      return;
    }
    this.followLink = link;
    this.firstId = fitted(0, first.id);
    this.see_count = String(fitted(0, this.pack === undefined ? first.see_count : see_count));
    this.isListed = fitted(0, first.show_market) !== 0;
    this.min_tource_money = Math.ceil(sumOf(records, leastOf));
    this.total_tource_money = Math.round(sumOf(records, ({usdt_limit}) => fitted(0, usdt_limit)));
    // A package is free, and shows its parameters.
    if (this.pack === LINK_KIND.PACKAGE) return;
    this.commission = UtilsEx.roundToFixed(mul(fitted(0, first.commission_rate), 100), 1);
    this.showParams = first.display === PUBLIC;
  }

  private async loadDetails(): Promise<void> {
    const asked = ++this.asked;
    try {
      const {code, data} = await getFollow({duration: this.duration, ids: this.shareIds, kind: OWN});
      if (asked !== this.asked) return;
      if (code === ErrorCode.OK) this.takeDetails(sharedBotsOf(data));
      else Toast.show(errorText(code));
    } catch (error) {
      if (asked === this.asked) Toast.show(failureText(error));
    }
    this.changed();
  }

  private takeDetails(details: Res_Data_V1_Follow[]): void {
    this.robotDetails = details;
    // Whoever scans the code reads these records, and is told what the poster names.
    const orders = details.map(sharedOrderOf);
    this.min_tource_money = leastInvestment(orders) || this.min_tource_money;
    this.total_tource_money = fullInvestment(orders) || this.total_tource_money;
  }

  /** The period of the figures, in days. */
  setDuration(days: number): void {
    this.duration = days;
    if (this.followLink) void this.loadDetails();
  }

  // The terms

  /** Nothing can be set before it is known what is set already; for one bot also how many may follow it. */
  get canSet(): boolean {
    return this.followLink !== '' && (this.pack !== undefined || this.robotDetails !== undefined);
  }

  set(changes: Partial<Pick<BotLink, 'commission' | 'showParams' | 'see_count'>>): void {
    const isSame = Object.entries(changes).every(([name, value]) => this[name as keyof typeof changes] === value);
    if (!this.canSet || isSame) return;
    Object.assign(this, changes);
    this.changed();
    const {robotIDs, terms, pack: type} = this;
    const id = type === LINK_KIND.FOLLOW ? this.firstId : 0;
    const body: LinkBody = type === undefined ? {robotIDs, ...terms} : {robotIDs, ...terms, type, id};
    // One after the other, so that the last change is the one in force.
    this.sending = this.sending.then(() => this.send(body));
  }

  private async send(body: LinkBody): Promise<void> {
    const result = await resultOfWrite('setting', getFollowLink(body));
    if (result.isUnanswered) void tellFailure(result);
    this.errMsg = result.isUnanswered ? '' : result.failure;
    this.changed();
  }
}
