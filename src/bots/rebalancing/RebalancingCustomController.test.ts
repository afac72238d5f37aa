/*
 * Drives the basket form the way a user does, by adding, removing, weighting and confirming, and
 * checks the record, the visible texts and the request bodies. Each test builds its form through
 * open, whose desk holds the service's replies by path and collects requests and messages. Replies
 * can be swapped midway, but must be in place before the step that loads them. The expected
 * weights and totals are worked out from a least total of 60 per coin and an account that holds
 * 1000.
 */
import {minus} from '../../core/helpers/decimals';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyWindowType, TradeBalanceMode} from '../../core/tables/enums';
import {VORobots} from '../../model/VORobots';
import {VOStrategy} from '../../model/VOStrategy';
import {AlertEx} from '../../ui/AlertEx';
import {read} from '../../ui/tapTesting';
import {runningBots} from '../runningBots';
import {openForm, settled} from '../testing';
import {RebalancingCustomController} from './RebalancingCustomController';

const {Average, Capital, Volatility} = TradeBalanceMode;
/**
 * At 250 for each coin this lies well above the least total for four coins, 240, so totals can be
 * lowered as well as raised.
 */
const FOUR = {
  kind: 7,
  symbols: ['BTCUSDT', 'ETHUSDT', 'SOLUSDT', 'XRPUSDT'],
  margin: [25, 25, 25, 25],
  USDTLimit: 1000,
  threshold: 1,
  partiality: Average,
};
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7}};
/**
 * Plain shares of these values would be about 76.5 and 23.5. The 65 and 35 expected of the copied
 * basket below show that the mode doesn't weigh in simple proportion.
 */
const CAPS: Record<string, number> = {BTCUSDT: 1.3e12, ETHUSDT: 4e11};

/** A form whose service knows the coins, and whose user enters `adjusts` into the panel. */
function open(record: object, params = {}, adjusts = 0) {
  const {form, desk} = openForm(RebalancingCustomController, {kind: 7, threshold: 1, ...record}, params);
  Object.assign(desk.replies, {
    'v1/support': {code: 0, atr: 4, price: 50},
    'v1/supports': {code: 0, data: []},
    'v1/symbolDetail': {code: 0, data: Object.entries(CAPS).map(([symbol, marketCapUsd]) => ({symbol, marketCapUsd}))},
  });
  // The default of 0 counts as a cancelled dialog: __overUnder stops there and changes nothing.
  jest.spyOn(AlertEx, 'ShowRiskControlPnl').mockResolvedValue(adjusts);
  // Help dialogs land in the same list as toasts, marked by a prefix, so one expectation covers
  // what was said, how and in which order.
  jest.spyOn(AlertEx, 'ShowHelpTips').mockImplementation(async (text) => {
    desk.toasts.push(`help ${text}`);
    return undefined;
  });
  const bodies = (path: string) => desk.sent.filter(([sent]) => sent === path).map(([, body]) => body);
  // A function, because the form replaces its rows when coins come or go; texts read once would
  // soon be those of old rows.
  return {form, desk, bodies, weights: () => form.rows.map(({weight}) => weight.text)};
}

/**
 * Waits for each coin before the next, so the rows follow the order of the arguments.
 */
const addAll = async (form: RebalancingCustomController, ...coins: string[]) => {
  for (const coin of coins) await form.addSymbol(coin);
};

test('a new basket grows by 60 for each coin beyond two, and is launched as one bot that buys', async () => {
  const {form, bodies, weights} = open({partiality: Average, volumes: [1]});
  // Without coins the least total still reckons with two, 2 × 60, and an empty basket reports no
  // fault yet.
  expect([form.total.text, form.basketFault]).toEqual(['120', undefined]);
  await addAll(form, 'BTC');
  expect([weights(), form.basketFault]).toEqual([['100'], ['trade_rebalancing_lessthan_symbol']]);
  await addAll(form, 'USDT', 'ETH');
  expect([form.total.text, weights()]).toEqual(['180', ['34', '33', '33']]);
  // 34 % of 180 is 61.2, which at a price of 50 buys 1.22. USDT counts at 1, so its 33 % stays
  // 59.4.
  expect([form.rows[0]!.volume, form.rows[1]!.volume]).toEqual(['1.22', '59.4']);
  await form.__confirmBtn();
  // The volumes that came with the record are emptied at launch, since this bot has to buy its
  // coins.
  expect(bodies('v1/createRobot')).toMatchObject([
    {symbols: ['BTCUSDT', 'USDTUSDT', 'ETHUSDT'], margin: [34, 33, 33], USDTLimit: 180, volumes: []},
  ]);
});

test('a coin that two taps choose is added once, and one without figures is refused in words', async () => {
  const {form, desk} = open({partiality: Average});
  // Both calls pass the first check, as neither coin is in yet. The check after the figures have
  // come refuses the second one.
  await Promise.all([form.addSymbol('BTC'), form.addSymbol('BTC')]);
  desk.replies['v1/symbolDetail'] = {code: 10001};
  await form.addSymbol('ETH');
  const refusals = ['trade_rebalancing_duplicate_symbol', expect.stringMatching(/^Parameter/)];
  expect([form.coins, desk.toasts]).toEqual([['BTC'], refusals]);
});

test('a copy is weighed by the market values of its coins', async () => {
  // Without isCopyInfo a new form would empty the coins and weights that it is given.
  const {form, weights} = open({...FOUR, symbols: ['BTCUSDT', 'ETHUSDT'], margin: [50, 50]}, {isCopyInfo: true});
  await settled();
  await form.balanceModeChange(Capital);
  expect(weights()).toEqual(['65', '35']);
});

test.each([
  ['changed by hand', [70, 30]],
  ['of a calmer day', [53, 47]],
])(
  'a running basket whose weights are %s has no mode chosen, and takes the weights of one at a tap',
  async (_, margin) => {
    const running = {...FOUR, symbols: ['BTCUSDT', 'ETHUSDT'], margin, partiality: Volatility};
    const {form, desk, bodies} = open(running, EDIT);
    /** The form comes back into sight. */
    const returnAt = async (btcAtr: number) => {
      const list = Object.entries({BTCUSDT: btcAtr, ETHUSDT: 6}).map(([symbol, atr]) => ({symbol, atr, price: 50}));
      desk.replies['v1/supports'] = {code: 0, data: list};
      form.focused();
      await settled();
      return [form.record.margin, form.balanceMode];
    };
    // ATRs of 4 and 6 give 60 and 40. Half the summed distance is 10 from 70/30 and 7 from 53/47,
    // both beyond the drift of 5, so no mode is shown.
    expect(await returnAt(4)).toEqual([margin, undefined]);
    await form.balanceModeChange(Volatility);
    // Equal ATRs would now give 50 and 50, but weights that a mode has set on this form stay until
    // the next tap, and the mode stays chosen.
    expect(await returnAt(6)).toEqual([[60, 40], Volatility]);
    await form.balanceModeChange(Volatility);
    await form.__confirmBtn();
    expect(bodies('v1/updateStrategy')).toMatchObject([{margin: [50, 50], symbols: running.symbols}]);
  },
);

test('a running basket shows its mode while the market has moved the weights a little, and a tap there changes nothing', async () => {
  const running = {...FOUR, symbols: ['BTCUSDT', 'ETHUSDT'], margin: [57, 43], partiality: Volatility};
  const {form, desk} = open(running, EDIT);
  const list = Object.entries({BTCUSDT: 4, ETHUSDT: 6}).map(([symbol, atr]) => ({symbol, atr, price: 50}));
  desk.replies['v1/supports'] = {code: 0, data: list};
  form.focused();
  await settled();
  // The mode would give 60 and 40. From 57 and 43 that is a drift of 3, within the 5 allowed to
  // weights that came with the record.
  expect(form.balanceMode).toBe(Volatility);
  await form.balanceModeChange(Volatility);
  expect(form.record.margin).toEqual([57, 43]);
  // Once a weight is set by hand no drift is allowed any more, so 58 against 60 is enough to clear
  // the mode.
  form.rows[0]!.weight.commit('58');
  expect(form.balanceMode).toBeUndefined();
});

test('the weights that a person has given to many coins keep their proportions when one goes', async () => {
  const symbols = ['BTCUSDT', 'ETHUSDT', 'SOLUSDT', 'XRPUSDT', 'ADAUSDT', 'LTCUSDT'];
  const {form, desk} = open({...FOUR, symbols, margin: [20, 20, 20, 15, 13, 12], partiality: Volatility}, EDIT);
  desk.replies['v1/supports'] = {code: 0, data: symbols.map((symbol) => ({symbol, atr: 4, price: 50}))};
  form.focused();
  await settled();
  // Equal ATRs would give each coin about 16.7. No single weight is more than 5 away from that,
  // yet half the sum of the distances is 10, and that is what decides.
  expect(form.balanceMode).toBeUndefined();
  form.removeSymbol(form.rows[2]!);
  // The other 80 are scaled up to 100: 25, 25, 18.8, 16.3 and 15 come to 100.1 after rounding, and
  // the first coin gives up the 0.1.
  expect(form.record.margin).toEqual([24.9, 25, 18.8, 16.3, 15]);
});

test('a removed coin takes 60 with it at most, the mode weights the others, and two coins stay', async () => {
  const {form, desk} = open({...FOUR, symbols: FOUR.symbols.slice(0, 3), margin: [34, 33, 33], USDTLimit: 180}, EDIT);
  form.removeSymbol(form.rows[1]!);
  await settled();
  // 33 % of 180 is 59.4, rounded to 59. That is less than 60, so 59 goes and 121 remains.
  expect([form.record.USDTLimit, form.total.text, form.record.margin]).toEqual([121, '121', [50, 50]]);
  expect(form.totalPlusMinsUSDT).toBe(-59);
  form.removeSymbol(form.rows[1]!);
  expect([form.coins, desk.toasts.at(-1)]).toEqual([['BTC', 'SOL'], 'trade_rebalancing_lessthan_symbol']);
});

test.each([
  [300, [24, 56, 20]],
  [600, [33.3, 33.3, 33.4]],
])(
  'whoever takes out the coin that he has just added has the running basket of %d as it was',
  async (total, margin) => {
    const running = {...FOUR, symbols: FOUR.symbols.slice(0, 3), margin, USDTLimit: total};
    const {form, bodies} = open(running, EDIT);
    await addAll(form, 'XRP');
    // At 600 the new coin gets 9 % of 660, which is 59.4. Taking off the rounded 59 would leave
    // 601, so a new row gives back the full 60. The weights scale back to the old ones too, and no
    // update is sent.
    form.removeSymbol(form.rows[3]!);
    await form.__confirmBtn();
    expect([form.record.USDTLimit, bodies('v1/updateStrategy')]).toEqual([total, []]);
  },
);

test('whoever comes back reads the quantities at the prices of now', async () => {
  const {form, desk} = open(FOUR, EDIT);
  const quantityAt = async (price: number) => {
    desk.replies['v1/supports'] = {code: 0, data: [{symbol: 'BTCUSDT', atr: 4, price}]};
    form.focused();
    await settled();
    return form.rows[0]!.volume;
  };
  // A quarter of 1000 is 250, which makes 5 coins at 50 and 2.5 at 100.
  expect([await quantityAt(50), await quantityAt(100)]).toEqual(['5', '2.5']);
});

test('a running basket can be slid up to all that its coins and the account are worth', async () => {
  const {form, desk} = open({...FOUR, USDTLimit: 1500}, EDIT);
  await settled();
  // The 1500 in the bot and the 1000 in the account. A new form, further down, ends one below the
  // balance, at 999.
  expect([form.mostToSlide, form.totalPlusMinsUSDT]).toEqual([2500, 0]);
  form.total.commit('2500');
  expect(form.totalPlusMinsUSDT).toBe(1000);
  await form.__confirmBtn();
  expect(desk.toasts.at(-1)).toBe('trade_bot_edit_succ');
  const fresh = open({partiality: Average}).form;
  await settled();
  expect(fresh.mostToSlide).toBe(999);
});

test.each([
  ['7000', '7000', []],
  ['', '1060', [{USDTLimit: 1060}]],
])('a total of %j counts for no coin that is added, nor does what was typed on the way', async (typed, text, sent) => {
  const {form, bodies} = open(FOUR, EDIT);
  await settled();
  // 700 is in range on the way, yet the last entry isn't, so the coins go on sharing 1000 and the
  // added one makes it 1060. A refused 7000 stays in sight and blocks the update; an emptied field
  // takes the 1060.
  for (const letters of ['1', '10', '7', '70', '700', '7000', typed]) form.total.type(letters);
  form.total.commit();
  await addAll(form, 'ADA');
  await form.__confirmBtn();
  expect([form.total.text, form.totalUSDT, bodies('v1/updateStrategy')]).toMatchObject([text, 1060, sent]);
});

test('a total that was too little for its coins stays, and counts once there are fewer of them', async () => {
  const {form, bodies} = open(FOUR, EDIT);
  await settled();
  form.total.commit('200');
  // Four coins need 240, three need 180. The removal tries the refused 200 again, and it takes the
  // place of the 940 that would have been left.
  form.removeSymbol(form.rows[0]!);
  expect([form.total.text, form.totalUSDT]).toEqual(['200', 200]);
  await form.__confirmBtn();
  expect(bodies('v1/updateStrategy')).toMatchObject([{USDTLimit: 200}]);
});

test('weights that somebody has set keep their proportions when a coin comes or goes', async () => {
  const running = open({...FOUR, margin: [40, 30, 20, 10]}, EDIT).form;
  running.removeSymbol(running.rows[0]!);
  expect([running.record.margin, running.totalPlusMinsUSDT]).toEqual([[50, 33.3, 16.7], -60]);

  const {form, weights} = open({partiality: Average});
  await addAll(form, 'BTC', 'ETH');
  form.rows[0]!.weight.commit('60');
  await addAll(form, 'SOL');
  // The total grows from 120 to 180, so 60 and 40 shrink to 40 and 26.7, and the new coin gets the
  // rest. Removing it scales them back to 60 and 40.
  expect([weights(), form.total.text, form.balanceMode]).toEqual([['40', '26.7', '33.3'], '180', undefined]);
  form.removeSymbol(form.rows[2]!);
  expect(weights()).toEqual(['60', '40']);
  await form.balanceModeChange(Average);
  await addAll(form, 'SOL');
  expect([weights(), form.balanceMode]).toEqual([['34', '33', '33'], Average]);
});

test('a typed weight leaves the rest to the other of two coins, and is refused outside 5 to 100', async () => {
  const {form, desk, bodies} = open({...FOUR, symbols: ['BTCUSDT', 'ETHUSDT'], margin: [50, 50]}, EDIT);
  const [first, second] = form.rows.map(({weight}) => weight);
  // A comma is taken as the decimal sign, and the second coin follows while the first is still
  // being typed.
  first!.type('30,5');
  expect([form.record.margin, second!.text]).toEqual([[30.5, 69.5], '69.5']);
  first!.commit('4');
  await form.__confirmBtn();
  expect([desk.toasts, bodies('v1/updateStrategy')]).toEqual([['trade_bot_value_range 5~100'], []]);
});

test('a running basket may keep weights that don’t come to 100, but gets no such ones', async () => {
  const {form, desk, bodies} = open({...FOUR, margin: [4, 30, 30, 30]}, EDIT);
  // The basket's check concerns symbols and margin, so a change of another field passes although
  // one weight is 4 and the sum is 94. Touching any weight brings the check into play.
  form.gain.type('300');
  await form.__confirmBtn();
  expect(bodies('v1/updateStrategy')).toMatchObject([{gainLimit: 300}]);
  form.rows[2]!.weight.type('33');
  await form.__confirmBtn();
  expect([desk.toasts.at(-1), bodies('v1/updateStrategy').length]).toEqual([
    'trade_rebalancing_lessthan_percent 5%',
    1,
  ]);
});

test('a coin under 5 % can be stepped towards it, and one that finds no weight left gets 5 %', async () => {
  const {form, desk} = open({...FOUR, margin: [3.2, 60, 60, 36.8]}, EDIT);
  const {weight} = form.rows[0]!;
  await weight.addOrderCount(-0.1);
  expect(form.record.margin[0]).toBe(3.2);
  await weight.addOrderCount(0.1);
  weight.orderCountPress(0.1);
  weight.commit();
  expect([form.record.margin[0], weight.text, weight.isWrong]).toEqual([3.4, '3.4', true]);
  await form.__confirmBtn();
  expect(desk.toasts).toContain('trade_rebalancing_lessthan_percent 5%');
  await form.addSymbol('ADA');
  // After scaling by 1000/1060 the old weights already exceed 100, which leaves 0 for the new
  // coin. The first and the last are lifted to 5, and the other three share 90 in proportion.
  expect([form.record.margin, form.basketFault]).toEqual([[5, 34.5, 34.4, 21.1, 5], undefined]);
});

test('an edit works on its own total, also when the figures of its coins don’t come', async () => {
  const {form, desk, bodies} = open({...FOUR, USDTLimit: 640}, EDIT);
  desk.replies['v1/supports'] = {code: 10001};
  await settled();
  await form.rows[0]!.weight.addOrderCount(0.1);
  await form.__confirmBtn();
  // The untouched total isn't sent. The weights come to 100.1, which passes because a sum less
  // than 0.5 away from 100 is accepted.
  expect(bodies('v1/updateStrategy')).toEqual([
    {id: 7, ids: [7], symbols: FOUR.symbols, margin: [25.1, 25, 25, 25], threshold: 1},
  ]);
  expect(form.rows[0]!.volume).toBe('--');
});

test('an update leaves alone what another phone has changed since the form was opened', async () => {
  const {form, desk, bodies} = open(FOUR, EDIT);
  const now = Object.assign(new VOStrategy(), {threshold: 3, symbols: ['BTCUSDT', 'ADAUSDT'], margin: [40, 60]});
  NIM_APPMODEL.BotModelState.setMyRobots([Object.assign(new VORobots(), {id: 7, strategy: now})]);
  // Fails once: the first confirmation can't learn the bot's present state and sends nothing,
  // while the next one goes through.
  jest.mocked(runningBots.renew).mockResolvedValueOnce(false);
  form.gain.commit('300');
  await form.__confirmBtn();
  expect(desk.toasts).toContain('trade_bot_not_loaded');
  expect(bodies('v1/updateStrategy')).toEqual([]);
  await form.__confirmBtn();
  await form.rows[0]!.weight.addOrderCount(0.1);
  await form.__confirmBtn();
  form.change({threshold: 2});
  await form.__confirmBtn();
  // Untouched fields follow the newer strategy, as threshold 3 shows. Weights belong to the coins
  // beside them, so the second update carries this form's symbols along.
  expect(bodies('v1/updateStrategy')).toMatchObject([
    {gainLimit: 300, threshold: 3, symbols: now.symbols},
    {margin: [25.1, 25, 25, 25], threshold: 3, symbols: FOUR.symbols},
    {threshold: 2, symbols: FOUR.symbols},
  ]);
});

test.each([
  [100, [31.8, 22.7, 22.7, 22.7], 1100],
  [-100, [16.7, 27.8, 27.8, 27.8], 900],
])('"Adjust" by %d changes one coin, and a total typed afterwards is the total', async (adjusts, margin, total) => {
  const {form, bodies} = open(FOUR, EDIT, adjusts);
  await settled();
  await form.balanceModeChange(Average);
  await form.__overUnder(form.rows[0]!);
  // Adding 100 makes 350 of 1100, or 31.8 %, and the others share 68.2 evenly. Taking 100 out
  // leaves 150 of 900, or 16.7 %.
  expect([form.record.margin, form.record.USDTLimit, form.rows[0]!.orginPercent]).toEqual([margin, total, 25]);
  expect(form.balanceMode).toBeUndefined();
  form.total.commit('800');
  await form.rows[1]!.weight.addOrderCount(0.1);
  await form.__confirmBtn();
  expect(bodies('v1/updateStrategy')).toMatchObject([{USDTLimit: 800}]);
  form.__reset();
  expect([form.record.margin, form.total.text, form.totalPlusMinsUSDT]).toEqual([FOUR.margin, '1000', 0]);
});

test.each<[string, (form: RebalancingCustomController) => unknown]>([
  ['by "Adjust"', (form) => form.__overUnder(form.rows[0]!)],
  ['by a typed total', ({total}) => total.commit('2001')],
])('what an edit puts in %s must be free in the account', async (_name, edit) => {
  const {form, desk, bodies} = open(FOUR, EDIT, 1200);
  await settled();
  await edit(form);
  await form.__confirmBtn();
  // The adjustment asks for 1200 more and the typed total for 1001, both above the 1000 in the
  // account. Exactly 2000 is accepted afterwards.
  const missing = minus(form.record.USDTLimit, FOUR.USDTLimit);
  expect([desk.toasts.at(-1), bodies('v1/updateStrategy')]).toEqual([
    `help trade_bot_add_not_enough ${missing} 1000`,
    [],
  ]);
  form.total.commit('2000');
  await form.__confirmBtn();
  expect(bodies('v1/updateStrategy')).toMatchObject([{USDTLimit: 2000}]);
});

test('a copied bot keeps its basket, and takes the follower’s own amount', async () => {
  const {form, bodies} = open({...FOUR, followId: 3}, {type: StrategyWindowType.FOLLOW}, 100);
  await settled();
  // Has no effect on a followed bot, so the 100 reaches neither the weights nor the total.
  await form.__overUnder(form.rows[0]!);
  form.total.commit('400');
  await form.__confirmBtn();
  expect(bodies('v1/createRobot')).toMatchObject([{margin: FOUR.margin, USDTLimit: 400}]);
});

test('whoever gives a followed basket more money reads first which coins its leader holds by now', async () => {
  const own = Object.assign(new VOStrategy(), FOUR, {followId: 3});
  const {form, desk, bodies, weights} = open(own, {
    ...EDIT,
    detailInfo: Object.assign(new VORobots(), {id: 7, strategy: own}),
  });
  await settled();
  const leaders = {symbols: ['BTCUSDT', 'ETHUSDT', 'LTCUSDT'], margin: [25, 25, 50], threshold: 2};
  // He has set the stop-loss himself, on another phone.
  const newest = Object.assign(own.cloneTo(), leaders, {lostLimit: 50});
  NIM_APPMODEL.BotModelState.setMyRobots([Object.assign(new VORobots(), {id: 7, strategy: newest})]);
  form.total.commit('1200');
  await form.__confirmBtn();
  // The first confirmation sends nothing: it puts the leader's coins into the form, keeps the
  // typed 1200 and asks the user to look again.
  expect(desk.toasts.at(-1)).toBe('trade_bot_changed_check trade_bot_save_params');
  expect(bodies('v1/updateStrategy')).toEqual([]);
  expect([form.coins, weights(), form.total.text]).toEqual([['BTC', 'ETH', 'LTC'], ['25', '25', '50'], '1200']);
  await read();
  await form.__confirmBtn();
  const [sent] = bodies('v1/updateStrategy');
  // An exact match: the stop-loss and the weights taken over from the newer strategy aren't the
  // user's changes here, so they stay out of the request.
  expect(sent).toEqual({id: 7, ids: [7], USDTLimit: 1200, symbols: leaders.symbols, threshold: 2});
});
