/*
 * Keeps what the service tells about the signed-in account in three records. A parser fills a
 * fresh record and then swaps it in whole, so nothing of an earlier reply lingers. The futures
 * rates are worked out from the current assets at each read and are not stored. An account change
 * runs `dispose`, which puts empty records in place.
 */
import {onAccountChange} from '../core/accountGuard';
import {Common} from '../core/helpers/Common';
import {add, div, minus} from '../core/helpers/decimals';
import type {ServerObject} from './VOBase';
import {VOMyAssets} from './VOMyAssets';
import {VOUserInfo} from './VOUserInfo';
import {VOWallet} from './VOWallet';

const DEFAULT_INVITATION_CODE = 'NIMBRA';

/** The signed-in account: its user record, exchange assets and wallet. */
export class AuthModelState {
  private _userInfo = new VOUserInfo();
  private _myAssets = new VOMyAssets();
  private _myWallet = new VOWallet();
  private _twiceAuthCode = '';
  /** The service has told this account's wallet. */
  hasWallet = false;

  constructor() {
    onAccountChange(() => this.dispose());
  }

  get userInfo(): VOUserInfo {
    return this._userInfo;
  }

  setUserInfo(record: VOUserInfo) {
    this._userInfo = record;
  }

  /** The reply's top level is the user record, its session token included. */
  parseLoginInfo(reply: ServerObject | null | undefined) {
    const user = new VOUserInfo();
    user.fill(reply, user);
    this._userInfo = user;
  }

  get myAssets(): VOMyAssets {
    return this._myAssets;
  }

  set myAssets(assets: VOMyAssets) {
    this._myAssets = assets;
  }

  parseAssets(reply: ServerObject | null | undefined) {
    // An absent reply keeps the last known assets instead of replacing them with defaults.
    if (!reply) return;
    const assets = new VOMyAssets();
    assets.fill(reply, assets);
    this._myAssets = assets;
  }

  get myWallet(): VOWallet {
    return this._myWallet;
  }

  set myWallet(wallet: VOWallet) {
    this._myWallet = wallet;
  }

  parseWallet(reply: ServerObject | null | undefined) {
    if (!reply) return;
    const wallet = new VOWallet();
    wallet.fill(reply, wallet);
    this._myWallet = wallet;
    // Tells a wallet that the service sent from the empty one that stands here at the start and
    // after `dispose`.
    this.hasWallet = true;
  }

  get twiceAuthCode(): string {
    return this._twiceAuthCode;
  }

  set twiceAuthCode(code: string) {
    this._twiceAuthCode = code;
  }

  /** The user's fields, and the account's where the user has none of that name. */
  get userAllInfo(): ServerObject {
    // An empty string or 0 in the user record still hides the account's value. Spreading copies
    // own fields alone, so getters of the two classes are missing from the result.
    return {...this._myAssets, ...this._userInfo};
  }

  get isHasApi(): boolean {
    return Common.isNotEmpty(this._userInfo.api);
  }

  get longBuyedRate(): number {
    return this.shareOfFutures(this._myAssets.futuresLongBuyed);
  }

  get shortBuyedRate(): number {
    return this.shareOfFutures(this._myAssets.futuresShortBuyed);
  }

  /** The net futures exposure as a fraction of the futures funds. */
  get futureRate(): number {
    // The sign is lost: shares of 0.3 long and 0.1 short give 0.2, and so do 0.1 long and 0.3
    // short.
    return Math.abs(minus(this.longBuyedRate, this.shortBuyedRate));
  }

  getInvitationCode(code?: string | null): string {
    return code || DEFAULT_INVITATION_CODE;
  }

  dispose() {
    this._userInfo = new VOUserInfo();
    this._myAssets = new VOMyAssets();
    this._myWallet = new VOWallet();
    this.hasWallet = false;
    this._twiceAuthCode = '';
  }

  private shareOfFutures(amount: number): number {
    const {futureBuyed, available} = this._myAssets;
    // With 400 in `futureBuyed` and 600 in `available`, an amount of 250 gives 0.25. Funds of 0
    // have no meaningful share, so a result that isn't finite becomes 0.
    const rate = div(amount, add(futureBuyed, available));
    return Number.isFinite(rate) ? rate : 0;
  }
}
