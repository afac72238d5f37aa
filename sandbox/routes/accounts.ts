/*
 * Registers the routes by which a caller gets into an account, and those that change its address,
 * password, second step or inviter, or remove it. A handler returns a result code at the first
 * check that fails; only after the last check does it change the account. The ways in all end in
 * signedIn, which opens the session. Shared state lives in call.world, where accounts holds the
 * people and codes the codes sent to them. Accepting a sent code uses it up, so handlers leave
 * that check until the others have passed.
 */
import {numberOf, ok, result, type Answer, type Body, type Call, type MemberCall, type Routes} from '../api';
import type {Account, SecondStep} from '../world/accounts';
import {RESULT} from '../world/codes';
import {authenticatorCode, digestOf, doubleDigest} from '../world/digests';
import {userRecord} from '../world/userRecord';

/**
 * The Record type demands an entry for every second step, so a new step won't compile until it has
 * its answer here. OK means that the password alone is enough.
 */
const ASKED_NEXT: Record<SecondStep, number> = {
  none: RESULT.OK,
  mail: RESULT.TWO_STEPS_WANTED,
  sentCode: RESULT.SECOND_CODE_WANTED,
  authenticator: RESULT.AUTHENTICATOR_WANTED,
  region: RESULT.REGION_REFUSED,
};

const addressOf = (mail: unknown) =>
  String(mail ?? '')
    .trim()
    .toLowerCase();
const isAddress = (address: string) => /^\S+@\S+\.\S+$/.test(address);
/** Whoever is called so lives where the service isn't offered. */
const isShutOut = (name: string) => /^region/i.test(name);

/** Opens a session and answers the user record, as every way in does. */
function signedIn(account: Account, {world}: Call): Answer {
  // openSession runs on every call, so come here only once all checks have passed.
  return ok(userRecord(account, world, world.accounts.openSession(account)));
}

function byPassword({mail, phone, password}: Body, {world}: Call): Account | Answer {
  // The phone counts only when mail is null or undefined; an empty mail is looked up as it stands.
  const account = world.accounts.byMail(mail ?? phone);
  if (!account) return result(RESULT.NO_SUCH_ACCOUNT);
  return account.has(String(password ?? '')) ? account : result(RESULT.WRONG_PASSWORD);
}

/**
 * Tells a refusal from an account by the mere presence of `code`, so Account must never get a
 * member of that name.
 */
const isAnswer = (value: Account | Answer): value is Answer => 'code' in value;

/**
 * First step of a password sign-in. It either finishes at once or answers the code of the step
 * that is wanted next, in which case the client comes back through signInWithCode.
 */
function signIn(body: Body, call: Call): Answer {
  const account = byPassword(body, call);
  if (isAnswer(account)) return account;
  // Noted before the second step is known, because signInWithCode doesn't read the device.
  account.lastSignIn.device = String(body.device ?? '');
  if (account.secondStep === 'sentCode') call.world.codes.send(account.mail);
  const next = ASKED_NEXT[account.secondStep];
  return next === RESULT.OK ? signedIn(account, call) : result(next);
}

function acceptsAuthenticator(account: Account, code: unknown, {world}: Call): boolean {
  // The code of this moment and the one of 30 seconds ago both count, so a code typed just as it
  // changes still works. At second 1000 these are the codes for 1000 and 970.
  const shown = [0, -30].map((shift) => authenticatorCode(account.authenticator, world.clock.seconds + shift));
  // The client may send the plain code, with spaces around it, or its double digest, which must
  // match exactly.
  return shown.some((right) => right === String(code).trim() || doubleDigest(right) === code);
}

function signInWithCode(body: Body, call: Call): Answer {
  // Nothing is kept between the two steps, so the password has to be sent and checked again.
  const account = byPassword(body, call);
  if (isAnswer(account)) return account;
  // This must come before the choice below, which would treat a refused region like an account
  // with a sent code.
  if (account.secondStep === 'region') return result(RESULT.REGION_REFUSED);
  const right =
    account.secondStep === 'authenticator'
      ? acceptsAuthenticator(account, body.authCode, call)
      : call.world.codes.accept(account.mail, body.authCode);
  return right ? signedIn(account, call) : result(RESULT.CODE_EXPIRED);
}

function signUp({mail, password, verification, invitation}: Body, call: Call): Answer {
  const {accounts, codes} = call.world;
  // The normalised address is used from here on, so the lookup, the code and the new account agree
  // on its spelling.
  const address = addressOf(mail);
  if (!isAddress(address) || !password) return result(RESULT.BAD_PARAMETER);
  if (isShutOut(address)) return result(RESULT.REGION_REFUSED);
  if (accounts.byMail(address)) return result(RESULT.ACCOUNT_EXISTS);
  // An invitation is optional, but one that is given and unknown stops the sign-up instead of
  // being dropped.
  if (invitation && !knownInvite(invitation, call)) return result(RESULT.WRONG_REFERRAL);
  if (!codes.accept(address, verification)) return result(RESULT.CODE_EXPIRED);
  const account = accounts.add(address, String(password));
  bindInviter(account, invitation, call);
  return signedIn(account, call);
}

/** A code proves the address, and the first visit makes its account. */
function signInByMail({mail, authCode}: Body, call: Call): Answer {
  const {accounts, codes} = call.world;
  const address = addressOf(mail);
  if (isShutOut(address)) return result(RESULT.REGION_REFUSED);
  if (address.startsWith('often@')) return result(RESULT.CODES_TOO_OFTEN);
  if (!codes.accept(address, authCode)) return result(RESULT.CODE_EXPIRED);
  const known = accounts.byMail(address);
  // An account made here starts with an empty password; setPassword can give it one later.
  const account = known ?? accounts.add(address, '');
  // Only for a new account: on a known one this call would wipe the inviter.
  if (!known) bindInviter(account, '', call);
  return signedIn(account, call);
}

/**
 * Keep these in capitals, since knownInvite raises the code before it looks here. The first one is
 * also the answer for callers without an inviter.
 */
const HOUSE_INVITES = ['NIMBRA', 'KORVEX'];

function knownInvite(code: unknown, {world}: Call): boolean {
  return HOUSE_INVITES.includes(String(code).toUpperCase()) || Boolean(world.accounts.byInvite(code));
}

function bindInviter(account: Account, invitation: unknown, call: Call): void {
  // Overwrites whatever was bound before. "nimbra" is stored as "NIMBRA" with activated 1; an
  // empty or unknown code leaves no inviter and sets activated to 2.
  account.inviter = invitation && knownInvite(invitation, call) ? String(invitation).toUpperCase() : '';
  account.activated = account.inviter ? 1 : 2;
}

/** Google, Apple and Telegram prove who someone is; the first visit makes the account. */
function signInThrough(field: 'googleId' | 'appleId' | 'telegramId', body: Body, call: Call): Answer {
  const {accounts} = call.world;
  const proof = String(field === 'telegramId' ? (body.tgAuthResult ?? '') : (body.accessToken ?? ''));
  if (!proof) return result(RESULT.BAD_PARAMETER);
  const person = personBehind(proof);
  if (isShutOut(person.name)) return result(RESULT.REGION_REFUSED);
  // Telegram ids are kept as numbers, because bindMail compares them strictly with a number; the
  // others are kept as text. A Telegram id that is zero or not numeric becomes 1.
  const id = field === 'telegramId' ? Number(person.id) || 1 : String(person.id);
  // The provider's id is tried first, then the mail, so somebody who already has an account under
  // that mail gets it linked instead of a second one.
  let account = accounts.byProvider(field, id) ?? accounts.byMail(person.mail);
  if (!account) {
    account = accounts.add(person.mail, '');
    account.nickname = person.name;
    bindInviter(account, body.invitation, call);
  }
  // Also runs for an account found by mail, so that the next visit finds it by the provider's id.
  Object.assign(account, {[field]: id});
  return signedIn(account, call);
}

/** The sign-in pages of this service hand out a readable proof; any other text counts as an id. */
function personBehind(proof: string): {id: string | number; mail: string; name: string} {
  try {
    // The readable proof is URL-encoded base64 of a JSON object with an id and, optionally, a mail
    // and a name. Text that can't be parsed, or has no id, falls through to the digest below.
    const {id, mail = '', name = ''} = JSON.parse(Buffer.from(decodeURIComponent(proof), 'base64').toString('utf8'));
    if (id) return {id, mail, name};
  } catch {
    // no proof of ours
  }
  // The first eight hex digits make a number below 2^32, so the same text leads to the same id
  // each time.
  return {id: parseInt(doubleDigest(proof).slice(0, 8), 16), mail: '', name: ''};
}

/**
 * Has two outcomes. With a password, the caller's Telegram id moves to the account that owns the
 * address; without one, the address is attached to the caller's own account.
 */
function bindMail(body: Body, call: MemberCall): Answer {
  const {accounts, codes} = call.world;
  const {account} = call;
  const address = addressOf(body.mail);
  const owner = accounts.byMail(address);
  if (numberOf(body.telegram_id) !== account.telegramId) return result(RESULT.BAD_PARAMETER);
  if (body.password !== undefined) {
    // On this path every edition sends the digest.
    if (!/^[\da-f]{32}$/.test(String(body.password))) return result(RESULT.BAD_PARAMETER);
    if (!owner) return result(RESULT.NO_SUCH_ACCOUNT);
    if (!owner.has(String(body.password))) return result(RESULT.WRONG_PASSWORD);
    if (!codes.accept(address, body.authCode)) return result(RESULT.CODE_EXPIRED);
    owner.telegramId = account.telegramId;
    // The caller's account goes away once its Telegram id has moved, so the answer opens a session
    // for the owner instead.
    accounts.remove(account);
    return signedIn(owner, call);
  }
  if (owner) return result(RESULT.ACCOUNT_EXISTS);
  if (!knownInvite(body.invitation, call)) return result(RESULT.WRONG_REFERRAL);
  if (!codes.accept(address, body.authCode)) return result(RESULT.CODE_EXPIRED);
  account.mail = address;
  // An inviter bound earlier stays, even though the invitation had to be a known one.
  if (!account.inviter) bindInviter(account, body.invitation, call);
  return ok({mail: address});
}

export function addAccounts(routes: Routes): void {
  routes.open('v2/auth/visitor', () => ok({registered: 0}));
  for (const path of ['v2/auth/login', 'login', 'v1/auth/login']) routes.open(path, signIn);
  for (const path of ['v2/auth/signin/code', 'signin/code']) routes.open(path, signInWithCode);
  // Only here the code is a number.
  routes.open('v2/auth/signin2/code', (body, call) =>
    typeof body.authCode === 'number' ? signInWithCode(body, call) : result(RESULT.BAD_PARAMETER),
  );
  for (const path of ['v2/auth/signup', 'regist']) routes.open(path, signUp);

  routes.open('v2/auth/login/google', (body, call) => signInThrough('googleId', body, call));
  routes.open('login/google', (body, call) => signInThrough('googleId', body, call));
  for (const path of ['v2/auth/login/apple', 'v2/auth/login/apple/signal', 'login/apple']) {
    routes.open(path, (body, call) => signInThrough('appleId', body, call));
  }
  routes.open('v2/auth/login/telegram', (body, call) => signInThrough('telegramId', body, call));

  routes.open('v2/auth/login/code', signInByMail);

  routes.open('mailCode', ({mail}, {world}) => {
    const address = addressOf(mail);
    return isAddress(address) ? {code: world.codes.send(address)} : result(RESULT.BAD_PARAMETER);
  });
  routes.open('authCode', ({phone}, {world}) =>
    phone ? {code: world.codes.send(String(phone))} : result(RESULT.BAD_PARAMETER),
  );
  routes.member('v2/telegram/code', (_body, {world, account}) => result(world.codes.send(account.codeAddress)));

  routes.open('setPassword', ({mail, password, verification}, {world}) => {
    const account = world.accounts.byMail(mail);
    if (!account) return result(RESULT.NO_SUCH_ACCOUNT);
    if (!password) return result(RESULT.BAD_PARAMETER);
    if (!world.codes.accept(account.mail, verification)) return result(RESULT.CODE_EXPIRED);
    account.password = digestOf(String(password));
    return ok();
  });

  // Nothing is refused here: ACCOUNT_EXISTS says that the address is taken, OK that it is free.
  routes.open('v2/search/account', ({mail}, {world}) =>
    result(world.accounts.byMail(mail) ? RESULT.ACCOUNT_EXISTS : RESULT.OK),
  );
  routes.member('v2/bind/account', bindMail);
  routes.member('v2/edit/account', ({authCode, authCodeNew, mail}, {world, account}) => {
    const address = addressOf(mail);
    // The caller's own present address is found too, so changing to the same address is refused.
    if (world.accounts.byMail(address)) return result(RESULT.ACCOUNT_EXISTS);
    // A slip in the second code must not use up the first.
    const right = world.codes.isRight(account.mail, authCode) && world.codes.accept(address, authCodeNew);
    if (!right) return result(RESULT.CODE_EXPIRED);
    account.mail = address;
    return ok({mail: address});
  });

  // Only shows the secret and its otpauth address; nothing changes until the binding route below
  // has seen a right code.
  routes.member('v1/add/google/authenticator/verify', (_body, {account}) => {
    if (account.secondStep === 'authenticator') return result(RESULT.AUTHENTICATOR_BOUND);
    const playerSecret = account.authenticator;
    return ok({
      data: {playerSecret, uri: `otpauth://totp/Korvane:${account.mail}?secret=${playerSecret}&issuer=Korvane`},
    });
  });
  routes.member('v1/binding/google/authenticator/verify', ({googleCode, verification}, call) => {
    const {account, world} = call;
    // The authenticator goes first because checking it uses nothing up; a slip there leaves the
    // mailed code valid.
    if (!acceptsAuthenticator(account, googleCode, call)) return result(RESULT.CODE_EXPIRED);
    if (!world.codes.accept(account.mail, verification)) return result(RESULT.CODE_EXPIRED);
    account.secondStep = 'authenticator';
    return ok();
  });

  routes.member('v2/as/auth/account/user', (_body, {account, world, token}) => ok(userRecord(account, world, token)));
  routes.post('v2/auth/invitation/code', (_body, {account}) => ok({inviteId: account?.inviter || HOUSE_INVITES[0]}));
  routes.member('v2/agent/bind/newInvite', ({newInvite}, call) => {
    // Callers can't become their own inviter.
    if (!knownInvite(newInvite, call) || call.world.accounts.byInvite(newInvite) === call.account) {
      return result(RESULT.WRONG_REFERRAL);
    }
    bindInviter(call.account, newInvite, call);
    return ok();
  });
  routes.member('v2/as/auth/account/cancel', ({authCode}, {world, account}) => {
    if (!world.codes.accept(account.codeAddress, authCode)) return result(RESULT.CODE_EXPIRED);
    world.accounts.remove(account);
    return ok();
  });
}
