/** @jest-environment node */
import {startTestService, type TestService} from './testService';

const MAIL = 'wallet@korvane.test';
/**
 * An order that passes once a code is added. The network goes in as MATIC, while the log shows it
 * as Polygon, a name that is refused in an order.
 */
const ORDER = {to: `0x${'ab'.repeat(20)}`, network: 'MATIC', money: 34.567};

let service: TestService;
let ask: (path: string, body?: object) => Promise<any>;

// All tests share one service and one account, so their order matters: the balance carries over,
// and the Telegram test takes the mail address away from the account.
beforeAll(async () => {
  service = await startTestService();
  const token = await service.signIn(MAIL);
  ask = async (path, body) => (await service.post(path, body, token)).body;
});
afterAll(() => service.server.close());

/**
 * Lets a minute pass before sending, then reads the newest code, the last of the list, straight
 * from the service's world.
 */
function newCode(address = MAIL): string {
  service.wait(60);
  service.world.codes.send(address);
  return service.world.codes.list(address).at(-1)!;
}

// Each row spoils one field of a good order. The last asks for 1234.568, a thousandth more than
// the wallet's 1234.567; the string '25' is refused although it reads as a number.
test.each([
  [{verification: '1'}, 20010],
  [{network: 'Polygon'}, 30030],
  [{network: 'ARB'}, 30030],
  [{network: 'TRX'}, 30033],
  [{money: 1.9}, 30032],
  [{money: '25'}, 10001],
  [{money: 1234.568}, 1],
])('a withdrawal with %j is refused with %d', async (fields, code) => {
  expect(await ask('v1/t/a/withdraw', {...ORDER, verification: newCode(), ...fields})).toEqual({code});
});

test('a withdrawal uses up its code, lowers the balance and is confirmed as time passes', async () => {
  const body = {...ORDER, verification: newCode()};
  const newest = async () => (await ask('v1/t/a/tokenCallLog', {pageNum: 0, action: 'Withdraw'})).data[0];
  // The array awaits its calls in turn, so the second one meets a code that is already used up.
  expect([await ask('v1/t/a/withdraw', body), await ask('v1/t/a/withdraw', body)]).toEqual([{code: 0}, {code: 20010}]);
  // 1234.567 less 34.567 is 1200: the fee isn't taken on top of the amount.
  expect((await ask('v1/wallet')).walletBalance).toBe(1200);
  expect(await newest()).toMatchObject({amount: 34.567, fee: 0.2, type: 'Polygon', txhash: '', status: 'Pending'});
  service.wait(330);
  expect(await newest()).toMatchObject({confirms: 50, txhash: expect.stringMatching(/^0x\w{64}$/), status: 'Success'});
});

test('an account without a mail address proves itself by its Telegram code', async () => {
  // This changes the live account, whose codes now go to telegram:5, so the new code must be sent
  // there.
  const account = Object.assign(service.world.accounts.byMail(MAIL)!, {mail: '', telegramId: 5});
  const code = newCode(account.codeAddress);
  // The refusal leaves the code unused, as the next request succeeds with it in the other field.
  expect(await ask('v1/t/a/withdraw', {...ORDER, verification: code})).toEqual({code: 20010});
  expect(await ask('v1/t/a/withdraw', {...ORDER, telegramCode: code})).toEqual({code: 0});
});

test('the spot equity is the free USDT and the coins held', async () => {
  const {balance, usdt} = await ask('v1/assets', {exchange: 'binance'});
  const {Positions} = await ask('v1/getPositions', {showAll: true, future: false});
  // The sum starts from the free USDT. One decimal of precision leaves room for the rounding of
  // the parts.
  expect(Positions.reduce((sum: number, {amount}: {amount: number}) => sum + amount, usdt)).toBeCloseTo(balance, 1);
});
