/*
 * Hedges a running bot whose figures can be recognised anywhere, then follows the result through
 * the creation form. The parameters caught from the mocked `navigate` open the form, the form's
 * first question is answered with suggested values, and the private cases go on to an order. The
 * steps build on one another, so their order matters. At each stage the test looks for leaked
 * figures or for terms left over from a copy.
 */
import {suggest} from '../../sandbox/world/suggestions';
import {ExStorage} from '../core/ExStorage';
import {StrategySettings} from '../ui/managers/StrategySettings';
import {navigationRef} from '../core/navigation';
import {fillRegistry} from '../core/registry';
import {VORobots} from '../model/VORobots';
import {TradeConvergenceDCAController} from './convergence/TradeConvergenceDCAController';
import {TradeDualGridController} from './dualGrid/TradeDualGridController';
import {showHedgePanel} from './hedge';
import {TradeBotFutureController} from './martingale/TradeBotFutureController';
import {openForm, settled} from './testing';

/**
 * Looked up by `kind`, so a kind added to `describe.each` needs its controller here too.
 */
const FORMS = {101: TradeBotFutureController, 106: TradeDualGridController, 107: TradeConvergenceDCAController};
/**
 * In the order of `RUNNING.symbols`: 2500 belongs to ETHUSDT, 60000 to BTCUSDT.
 */
const PRICES = [2500, 60000];

beforeAll(() => ExStorage.instance.setSSDValue('AlertTradeDualGrid', true));

/** Values that no suggestion has, so that each can be told wherever it turns up. */
const RUNNING = {
  ...{symbols: ['ETHUSDT', 'BTCUSDT'], side: 0, smart: 0, usdt: 77701, qty: 77702, qtys: [77703, 77704]},
  ...{orderCount: 77705, interval: 77706, leverage: 77707, USDTLimit: 77708, firstUSDT: 77709, firstLoss: 77710},
  ...{profit: [77711], margin: [77712], multiply: [77713], profitCall: 77714, marginCall: 77715, gainLimit: 77716},
  ...{lostLimit: 77717, high: 77718, low: 77719, equiratio: 77720, partiality: 77721, id: 77722, playerID: 77723},
};
/** In dollars, in percent or at a price. */
const LIMITS = {gainPrice: 77724, lostPrice: 77725, gainPrice2: 77726, lostPrice2: 77727, price: 77728};
/**
 * All seven limits at 0, so a `gainLimit` of 77716 that survived the hedge would fail the last
 * check.
 */
const NO_LIMITS = Object.fromEntries(['gainLimit', 'lostLimit', ...Object.keys(LIMITS)].map((key) => [key, 0]));
const COPY = {followId: 5, followUpdate: false, followClose: false, commission_rate: 0.1};
const OWN = {followId: 0, followUpdate: true, followClose: true, commission_rate: 0, display: 0};

describe.each([101, 106, 107] as const)('the hedge of a bot of kind %i', (kind) => {
  // The last column tells whether the running bot's figures may reach the creation page.
  test.each([
    ['a private copy', {...COPY, display: 2}, false],
    ['a private copy that tells so in its `op`', {op: {...COPY, display: 2}}, false],
    ['a public copy', {...COPY, display: 1}, true],
    ['an own bot', {}, true],
  ])('%s is an own new bot, with nothing private in it', async (_name, terms, keepsParameters) => {
    const navigate = jest.fn();
    navigationRef.current = {navigate} as never;
    fillRegistry({NIM_COMMONMANAGER: new StrategySettings() as never});
    const robot = new VORobots();
    robot.strategy.clone({...RUNNING, ...LIMITS, ...terms, kind});
    // The hedge has to be built on a copy: flipping the side or clearing limits on the shared
    // record would change the running bot.
    const before = JSON.stringify(robot.strategy);
    showHedgePanel(robot);
    expect(JSON.stringify(robot.strategy)).toBe(before);
    const params = navigate.mock.lastCall![1];
    // This searches `detailInfo` as well as `info`, since both travel in the parameters.
    expect(/777\d\d/.test(JSON.stringify(params))).toBe(keepsParameters);

    const {form, desk} = openForm<InstanceType<(typeof FORMS)[typeof kind]>>(FORMS[kind] as never, params.info, params);
    await settled();
    const body = desk.asked[0]!;
    // Even where the page keeps the parameters, the first question must not carry them.
    expect(JSON.stringify(body)).not.toMatch(/777\d\d/);
    const facts = {...body, prices: PRICES, price: PRICES[0]!, atr: 2, freeSpot: 0, freeMargin: 9000};
    const data = suggest(kind, body, facts as never);
    await desk.answer(data.swicthParam, data as never);
    // The running bot has side 0, so its hedge must have side 1.
    expect([form.isFollow, form.cover, form.record.side]).toEqual([false, undefined, 1]);
    if (!keepsParameters) {
      await form.__confirmBtn();
      const [, order] = desk.sent.find(([path]) => path.startsWith('v1/createRobot'))!;
      expect(order).toMatchObject({...OWN, op: {followId: 0, display: 0}, kind, side: 1});
    }
    expect(form.record).toMatchObject({...NO_LIMITS, ...OWN, op: {followId: 0, display: 0, commission_rate: 0}});
  });
});
