/*
 * Flattens an account into the single object that a sign-in answers with. Most fields are copied
 * from the account under the answer's own names. The rest are worked out here, such as the
 * commission and the number of bots, taken from the world's clock, or fixed values.
 */
import type {Account} from './accounts';
import {commissionOf} from './agency';
import type {World} from './world';

/** The user record at the top level of every sign-in answer. */
export function userRecord(account: Account, {clock}: World, session: string) {
  const {exchange, keys} = account;
  // `apiExpire` comes from the key whose `api` equals the account's exchange, and is 0 when no key
  // matches or the match has no expiry.
  return {
    id: account.id,
    session,
    nickname: account.nickname,
    photo: account.photo,
    isUrlPhoto: false,
    mail: account.mail,
    phone: account.phone,
    contect: account.contect,
    contectType: account.contectType,
    contectVisible: account.contectVisible,
    ownInvite: account.ownInvite,
    inviteId: account.inviter,
    activated: account.activated,
    balance: account.wallet,
    wallet: '',
    energy: account.energy,
    vip: account.vip,
    SVIP: account.vip,
    agency: 0,
    commision: commissionOf(account),
    superAgency: account.agent.rights,
    upgradeStatus: account.agent.upgradeStatus,
    api: exchange,
    apiExpire: keys.find(({api}) => api === exchange)?.expire ?? 0,
    pws: 0,
    shareFundSpot: 0,
    shareFundFuture: 0,
    paytype: 0,
    robots: account.bots.length,
    isMockPlayer: false,
    isFollowCommunity: false,
    google_id: account.googleId,
    apple_id: account.appleId,
    telegram_id: account.telegramId,
    registTime: account.registered,
    registIP: '127.0.0.1',
    loginTime: account.lastSignIn.at,
    device: account.lastSignIn.device,
    serverTime: clock.seconds,
  };
}
