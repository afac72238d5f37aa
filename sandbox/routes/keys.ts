/*
 * Manages the exchange keys of an account, whether typed in or made on an exchange's consent page.
 * Typed keys pass `verdict` before they are bound or updated; consent ends in `settleConsent`,
 * which binds or replaces a key and leaves its outcome in the consent for the app to ask. Both
 * ways build their fields with `keyFields`, so only a masked key is stored and the secret isn't
 * kept.
 */
import {numberOf, ok, result, type Body, type Routes} from '../api';
import type {Account, ExchangeKey} from '../world/accounts';
import {RESULT} from '../world/codes';
import {EXCHANGES, type ExchangeId} from '../world/coins';
import type {Consent} from '../world/consents';
import type {World} from '../world/world';

const KEY_NOT_MADE = 31000;
const KEY_MADE_BEFORE = 31001;
const YEAR = 365 * 86400;
const WITH_PASSPHRASE = new Set(['ok', 'bitget', 'kucoin']);
const SERVICE_ADDRESSES = ['203.0.113.10', '203.0.113.11', '203.0.113.12'];

/** What the exchange says to a key. Texts that begin with the name of a trouble cause it, for tests. */
function verdict({api, apikey, secretkey, passphrase}: Body): number {
  // The checks run in order and the first trouble wins: a key that begins with "weak" but has a
  // secret of five characters is reported as wrong, not as invalid.
  if (!EXCHANGES.includes(api as ExchangeId)) return RESULT.BAD_PARAMETER;
  const [key, secret] = [String(apikey ?? '').trim(), String(secretkey ?? '').trim()];
  if (key.length < 6 || secret.length < 6 || key.startsWith('wrong')) return RESULT.KEY_WRONG;
  if (key.startsWith('weak')) return RESULT.KEY_INVALID;
  if (key.startsWith('address')) return RESULT.ADDRESS_REFUSED;
  // A missing passphrase matters only for the exchanges in `WITH_PASSPHRASE`, but one that begins
  // with "wrong" is refused for the others too.
  const missing = WITH_PASSPHRASE.has(api) && !String(passphrase ?? '').trim();
  return missing || String(passphrase ?? '').startsWith('wrong') ? RESULT.PASSPHRASE_WRONG : RESULT.OK;
}

/**
 * "abcd1234wxyz" becomes "abcd", twelve stars and "wxyz"; the number of stars says nothing about
 * the length.
 */
const masked = (text: string) => `${text.slice(0, 4)}${'*'.repeat(12)}${text.slice(-4)}`;

/**
 * A key that begins with "expired" passes `verdict` and is bound, but carries `refused` from the
 * start.
 */
const keyFields = ({api, apikey}: Body) => ({
  api: String(api),
  apikey: masked(String(apikey).trim()),
  refused: String(apikey).startsWith('expired'),
});

/** Binds a key; the exchange account comes with some money, as a test network gives it. */
function bindKey(world: World, account: Account, body: Body): ExchangeKey {
  const expire = world.clock.seconds + YEAR;
  const key = {...keyFields(body), id: world.nextId(), expire, state: 1, kind: numberOf(body.kind)};
  account.keys.push(key);
  // Only an account with nothing in either market gets the starting money, so a further key
  // doesn't top up what is left.
  if (account.deposit.spot + account.deposit.futures === 0) account.deposit = {spot: 5000, futures: 5000};
  return key;
}

/** What follows a person's answer on an exchange's consent page. OKX makes no second key; the others replace theirs. */
export function settleConsent(world: World, account: Account, consent: Consent, isAllowed: boolean): void {
  // -1 marks a consent that is still open. Once it is settled, a second answer changes nothing.
  if (consent.code !== -1) return;
  const bound = account.keys.find(({api}) => api === consent.exchange);
  const made = {api: consent.exchange, apikey: `fast${consent.state.slice(0, 16)}`};
  // A refusal is looked at first, so it leaves a key that is already bound untouched.
  if (!isAllowed) consent.code = KEY_NOT_MADE;
  else if (bound && bound.api === 'ok') consent.code = KEY_MADE_BEFORE;
  else {
    // Overwrites the fields from `keyFields` alone; the id, expiry, state and kind of the old key
    // stay.
    if (bound) Object.assign(bound, keyFields(made));
    else bindKey(world, account, made);
    consent.code = RESULT.OK;
  }
}

/** Only Kraken keeps a key for each of its markets. */
const marketOf = ({api, kind}: ExchangeKey) => (api !== 'kraken' ? '' : kind === 1 ? 'spot' : 'futures');

export function addKeys(routes: Routes): void {
  routes.member('v1/apiKeys', (_body, {account}) =>
    ok({data: account.keys.map(({id, api, apikey, expire, state, kind}) => ({id, api, apikey, expire, state, kind}))}),
  );

  routes.member('v1/addKey', (body, {world, account}) => {
    const code = verdict(body);
    if (code !== RESULT.OK) return result(code);
    // One key for each pair of exchange and kind; the same exchange with another kind may be
    // added.
    const bound = account.keys.some(({api, kind}) => api === body.api && kind === numberOf(body.kind));
    return bound ? result(RESULT.KEY_EXISTS) : ok({api: bindKey(world, account, body).api});
  });

  routes.member('v1/updateKey', (body, {account}) => {
    const key = account.keys.find(({id}) => id === numberOf(body.id));
    // An unknown id is settled before the new key is judged, so it gives a bad parameter whatever
    // the key looks like.
    const code = key ? verdict(body) : RESULT.BAD_PARAMETER;
    if (!key || code !== RESULT.OK) return result(code);
    Object.assign(key, keyFields(body));
    return ok();
  });

  routes.member('v1/delKey', ({id, symbolKind}, {account}) => {
    const place = account.keys.findIndex((key) => key.id === numberOf(id));
    if (place < 0) return result(30009);
    // The caller must name the market of the key as `marketOf` gives it: "spot" for a Kraken key
    // of kind 1, an empty text for other exchanges.
    if (symbolKind !== marketOf(account.keys[place])) return result(RESULT.BAD_PARAMETER);
    // Any bot of the account on this exchange blocks the deletion, whichever kind the key has.
    if (account.bots.some(({exchange}) => exchange === account.keys[place].api)) return result(RESULT.BOTS_RUNNING);
    account.keys.splice(place, 1);
    return ok();
  });

  routes.member('v1/activeKey', ({id}, {account}) => {
    const place = account.keys.findIndex((key) => key.id === numberOf(id));
    if (place < 0) return result(RESULT.BAD_PARAMETER);
    // Activating moves the key to the end of the list: of keys 1, 2 and 3, choosing 1 leaves 2, 3,
    // 1.
    account.keys.push(...account.keys.splice(place, 1));
    return ok();
  });

  routes.open('v1/t/na/proxies', () => ok({IPs: SERVICE_ADDRESSES}));

  // The exchange's own consent page: the address opens it, and the code asks how it ended.
  routes.member('v2/as/auth/fast/state', ({exchange}, {world, account, origin}) => {
    const state = world.consents.open(account, String(exchange));
    return ok({state, url: `${origin}/sandbox/consent?state=${state}`});
  });
  routes.member('v1/getState', (_body, {world, account}) => ok({state: world.consents.open(account, 'ok')}));
  // The outcome travels as the result code itself, for example `KEY_NOT_MADE` after a refusal.
  routes.member('v2/as/auth/fast/code', (_body, {world, account}) => result(world.consents.outcome(account)));
}
