/** @jest-environment node */
import {startTestService, type TestService} from './testService';

/**
 * Started anew for each test, because they change bots, links and views that the next one counts
 * on.
 */
let service: TestService;
beforeEach(async () => {
  service = await startTestService();
});
afterEach(() => service.server.close());

const LEADER = 'leader@korvane.test';
/**
 * Signs in once and returns a function that posts with that token and gives the body alone, so
 * several users can act in turn within a test.
 */
const asUser = async (mail: string) => {
  const token = await service.signIn(mail);
  return async (path: string, body: object) => (await service.post(path, body, token)).body;
};
/**
 * Takes what stands between the first "=" and the next, so it relies on the ids being the first
 * parameter: "x=12,13" gives [12, 13].
 */
const idsOf = (URL: string) => URL.split('=')[1]!.split(',').map(Number);

test('a link keeps its kind and its settings, and others use up its views', async () => {
  const leader = await asUser(LEADER);
  const robotIDs = (await leader('v2/t/a/robot/list', {exchange: 'binance'})).data.slice(0, 2).map(({id}: any) => id);
  const first = await leader('v1/follow/link/qrcode', {robotIDs, see_count: 10, display: 1, type: 1});
  // Lowers the views of the saved link from 10 to 1. The next question still sends 10 but must get
  // the same address and the saved 1.
  await leader('v1/follow/link', {robotIDs, see_count: 1, display: 1, type: 1, id: 0, commission_rate: 0});
  expect(await leader('v1/follow/link/qrcode', {robotIDs, see_count: 10, type: 1})).toMatchObject({
    URL: first.URL,
    see_count: 1,
  });
  // These are the ids out of the link, not those of the bots.
  const scan = {ids: idsOf(first.URL), duration: 30, kind: 0};
  const other = await asUser('idle@korvane.test');
  // The only view is used up here, so the second scan comes back empty. An empty object in the
  // pattern fits any row, but the number of rows must be two.
  expect(await other('v1/follow', scan)).toMatchObject({share_kind: 1, data: [{seeCount: 0}, {}]});
  expect((await other('v1/follow', scan)).data).toEqual([]);
  // The owner, asking with kind 1, still gets both bots after the views are gone.
  expect((await leader('v1/follow', {...scan, kind: 1})).data).toHaveLength(2);
});

test('a link names all that each bot may hold, also where its record names a single order', async () => {
  const leader = await asUser(LEADER);
  // The 14 ids from 15 to 28.
  const ids = Array.from({length: 14}, (_, place) => 15 + place);
  const {data} = await leader('v1/follow', {ids, duration: 30, kind: 1});
  // The ids are sent in the order of the data, and limitOf relies on that: it finds the place of a
  // kind in one list and reads the limit at the same place in the other.
  const link = await leader('v1/follow/link/qrcode', {robotIDs: data.map(({id}: any) => id), see_count: 9, type: 1});
  const limitOf = (kind: number) =>
    link.data[data.findIndex(({strategyKind}: any) => strategyKind === kind)].usdt_limit;
  expect([6, 107, 219].map(limitOf)).toEqual([720, 3090, 150]);
  const trend = data.find(({strategyKind}: any) => strategyKind === 201);
  // Five times the amount of an order, to within 0.05.
  expect(limitOf(201)).toBeCloseTo(5 * trend.strategy.usdt, 1);
});

test('bots are listed and delisted by their owner alone', async () => {
  const leader = await asUser(LEADER);
  const other = await asUser('idle@korvane.test');
  const [bot] = (await leader('v2/t/a/robot/list', {exchange: 'binance'})).data;
  // Asked twice, before and after the delisting, so that only the market flag can make the
  // difference.
  const question = {robotIDs: [bot.id], see_count: 100};
  const {URL, data} = await leader('v1/follow/link/qrcode', question);
  expect(data[0].show_market).toBe(1);
  // Both refusals have to leave the bot as it is; the owner's own call is the one that succeeds.
  expect((await other('v1/follow/unPublish', {ids: idsOf(URL)})).code).toBe(540002);
  expect((await other('v1/follow/publish', {robotIDs: [bot.id], market_kind: 0})).code).toBe(540002);
  expect((await leader('v1/follow/unPublish', {ids: idsOf(URL)})).code).toBe(0);
  expect((await leader('v1/follow/link/qrcode', question)).data[0].show_market).toBe(0);
});

test('earnings come from real followers, in pages and through every filter', async () => {
  const leader = await asUser(LEADER);
  const ask = async (query: object = {}) =>
    (
      await leader('v1/follow/profit', {
        duration: 90,
        pageNum: 0,
        quantity: 10,
        runKind: 0,
        strategyKinds: [],
        ...query,
      })
    ).data;
  const all = await ask();
  // 14 rows in all: a full page of ten and a second with the other four.
  expect([all.list.length, (await ask({pageNum: 1})).list.length]).toEqual([10, 4]);
  expect(all.list[0]).toMatchObject({countFollow: 2, detailList: [{commission_rate: 0.08}, {}]});
  expect(all.totalGains).toBeGreaterThan(0);
  // The spot filter asks for 20 rows, so its 8 is the whole count. The 10 for runKind 2 is a full
  // page and says only that there are at least ten.
  const counts = [{runKind: 1}, {runKind: 2}, {assetKind: 'spot', quantity: 20}, {strategyKinds: [219, 7]}];
  expect(await Promise.all(counts.map(async (query) => (await ask(query)).list.length))).toEqual([2, 10, 8, 2]);
});

test('a second bot of a kind is refused where the exchange account allows no twins', async () => {
  const twin = await asUser('twin@korvane.test');
  const [bot] = (await twin('v2/t/a/robot/list', {exchange: 'binance'})).data;
  // Another amount doesn't make it another bot, but another pair does.
  expect((await twin('v1/createRobot', {...bot.strategy, usdt: 99})).code).toBe(540001);
  expect((await twin('v1/createRobot', {...bot.strategy, symbols: ['ETHUSDT']})).code).toBe(0);
});

describe('a follower', () => {
  const botsOf = async (user: Awaited<ReturnType<typeof asUser>>) => (await user('v2/t/a/robot/list', {})).data;
  // Signs in a leader and a copier. "before" is the copier's bot at the given place as it was at
  // first, and copy() fetches the list again to show what the leader's change did to it.
  const pairOf = async (place: number) => {
    const [leader, copier] = [await asUser(LEADER), await asUser('copier@korvane.test')];
    const copy = async () => (await botsOf(copier))[place];
    return {leader, copier, copy, before: await copy()};
  };

  // Each row holds what the leader sends and what the copier must then have. With 6 lines in place
  // of 12 the copier's 720 stays and is shared out anew: 6 times 120. The leader's gainLimit of 9
  // and the ladder's usdt of 70 are not among the values taken over.
  test.each([
    ['a grid', 0, {interval: 1.5, gainLimit: 9}, {interval: 1.5, USDTLimit: 720}],
    ['a grid with half of the lines', 0, {orderCount: 6}, {orderCount: 6, usdt: 120, USDTLimit: 720}],
    ['a ladder', 1, {orderCount: 3, margin: [5, 6], usdt: 70}, {orderCount: 3, margin: [5, 6]}],
  ])(
    'of %s takes what its leader has changed, and keeps its money and its limits',
    async (_name, place, body, taken) => {
      const {leader, copy, before} = await pairOf(place);
      // The followId of a copy is the id of the leader's bot.
      const ids = [before.strategy.followId];
      expect(await leader('v1/updateStrategy', {ids, ...body})).toMatchObject({code: 0});
      const {strategy} = await copy();
      // The copier's earlier limit comes after the spread and is the one compared.
      expect(strategy).toMatchObject({...taken, USDTLimit: before.strategy.USDTLimit});
      expect(strategy.gainLimit).toBe(before.strategy.gainLimit);
    },
  );

  test('goes its own way without "Follow Updates" and "Follow Stop", and else ends with its leader', async () => {
    const {leader, copier, copy, before} = await pairOf(0);
    const {id, strategy} = before;
    const ids = [strategy.followId];
    // Both flags are off for this copier alone. Its bot outlives the stop with the old interval,
    // while copier2 follows to the end and is left with one bot.
    await copier('v1/updateStrategy', {ids: [id], followUpdate: false, followClose: false});
    await leader('v1/updateStrategy', {ids, interval: 1.5});
    await leader('v2/t/a/robot/withdraw/stop', {ids});
    expect(await copy()).toMatchObject({id, strategy: {interval: strategy.interval}});
    expect(await botsOf(await asUser('copier2@korvane.test'))).toHaveLength(1);
  });

  test('on an exchange that quotes the single coin takes the floor and the ceiling as they are there', async () => {
    const [leader, copier] = [await asUser(LEADER), await asUser('okx@korvane.test')];
    const GRID = {kind: 106, id: 15, usdt: 60, qty: 6000, orderCount: 12, interval: 1, profit: [1], leverage: 3};
    const thousand = {...GRID, symbols: ['1000PEPEUSDT'], low: 0.006, high: 0.009};
    expect(await leader('v1/createRobot', thousand)).toMatchObject({code: 0});
    const {id: followId} = (await botsOf(leader)).at(-1);
    // One unit of the leader's pair is a thousand coins, so prices are divided by 1000 and
    // quantities multiplied: 0.006 becomes 0.000006, and 6000 becomes 6000000. The later floor of
    // 0.005 must arrive as 0.000005, with the quantity unchanged.
    const single = {...GRID, followId, symbols: ['PEPEUSDT'], qty: 6000000, low: 0.000006, high: 0.000009};
    expect(await copier('v1/createRobot', single)).toMatchObject({code: 0});
    await leader('v1/updateStrategy', {ids: [followId], low: 0.005, high: 0.0095});
    expect((await botsOf(copier)).at(-1).strategy).toMatchObject({low: 0.000005, high: 0.0000095, qty: 6000000});
  });

  test('keeps his lines where his money buys no whole step for each of the new ones', async () => {
    const [leader, copier] = [await asUser(LEADER), await asUser('idle@korvane.test')];
    const {id, strategy} = (await botsOf(leader)).find((bot: any) => bot.strategy.kind === 106);
    const small = {...strategy, usdt: 14, qty: 0.1, followId: id};
    expect(await copier('v1/createRobot', small)).toMatchObject({code: 0});
    // Spread over 40 lines, the copier's small amount would buy less than one step of quantity for
    // each. The change of the count is then not taken over at all.
    await leader('v1/updateStrategy', {ids: [id], orderCount: 40});
    expect((await botsOf(copier)).at(-1).strategy).toMatchObject({qty: 0.1, orderCount: strategy.orderCount});
  });

  test('of a signal bot takes its conditions and its changes of position', async () => {
    const leader = await asUser(LEADER);
    const copier = await asUser('copier@korvane.test');
    const {id, strategy} = (await botsOf(leader)).find((bot: any) => bot.strategy.kind === 219);
    // Twice the leader's quantity, so that the last check can tell the copier's own size from the
    // leader's: a position of one leader quantity must add two of them here.
    const qty = strategy.qty * 2;
    expect(await copier('v2/signal/trading/create', {...strategy.op, qty, followId: id})).toMatchObject({code: 0});
    const before = (await botsOf(copier)).at(-1);
    expect(await leader('v2/as/signal/robot/modify', {...strategy.op, id, period: '4h'})).toMatchObject({code: 0});
    expect(await leader('v1/t/a/manual/position', {id, volume: strategy.qty})).toMatchObject({code: 0});
    const after = (await botsOf(copier)).at(-1);
    // The period stands in the strategy and in its "op", and both have to follow.
    expect(after.strategy).toMatchObject({period: '4h', qty, op: {period: '4h', qty}});
    expect(after.volume).toBeCloseTo(before.volume + qty, 4);
  });
});
