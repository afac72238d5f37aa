/*
 * Reads and changes what belongs to one account: profit figures, time zone, nickname, contact and
 * push subscriptions. The setters check the input first and write straight to the account, so a
 * refused request changes nothing.
 */
import {numberOf, ok, result, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {profitOf} from '../world/profit';

const CONTACT_KINDS = ['phone', 'email', 'whatsApp', 'telegram', 'wechat'];

/** A person's own figures and settings. */
export function addPersonal(routes: Routes): void {
  routes.member('v1/profit', ({timeOffset, from_time}, {world, account}) =>
    ok(profitOf(account, world.clock.seconds, numberOf(timeOffset), numberOf(from_time))),
  );

  routes.member('v1/t/a/timezone/get', (_body, {account}) => ok({zone_name: account.zone}));
  routes.member('v1/t/a/timezone/set', ({zone_name}, {account}) => {
    // UTC+5 and UTC-03:30 have the right form; a bare UTC or a zone's name is refused.
    if (!/^UTC[+-]\d{1,2}(:\d\d)?$/.test(String(zone_name))) return result(RESULT.BAD_PARAMETER);
    account.zone = String(zone_name);
    return ok({zone_name: account.zone});
  });

  routes.member('v1/setNick', ({nick}, {account}) => {
    const name = String(nick ?? '').trim();
    // The length is measured after trimming, so blanks alone are refused as empty.
    if (name === '' || name.length > 30) return result(RESULT.BAD_PARAMETER);
    account.nickname = name;
    return ok({nick: name});
  });
  routes.member('v1/setContect', ({contect, kind, visible}, {account}) => {
    // The number 0 is the one value of visible that is accepted; a missing value or the text 0 is
    // refused.
    if (!contect || !CONTACT_KINDS.includes(kind) || visible !== 0) return result(RESULT.BAD_PARAMETER);
    Object.assign(account, {contect: String(contect), contectType: kind, contectVisible: visible});
    return ok();
  });

  routes.post('push/subscribelist', (_body, {account}) => ok({data: account?.subscriptions ?? {}}));
  // The flag runs against intuition: 0 means subscribed and 1 means unsubscribed.
  for (const [path, value] of [
    ['push/subscribe', 0],
    ['push/unsubscribe', 1],
  ] as const) {
    routes.member(path, ({kind}, {account}) => {
      // Kinds are never added here; only those the account already holds can be switched.
      if (!Object.hasOwn(account.subscriptions, String(kind))) return result(RESULT.BAD_PARAMETER);
      account.subscriptions[String(kind)] = value;
      return ok();
    });
  }
}
