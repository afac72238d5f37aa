/** @jest-environment node */
import {doubleDigest} from './world/digests';
import {DEMO, startTestService, type TestService} from './testService';

/**
 * Replaced before each test, so a moved clock, a fault or a removed account never reaches the next
 * test. Helpers read this variable when they are called and so meet the current service.
 */
let service: TestService;

beforeEach(async () => {
  service = await startTestService();
});
afterEach(() => service.server.close());

/**
 * Gives undefined where the address has no code yet. The world is read anew at each call, because
 * a reset puts another one in its place.
 */
const newestCode = (mail: string) => service.world.codes.list(mail).at(-1);

test('only a bad token is answered 401, and the answer carries the headers that a browser asks for', async () => {
  const visitor = await service.post('v2/as/auth/account/symbols', {exchange: 'binance'});
  expect(visitor.status).toBe(200);
  expect(visitor.body.data.binance.length).toBeGreaterThan(400);
  // No token at all is no bad token: a visitor gets an answer here, and 401 is kept for a token
  // that was sent and fits no session.
  expect((await service.post('v1/mails', {pageNum: 0})).status).toBe(200);

  const token = await service.signIn();
  expect((await service.post('v1/mails', {pageNum: 0}, token)).body.code).toBe(0);
  // 31 days in seconds, enough for the session to lapse.
  service.wait(31 * 86400);
  const expired = await service.post('v1/mails', {pageNum: 0}, token);
  expect(expired.status).toBe(401);
  // Without this header a browser hides the answer from the page, and the app could not tell a 401
  // from a broken connection.
  expect(expired.headers['access-control-allow-origin']).toBe('http://localhost:8081');
  // An expired token must not bar the way to a new one.
  expect((await service.post('v2/auth/login', DEMO, token)).body.code).toBe(0);
});

test('passwords are accepted as typed and digested', async () => {
  // The wrong password belongs to the list, as the first two codes alone would also fit a service
  // that accepts anything. Promise.all keeps the order of the passwords.
  const answers = await Promise.all(
    [DEMO.password, doubleDigest(DEMO.password), 'Wrong1234!'].map((password) =>
      service.post('v2/auth/login', {mail: DEMO.mail, password}),
    ),
  );
  expect(answers.map(({body}) => body.code)).toEqual([0, 0, 20008]);
});

// The password alone is answered with a code that names the second step. After 21014 the test has
// to ask for the mail itself; after 20309 a code is already in the mailbox. The second path is
// sent its code as a number, so '000000' goes out as 0.
test.each([
  ['twostep@korvane.test', 21014, 'v2/auth/signin/code'],
  ['sentcode@korvane.test', 20309, 'v2/auth/signin2/code'],
])('%s signs in with a second step', async (mail, code, path) => {
  expect((await service.post('v2/auth/login', {mail, password: DEMO.password})).body.code).toBe(code);
  if (code === 21014) await service.post('mailCode', {mail});
  const signIn = async (authCode: string) =>
    (await service.post(path, {mail, password: DEMO.password, authCode: code === 20309 ? Number(authCode) : authCode}))
      .body;
  expect((await signIn('000000')).code).toBe(20010);
  expect(await signIn(newestCode(mail)!)).toMatchObject({code: 0, mail});
});

test('someone registers with the code from the mailbox, once', async () => {
  const mail = 'ada@example.test';
  // The verification is left out, since each attempt below adds its own.
  const form = {
    mail,
    password: 'Secret123!',
    invitation: '',
    device: 'd',
    ver: '1',
    system: 's',
    channel: 'dev',
    push: null,
  };
  await service.post('mailCode', {mail});
  const verification = newestCode(mail);
  // A wrong code must not use up the right one: the next attempt still succeeds with it.
  expect((await service.post('v2/auth/signup', {...form, verification: '111'})).body.code).toBe(20010);
  expect((await service.post('v2/auth/signup', {...form, verification})).body).toMatchObject({
    code: 0,
    mail,
    activated: 2,
    api: '',
  });
  expect((await service.post('v2/auth/signup', {...form, verification})).body.code).toBe(20001);
  // Asked one after the other, because the place in the row counts: five requests pass and the
  // sixth is refused.
  const asked = [];
  for (let count = 0; count < 6; count++)
    asked.push((await service.post('mailCode', {mail: 'bob@example.test'})).body.code);
  expect(asked).toEqual([0, 0, 0, 0, 0, 20014]);
});

test('a sign-in by code makes an account, whose id no other has, also after one was removed', async () => {
  const {accounts} = service.world;
  // With one account gone, an id taken from the number of accounts could fall on one still in use.
  // The last line therefore expects exactly one holder of the new id.
  accounts.remove(accounts.byMail('new@korvane.test')!);
  const mail = 'eve@example.test';
  await service.post('mailCode', {mail});
  const {body} = await service.post('v2/auth/login/code', {mail, authCode: newestCode(mail)});
  expect(body).toMatchObject({code: 0, mail, activated: 2});
  expect(accounts.all.filter(({id}) => id === body.id)).toHaveLength(1);
});

test('a fault changes the answer of its path as often as asked, and leaves others alone', async () => {
  const path = 'v2/nas/auth/common/cfg';
  // The fault is spread last, so a path of its own replaces the common one.
  const disturb = (fault: object) => service.ask('POST', 'sandbox/faults', {path, ...fault});
  await disturb({status: 500, times: 1});
  expect((await service.post(path)).status).toBe(500);
  expect((await service.post(path)).body.code).toBe(0);

  // A path is understood with "/api/" in front too. The body is cut off within its JSON and must
  // arrive untouched, which is why the raw text is compared.
  await disturb({path: `/api/${path}`, body: '{"code": 0, "exch'});
  expect((await service.post(path)).text).toBe('{"code": 0, "exch');
  await disturb({code: 20101});
  expect((await service.post(path)).body).toEqual({code: 20101});
  expect((await service.post('v2/auth/visitor')).body.code).toBe(0);

  await disturb({path: 'v2/auth/visitor', silent: true});
  // Both outcomes are handled, so a request still open when the service closes can't fail the run
  // with an unhandled rejection. Silence counts as shown when 100 milliseconds pass first.
  const silent = service.post('v2/auth/visitor').then(
    () => 'answered',
    () => 'ended',
  );
  expect(await Promise.race([silent, new Promise((resolve) => setTimeout(() => resolve('silence'), 100))])).toBe(
    'silence',
  );

  await service.ask('DELETE', 'sandbox/faults');
  expect((await service.post(path)).body.code).toBe(0);
});

test('a reset brings the first world back, with the same prices, and with the sessions if they are to be kept', async () => {
  const prices = async () =>
    (await service.post('v2/nas/auth/market/prices', {exchange: 'binance', future: true})).body.data;
  const first = await prices();
  service.wait(5);
  expect(await prices()).not.toEqual(first);
  const token = await service.signIn();
  const status = async () => (await service.post('v1/mails', {}, token)).status;
  // Even the session expired here is valid again after a reset that keeps sessions; the plain
  // reset further down drops it.
  await service.ask('POST', 'sandbox/expire', {mail: DEMO.mail});
  expect(await status()).toBe(401);
  await service.ask('POST', 'sandbox/reset', {keepSessions: true});
  expect(await status()).toBe(200);
  await service.ask('POST', 'sandbox/reset');
  expect(await prices()).toEqual(first);
  expect(await status()).toBe(401);
});

test('tests read back what the app sent', async () => {
  await service.post('v1/getNewFeedback', {device: 'phone'});
  const {body} = await service.ask('GET', 'sandbox/requests?path=v1/getNewFeedback');
  // An array must match in length too, so the question to "/sandbox/" itself is not on record.
  expect(body).toMatchObject([{path: 'v1/getNewFeedback', body: {device: 'phone'}, authorized: false}]);
});

const SIGN_IN_PAGE = '/sandbox/signin/google?origin=http://localhost:8081';

test.each([
  ['its own page', '/sandbox/requests', {origin: 'http://localhost:4010'}, 200],
  ['another web page', '/sandbox/requests', {origin: 'https://elsewhere.test'}, 403],
  ['another web page that spells the path differently', '/%73andbox/requests', {origin: 'https://elsewhere.test'}, 403],
  ['a framed page without an origin', '/sandbox/codes', {origin: 'null'}, 403],
  ['a foreign name for this computer', '/sandbox/requests', {host: 'elsewhere.test:4010'}, 403],
  ['another computer', '/sandbox/requests', {from: '192.168.1.9'}, 403],
  ['the emulator, for a sign-in page', SIGN_IN_PAGE, {host: '10.0.2.2:4010'}, 200],
  ['a phone, for a sign-in page', SIGN_IN_PAGE, {host: '192.168.1.2:4010', from: '192.168.1.9'}, 200],
])('asked by %s, %s answers', async (_who, url, caller: Record<string, string>, status) => {
  // The key "from" becomes the address of the caller, and what is left are headers that may
  // replace the default host. Rows without it count as this computer.
  const {from: remoteAddress, ...headers} = caller;
  const reply = await service.server.inject({url, remoteAddress, headers: {host: 'localhost:4010', ...headers}});
  expect(reply.statusCode).toBe(status);
});
