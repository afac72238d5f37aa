/** @jest-environment node */
import {startTestService, type TestService} from './testService';

let service: TestService;

// Each test gets a service of its own, because settling rewards and changing members alter its
// world.
beforeEach(async () => {
  service = await startTestService();
});
afterEach(() => service.server.close());

/**
 * Signs in once and gives back a function that posts with that token, so a test can speak for
 * several people side by side.
 */
async function as(name: string) {
  const token = await service.signIn(`${name}@korvane.test`);
  return async (path: string, body: object = {}) => (await service.post(path, body, token)).body;
}
const idOf = (name: string) => service.world.accounts.byMail(`${name}@korvane.test`)!.id;

test('the records, the list and the analysis tell of the same rewards, which reach the wallet once', async () => {
  const ask = await as('agent');
  const {data: rows, money, moneyed} = await ask('v1/topProfit', {pageNum: 0, sort: 'total_money desc'});
  const pages = [0, 1, 2].map((pageNum) => ask('v1/topDetail', {pageNum, playerId: rows[0].id, type: 3}));
  const records = (await Promise.all(pages)).flatMap(({data}) => data);
  expect(records).toHaveLength(45);
  // A record's share is its money times its commission. Their sum may differ from the row's total
  // by less than 0.0005.
  expect(records.reduce((sum, each) => sum + each.money * each.commission, 0)).toBeCloseTo(rows[0].total_money, 3);
  expect((await ask('v1/profitAnalysis')).data.accumulative.at(-1).money).toBeCloseTo(money + moneyed, 3);

  await ask('v1/settleTopProfit');
  // The second settlement finds nothing open. The wallet must hold `money` once, and that sum must
  // have moved from `money` to `moneyed`.
  await ask('v1/settleTopProfit');
  expect(money).toBeGreaterThan(0);
  expect((await ask('v1/wallet')).walletBalance).toBe(money);
  expect(await ask('v1/topProfit')).toMatchObject({money: 0, moneyed: expect.closeTo(money + moneyed, 3)});
});

// The rows give agent, member, call, change and whether it is taken. A commission of 30 passes
// where 31 and 0.3 don't, and the right to set rates doesn't bring the right to upgrade, nor the
// other way round.
test.each([
  ['rates', 'rates-member', 'setCommision', {commision: 30}, true],
  ['rates', 'rates-member', 'setCommision', {commision: 31}, false],
  ['rates', 'rates-member', 'setCommision', {commision: 0.3}, false],
  ['rates', 'member1', 'setCommision', {commision: 5}, false],
  ['rates', 'rates-member', 'upgradeStatus', {upgradeStatus: 1}, false],
  ['upgrades', 'upgrades-member', 'upgradeStatus', {upgradeStatus: 1}, true],
  ['upgrades', 'upgrades-member', 'setCommision', {commision: 5}, false],
  ['norights', 'member1', 'playerInfo', {}, false],
])('%s on %s, %s %j: %s', async (agent, member, path, body, isTaken) => {
  const {code} = await (await as(agent))(`v2/agent/${path}`, {playerId: idOf(member), ...body});
  expect(code === 0).toBe(isTaken);
});

test('east of UTC a day of profit carries its own date', async () => {
  // The offset counts minutes as `getTimezoneOffset` does, so -480 is UTC+8. The day is named by
  // midnight UTC of its date, 5 January; local midnight would be 16:00 UTC on the 4th.
  const {data} = await (await as('demo'))('v1/profit', {timeOffset: -480, from_time: 0});
  expect(data[0].time).toBe(Date.UTC(2026, 0, 5) / 1000);
});

test('a day of profit has the same figures in each span that reaches it', async () => {
  const ask = await as('trader');
  const all = (await ask('v1/profit', {timeOffset: 0, from_time: 0})).data;
  // Days come newest first, and this span begins at noon of the eighth. That day must still be
  // counted whole, so rows 0 to 7 equal those of the full span.
  const some = (await ask('v1/profit', {timeOffset: 0, from_time: all[7].time + 43200})).data;
  expect(some).toEqual(all.slice(0, 8));
});
