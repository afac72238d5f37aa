/*
 * Drives the request layer through a fake HTTP object and checks what goes out and how each
 * promise ends. A test sends, takes the request from `FakeHttp.sent` or `FakeHttp.last`, answers
 * it by hand, and then awaits the promise or asks `stateOf` whether it is pending, resolved or
 * rejected. Staying pending is a result in its own right here: cancelled requests and those of an
 * earlier account must neither resolve nor reject. The session token, the list of open requests
 * and the model's address are shared state, so they are set anew before each test. Time is faked
 * as well, and delays pass when a test advances them.
 */
import {changeAccount, forThisAccount, setAccountTimeout} from '../core/accountGuard';
import {ExStorage} from '../core/ExStorage';
import {fillRegistry} from '../core/registry';
import type {Registry} from '../core/registry';
import * as otherTabs from '../platform/otherTabs';
import {AESTool} from './AESTool';
import {firstAnswer} from './firstAnswer';
import {failureText, gotNoAnswer} from './NetFailure';
import {NetManager} from './NetManager';
import {post, postNewest} from './post';
import {ReqAction} from './ReqAction';
import {FakeHttp, stateOf} from './testing/fakeHttp';

// The returned text carries both the file name and the data, so a download test can check the two
// through the one resolved value.
jest.mock('../platform/files', () => ({writeDocument: async (name: string, data: string) => `${name} holds ${data}`}));

const signOut = jest.fn();
const model = {
  apiUrl: '',
  debugSetCfg: undefined as {httpUrl: string; isConfig: number} | undefined,
  // `HTTPURL` calls this with the address it has chosen, so the model has to keep it as the real
  // one would.
  setApiUrl(url: string) {
    this.apiUrl = url;
  },
};

beforeEach(() => {
  // Must come before anything is sent: time-outs and the delayed sign-out have to be set on the
  // fake clock.
  jest.useFakeTimers();
  FakeHttp.install();
  signOut.mockClear();
  model.apiUrl = 'https://service.test/';
  model.debugSetCfg = undefined;
  fillRegistry({
    NIM_APPMODEL: model,
    NIM_CFG: {pro: {httpUrl: 'https://production.test/'}},
    NIM_COMMONMANAGER: {exitLoginSceen: signOut},
    // Returns the key itself, so expected texts below are keys such as `common_net_error`.
    LANAGER_STR: (key: string) => key,
    Toast: {show: jest.fn()},
  } as unknown as Partial<Registry>);
  NetManager.ReqActionListCallFun = {};
  // An empty token leaves the stored one of an earlier test in place. It still counts as signed
  // out, because `setCookie` also notes the stored form, and the getter deciphers again only when
  // that form differs.
  NetManager.setCookie('');
});

afterEach(() => jest.useRealTimers());

test('sends JSON text with the session token, and without one as a visitor', () => {
  void post('v1/assets', {body: {exchange: 'ok'}});
  expect(FakeHttp.last).toMatchObject({
    url: 'https://service.test/v1/assets',
    method: 'POST',
    body: '{"exchange":"ok"}',
    timeout: 15000,
  });
  expect(FakeHttp.last.headers).toEqual({'Content-Type': 'application/json'});

  NetManager.setCookie('token');
  void post('v1/assets', {body: '{"as":"it is"}'});
  expect(FakeHttp.last.body).toBe('{"as":"it is"}');
  expect(FakeHttp.last.headers.Authorization).toBe('Bearer token');
});

test('keeps the token from a server that is being tried out', () => {
  NetManager.setCookie('token');
  void NetManager.httpService('login', '{}', 'https://service.test.evil/');
  expect(FakeHttp.last.url).toBe('https://service.test.evil/login');
  expect(FakeHttp.last.headers).not.toHaveProperty('Authorization');
  void NetManager.httpService('login', '{}', 'https://service.test/v2/');
  expect(FakeHttp.last.headers).toHaveProperty('Authorization');
});

test('stores the token enciphered, and counts an unreadable one as signed out', () => {
  // The check mark lies outside Latin-1, so the round trip also covers characters of several
  // bytes.
  NetManager.setCookie('token ✓');
  const stored = ExStorage.instance.getSSDValue('session');
  expect(stored).not.toContain('token');
  expect(AESTool.decrypt(stored)).toBe('token ✓');
  expect(AESTool.decrypt(stored.slice(4))).toBe('');
  expect(AESTool.decrypt('not Base64 at all')).toBe('');
  // Clears the memory only, which is why the stored text is still the same afterwards.
  NetManager.setCookie('');
  expect(ExStorage.instance.getSSDValue('session')).toBe(stored);
});

test.each([
  [undefined, 'https://production.test/'],
  [{httpUrl: '', isConfig: 0}, 'https://production.test/'],
  [{httpUrl: 'https://debug.test/', isConfig: 1}, 'https://production.test/'],
  [{httpUrl: 'https://debug.test/', isConfig: 0}, 'https://debug.test/'],
])('with the debug setting %j the base address is %s', (setting, address) => {
  // With an address in the model the getter returns it at once and never looks at the debug
  // setting.
  model.apiUrl = '';
  model.debugSetCfg = setting;
  expect(NetManager.HTTPURL).toBe(address);
  expect(model.apiUrl).toBe(address);
});

// The last column says whether the failure counts as unanswered, which polls pass over. An
// unreadable reply is still an answer: `null` and `7` parse as JSON but are no objects, and a code
// of `{}` is neither a number nor numeric text.
test.each<[string, (request: FakeHttp) => void, boolean]>([
  ['an error status', (request) => request.reply('', 500), false],
  ['a reply that is not JSON', (request) => request.reply('<html>'), false],
  ['an empty reply', (request) => request.reply('null'), false],
  ['a bare number', (request) => request.reply('7'), false],
  ['a code that is no number', (request) => request.reply({code: {}}), false],
  ['a lost connection', (request) => request.loseConnection(), true],
  ['a time-out', (request) => request.timeOut(), true],
])('%s rejects with the text for the user', async (_name, answer, isSilent) => {
  const failure = NetManager.httpService('v1/fund', '{}').catch((error: unknown) => error);
  answer(FakeHttp.last);
  const error = await failure;
  expect(failureText(error)).toBe('common_net_error');
  expect(gotNoAnswer(error)).toBe(isSilent);
  // The last request under a key takes the key with it, so no empty list stays behind.
  expect(NetManager.getRequestByReqAction('v1/fund')).toBeUndefined();
});

test('a code sent as a text arrives as a number', async () => {
  FakeHttp.answer = () => ({code: '0', energy: 5});
  expect(await post('v1/energy', {})).toEqual({code: 0, energy: 5});
});

test('every request gets its own answer, even one given at once', async () => {
  const first = NetManager.httpService('v1/fund', '1');
  const second = NetManager.httpService('v1/fund', '2');
  // Answered in reverse order under one path: each request removes just itself from the list, so
  // the second reply can't settle the first promise.
  FakeHttp.sent[1].reply({code: 2});
  FakeHttp.sent[0].reply({code: 1});
  expect([(await first).code, (await second).code]).toEqual([1, 2]);

  // The reply now comes while the request is being started. That works because listeners and list
  // entry are in place before the start; a request not yet listed would be taken for a cancelled
  // one and stay pending.
  FakeHttp.answer = () => ({code: 3});
  expect((await NetManager.httpService('v1/fund', '3')).code).toBe(3);
});

test('cancelled requests end and stay unsettled', async () => {
  const cancelled = [NetManager.httpService('v1/fund', '1'), NetManager.httpService('v1/fund', '2')];
  const other = NetManager.httpService('v1/energy', '{}');
  NetManager.removeReqActions(['v1/fund', 'v1/unknown'], true);
  for (const request of FakeHttp.sent) request.reply({code: 0});
  expect(FakeHttp.sent.map((request) => request.isAborted)).toEqual([true, true, false]);
  expect(await Promise.all(cancelled.map(stateOf))).toEqual(['pending', 'pending']);
  expect(await stateOf(other)).toBe('resolved');

  const forgotten = NetManager.httpService('v1/fund', '{}');
  // Without the second argument the request runs on and its reply does arrive, but it is no longer
  // listed, so the reply is dropped.
  NetManager.removeReqAction('v1/fund');
  FakeHttp.last.reply({code: 0});
  expect(FakeHttp.last.isAborted).toBe(false);
  expect(await stateOf(forgotten)).toBe('pending');
});

test.each([
  ['the session in force', 'old', 'old', 1],
  ['no session', '', '', 1],
  ['a session signed out since', 'old', '', 1],
  ['an earlier session', 'old', 'new', 0],
  ['a visitor who has signed in since', '', 'new', 0],
])('a 401 for %s', async (_name, sentWith, now, signOuts) => {
  NetManager.setCookie(sentWith);
  const refused = NetManager.httpService('v1/fund', '{}');
  // The 401 comes while the sending session is still in force, so the sign-out is scheduled in
  // every row. The session is compared again when the delay of 1000 ms ends, and that second look
  // tells the rows apart: "old" against "new" is let go, while an empty current token still signs
  // out.
  FakeHttp.last.reply('', 401);
  NetManager.setCookie(now);
  jest.advanceTimersByTime(999);
  expect(signOut).not.toHaveBeenCalled();
  jest.advanceTimersByTime(1);
  expect(signOut).toHaveBeenCalledTimes(signOuts);
  expect(await stateOf(refused)).toBe('pending');
});

test('a 401 of a server that is being tried out is a failure, and signs nobody out', async () => {
  const probe = NetManager.httpService('login', '{}', 'https://other.test/');
  // For a foreign origin a 401 is handled like any other error status, so the promise rejects
  // instead of staying pending.
  FakeHttp.last.reply('', 401);
  jest.advanceTimersByTime(1000);
  expect([await stateOf(probe), signOut.mock.calls]).toEqual(['rejected', []]);
});

test.each([
  ['a plain GET', 15000, () => NetManager.httpGet('https://files.test/list.json')],
  ['an upload', 60000, () => NetManager.uploadImage('v1/upload', 'file:///a.jpg')],
  ['a download', 60000, () => NetManager.downloadImageWithPost({urlPath: 'https://service.test/a', params: '{}'})],
])('%s without an answer fails after %i ms', async (_name, limit, send) => {
  // The caught rejection becomes a value, so `failure` stays pending up to the limit and then
  // resolves with the error.
  const failure = send().catch((error: unknown) => error);
  await jest.advanceTimersByTimeAsync(limit - 1);
  expect(await stateOf(failure)).toBe('pending');
  jest.advanceTimersByTime(1);
  expect([failureText(await failure), gotNoAnswer(await failure)]).toEqual(['common_net_error', true]);
});

test('a 401 that signs nobody out is a failure: of a plain GET, or of a session renewed since', async () => {
  NetManager.setCookie('old');
  const refused = [NetManager.httpGet('https://files.test/list.json'), post('v1/fund', {})];
  // The session changes before the 401 arrives, unlike in the table above. The first comparison
  // already fails, nothing is scheduled, and the caller gets a rejection.
  NetManager.setCookie('new');
  FakeHttp.sent.forEach((request) => request.reply('', 401));
  expect(await Promise.all(refused.map(stateOf))).toEqual(['rejected', 'rejected']);
  jest.advanceTimersByTime(1000);
  expect(signOut).not.toHaveBeenCalled();
});

test("a 401 for a visitor's symbols is a failure: a sign-out would ask for them again, without end", async () => {
  NetManager.setCookie('');
  const refused = post('v2/as/auth/account/symbols', {});
  FakeHttp.last.reply('', 401);
  jest.advanceTimersByTime(1000);
  expect([await stateOf(refused), signOut.mock.calls]).toEqual(['rejected', []]);
});

describe('after a change of account', () => {
  const senders: [string, () => Promise<unknown>][] = [
    ['post', () => post('v1/fund', {})],
    ['postNewest', () => postNewest('v1/fund', {})],
    ['firstAnswer', () => firstAnswer('v1/fund', {})],
    ['an upload', () => NetManager.uploadImage('v1/upload', 'file:///a.jpg')],
    ['a download', () => NetManager.downloadImageWithPost({urlPath: 'https://service.test/v2/shared', params: '{}'})],
  ];

  test.each(senders)('%s has no outcome, and the next account gets its own', async (_name, send) => {
    const sent = async () => {
      const answer = send();
      // Lets pending promise steps run, so that the request is out before `FakeHttp.last` is read.
      await stateOf(answer);
      // The promise is wrapped in an object because an async function that returned it bare would
      // wait for it to settle.
      return {answer, http: FakeHttp.last};
    };
    const answered = await sent();
    changeAccount();
    // A change of account drops the outcome but doesn't end the request, since a write should
    // still be carried out.
    expect(answered.http.isAborted).toBe(false);
    const lost = await sent();
    changeAccount();
    const next = await sent();
    // Gives the fake the bytes and content type of a picture, so that the late answer would be a
    // success for the download too.
    Object.assign(answered.http, {response: new ArrayBuffer(1), getResponseHeader: () => 'image/jpeg'});
    answered.http.reply({code: 0});
    lost.http.loseConnection();
    expect(await stateOf(Promise.race([answered.answer, lost.answer, next.answer]))).toBe('pending');
    next.http.loseConnection();
    await expect(next.answer).rejects.toThrow('common_net_error');
    expect(await stateOf(Promise.race([answered.answer, lost.answer]))).toBe('pending');
  });

  test('public data and the answer to a session being tried still arrive', async () => {
    // The notice arrives because its path is public, the other because it was sent under a tried
    // session, "saved", which belongs to the next account.
    const answers = [post(ReqAction.Notice, {}), NetManager.open('user', '{}', undefined, 'saved').answer];
    changeAccount();
    FakeHttp.sent.forEach((request) => request.reply({code: 0}));
    expect(await stateOf(Promise.all(answers))).toBe('resolved');
  });

  test('what still waited for the other tabs goes out for the person who began it', async () => {
    // With other tabs open, a request first waits to learn whether the same person is still signed
    // in. The token was taken at the call, and after a change of account it isn't read again, so
    // "ann" goes out although "bob" is current.
    jest.replaceProperty(otherTabs, 'hasOtherTabs', true);
    NetManager.setCookie('ann');
    const stop = post('v1/stop', {});
    NetManager.setCookie('bob');
    changeAccount();
    expect(await stateOf(stop)).toBe('pending');
    expect(FakeHttp.last.headers.Authorization).toBe('Bearer ann');
    jest.restoreAllMocks();
  });

  test('a 401 from before it signs nobody out, though the same session is back', () => {
    NetManager.setCookie('a');
    void post('v1/fund', {});
    void post('v1/wallet', {});
    // This refusal has already scheduled a sign-out, which the change of account must drop. The
    // next one arrives after the change. Comparing tokens wouldn't help in either case, as "a" is
    // still current.
    FakeHttp.sent[0].reply('', 401);
    changeAccount();
    FakeHttp.sent[1].reply('', 401);
    jest.advanceTimersByTime(1000);
    expect(signOut).not.toHaveBeenCalled();
  });

  test('a chain that waited on a dialog or a timer goes no further', async () => {
    const work = jest.fn();
    void forThisAccount(Promise.resolve('confirm')).then(work);
    setAccountTimeout(work, 10);
    changeAccount();
    // Set after the change, so it must still fire; it also proves that the 10 ms have passed for
    // the dropped timer.
    setAccountTimeout(() => work('next'), 10);
    await jest.advanceTimersByTimeAsync(10);
    expect(work.mock.calls).toEqual([['next']]);
  });
});

describe('a picture that the service draws', () => {
  const download = () =>
    NetManager.downloadImageWithPost({urlPath: 'https://service.test/v2/robot/shared', params: '{}'});
  const answer = (type: string) => {
    Object.assign(FakeHttp.last, {response: new TextEncoder().encode('abc'), getResponseHeader: () => type});
    FakeHttp.last.reply('');
  };

  test('is written to a file; any other answer fails with its text', async () => {
    const picture = download();
    answer('image/jpeg');
    // "YWJj" is the Base64 form of the three bytes of "abc".
    expect(await picture).toMatch(/^image_\d+\.jpg holds YWJj$/);
    const refused = download();
    answer('application/json');
    await expect(refused).rejects.toThrow('abc');
  });

  test('is cancelled by its relative path', async () => {
    const picture = download();
    NetManager.removeReqAction('v2/robot/shared');
    answer('image/jpeg');
    expect(await stateOf(picture)).toBe('pending');
  });
});

describe('when only the newest answer counts', () => {
  test('older requests end and settle with the newer outcome', async () => {
    const older = [postNewest('v1/fund', {body: 1}), postNewest('v1/fund', {body: 2})];
    const newest = postNewest('v1/fund', {body: 3});
    // Sent with plain `post`, it shares the path but takes no part: it isn't ended by the others
    // and doesn't receive their answer.
    const bystander = post('v1/fund', {body: 4});
    expect(FakeHttp.sent.map((request) => request.isAborted)).toEqual([true, true, false, false]);
    FakeHttp.sent[2].reply({code: 0, data: 'newest'});
    for (const promise of [...older, newest]) expect((await promise).data).toBe('newest');
    expect(await stateOf(bystander)).toBe('pending');

    const failing = [postNewest('v1/fund', {body: 1}), postNewest('v1/fund', {body: 2})];
    FakeHttp.last.timeOut();
    expect(await Promise.all(failing.map(stateOf))).toEqual(['rejected', 'rejected']);
  });

  test('a cancelled request is not revived by the next one, and owners do not meet', async () => {
    const closed = postNewest('v1/fund', {body: 1});
    // Cancelling must also cut the tie to later requests, or `closed` would settle with the answer
    // to body 2.
    NetManager.removeReqAction('v1/fund', true);
    const page = {};
    const answers = [postNewest('v1/fund', {body: 2}), postNewest('v1/fund', {body: 3}, page)];
    // Index 0 is the cancelled request, so the two live ones are 1 and 2. Neither has ended the
    // other, because the second was sent for `page`.
    FakeHttp.sent[1].reply({code: 0});
    FakeHttp.sent[2].reply({code: 0});
    expect(await Promise.all([closed, ...answers].map(stateOf))).toEqual(['pending', 'resolved', 'resolved']);
  });
});
