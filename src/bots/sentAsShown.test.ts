/** A tap right after an edit, on the forms of all families, with the local service's suggestions. */
import {suggest} from '../../sandbox/world/suggestions';
import {NIM_APPMODEL} from '../core/registry';
import {StrategyID, StrategyWindowType} from '../core/tables/enums';
import {StrategyManager} from '../model/StrategyManager';
import {VOStrategy} from '../model/VOStrategy';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import type {BaseController, FormNavigation} from './BaseController';
import {TradeConvergenceDCAController} from './convergence/TradeConvergenceDCAController';
import {TradeBotCTASpotController} from './cta/TradeBotCTASpotController';
import {TradeDualGridController} from './dualGrid/TradeDualGridController';
import {TradeClassicGridController} from './grid/classic/TradeClassicGridController';
import {TradeFunnelGridController} from './grid/funnel/TradeFunnelGridController';
import {TradeGridController} from './grid/TradeGridController';
import {TradeBotFutureController} from './martingale/TradeBotFutureController';
import {TradeBotSpotController} from './martingale/TradeBotSpotController';
import type {NumberField} from './NumberField';
import {openForm, settled} from './testing';
import {TradeBotBetaController} from './trend/TradeBotBetaController';

type Form = BaseController & {fields: NumberField[]};

interface Family {
  Form: new (navigation: FormNavigation) => BaseController;
  kind: number;
  kindId?: number;
  symbols?: string[];
  /** The field of the record that holds the amount of an order. */
  amount: string;
}

const PRICES: Record<string, number> = {BTCUSDT: 65123.45, ETHUSDT: 2599.37, DOGEUSDT: 0.123456};
const FAMILIES: Record<string, Family> = {
  'a classic grid': {Form: TradeClassicGridController, kind: 2, amount: 'usdt'},
  'a funnel grid': {Form: TradeFunnelGridController, kind: 5, amount: 'USDTLimit'},
  'an AI grid': {Form: TradeGridController, kind: 6, amount: 'usdt'},
  'a dual grid': {Form: TradeDualGridController, kind: 106, amount: 'qty'},
  'a spot martingale': {Form: TradeBotSpotController, kind: 1, amount: 'usdt'},
  'a futures martingale': {Form: TradeBotFutureController, kind: 101, amount: 'qty'},
  'a convergence bot': {
    Form: TradeConvergenceDCAController,
    kind: 107,
    symbols: ['ETHUSDT', 'BTCUSDT'],
    amount: 'usdt',
  },
  'a spot trend bot': {Form: TradeBotCTASpotController, kind: 51, kindId: StrategyID.SuperTrendSpot, amount: 'usdt'},
  'a futures trend bot': {Form: TradeBotBetaController, kind: 204, kindId: StrategyID.DKAMA, amount: 'qty'},
};

/**
 * A form whose questions the local service answers, each with the market a little further on. A running bot (`own`) was
 * launched at other prices: `moved` tells how far they have gone since.
 */
async function open({Form, kind, kindId = 0, symbols = ['DOGEUSDT']}: Family, own?: VOStrategy, moved = 1.004) {
  const record = own ?? Object.assign(new VOStrategy(), {kind, kindId, symbols});
  if (!own) record.setInitDefault();
  const params = own ? {type: StrategyWindowType.EDIT, detailInfo: {id: 7, pcs: []}} : {};
  const {form, desk} = openForm(Form, record, params);
  jest.spyOn(StrategyManager.ins, 'profitLostTips').mockResolvedValue(ALERT_BTN_TYPE.OK);
  NIM_APPMODEL.AuthState.myAssets.usdt = 1e6;
  let answered = 0;
  let drift = own ? moved : 1;
  const answer = async () => {
    await settled();
    const body = desk.asked[answered];
    if (!body) return;
    answered += 1;
    drift *= 1.0005;
    const prices = (body.symbols as string[]).map((symbol) => PRICES[symbol]! * drift);
    const facts = {exchange: 'binance', symbols: body.symbols, prices, price: prices[0]!, atr: 2};
    const data = suggest(kind, body, {...facts, freeSpot: 1e6, freeMargin: 1e6});
    await desk.answer(data.swicthParam, data as never);
  };
  const tap = async () => {
    const tapped = form.__confirmBtn();
    while (form.confirmLoading) await answer();
    await tapped;
    return desk.sent.splice(0).map(([, body]) => body);
  };
  await answer();
  desk.sent.length = 0;
  return {form: form as unknown as Form, desk, tap, answer};
}

/** A running bot, as the form of a new one would launch it. */
async function running(family: Family) {
  const {form, tap} = await open(family);
  const [body] = await tap();
  const bot = new VOStrategy();
  bot.clone({...body, symbols: form.record.symbols});
  return bot;
}

const fieldOf = ({fields}: Form, key: string) => fields.find(({rule}) => rule.keys[0] === key)!;

/** What stands on the screen, with the prices cut to what a small move leaves of them. */
function figures({fields, record}: Form) {
  const rough = (price: number) => Math.round(Math.log(price || 1) * 25);
  const typed = fields.map(({rule, value}) => [
    rule.keys[0],
    /^(high|low)$/.test(rule.keys[0]!) ? rough(value) : value,
  ]);
  const total = record.isSpot ? Math.round(record.USDTLimit) : record.qty * record.orderCount;
  return JSON.stringify([typed, total, record.partiality, record.leverage, record.side]);
}

describe.each(Object.entries(FAMILIES))('%s', (_name, family) => {
  test('is launched and changed with a new amount by one tap', async () => {
    for (const bot of [undefined, await running(family)]) {
      const {form, desk, tap} = await open(family, bot);
      const field = fieldOf(form, family.amount);
      const amount = Math.round(field.value * 1.4);
      field.type(String(amount));
      const before = figures(form);
      expect([await tap(), desk.toasts]).toEqual([
        [expect.objectContaining({[family.amount]: amount})],
        [bot ? 'trade_bot_edit_succ' : 'launched'],
      ]);
      expect(figures(form)).toBe(before);
    }
  });

  /** All that the form has, and what it has asked for. */
  const stateOf = (form: Form, desk: {asked: object[]}) =>
    JSON.stringify([form.record, form.editParams, form.fields.map(({text}) => text), figures(form), desk.asked]);

  test('is as it was once a text is the old one again', async () => {
    for (const bot of [undefined, await running(family)]) {
      const {form, desk, answer} = await open(family, bot);
      for (const field of form.fields) {
        const {text} = field;
        const before = stateOf(form, desk);
        for (const typed of [`${text}1`, '', '1', 'x', `${text}5`, text]) field.type(typed);
        field.commit();
        await answer();
        expect([field.rule.keys, stateOf(form, desk)]).toEqual([field.rule.keys, before]);
      }
    }
  });

  test('takes an answer while a text is typed and taken back as if nobody had typed', async () => {
    const bot = await running(family);
    const ends = [];
    for (const isTyped of [false, true]) {
      const {form, desk, answer} = await open(family, bot);
      const amount = fieldOf(form, family.amount);
      amount.commit(String(Math.round(amount.value * 1.4)));
      const field = form.fields.find((other) => other !== amount && other.value > 0)!;
      if (isTyped) field.type(`${field.text}1`);
      await answer();
      if (isTyped) field.commit(field.text.slice(0, -1));
      ends.push(stateOf(form, desk));
    }
    expect(ends[1]).toBe(ends[0]);
  });

  test('is the running bot again once an edit has been answered and taken back', async () => {
    const {form, tap, answer} = await open(family, await running(family), 1.3);
    // For a futures total the service works out the first order, which may be a step smaller than the bot's own.
    const isKept = ({rule}: NumberField) => rule.ask && (form.record.isSpot || rule.keys[0] !== 'USDTLimit');
    for (const field of form.fields.filter(isKept)) {
      const {text} = field;
      for (const next of [String(Math.ceil(field.value * 1.2)), text]) {
        field.commit(next);
        await answer();
      }
      expect([field.rule.keys, await tap()]).toEqual([field.rule.keys, []]);
    }
  });

  test('isn’t updated by a tap alone', async () => {
    const {desk, tap} = await open(family, await running(family));
    expect([await tap(), desk.toasts]).toEqual([[], ['trade_strategy_mutiplie_must_op']]);
  });

  test('keeps its sizes wherever the price has gone, and a smaller one never enlarges its orders', async () => {
    const bot = await running(family);
    const sizes = ({fields}: Form) => fields.filter(({rule}) => /^(usdt|qty|USDTLimit)$/.test(rule.keys[0]!));
    const opened = sizes((await open(family, bot, 1)).form).map(({text}) => text);
    for (const moved of [0.75, 1.4]) {
      for (const place of opened.keys()) {
        const {form, tap} = await open(family, bot, moved);
        expect(sizes(form).map(({text}) => text)).toEqual(opened);
        const field = sizes(form)[place]!;
        field.type(String(Math.floor(field.value * 0.97)));
        const [{usdt = bot.usdt, qty = bot.qty} = {}] = await tap();
        expect(bot.isSpot ? usdt <= bot.usdt : qty <= bot.qty).toBe(true);
      }
    }
  });

  test('goes out after any edit only as it stood on the screen at the tap', async () => {
    const bot = await running(family);
    for (const own of [undefined, bot]) {
      const count = (await open(family, own)).form.fields.length;
      for (let place = 0; place < count; place++) {
        const {form, desk, tap} = await open(family, own);
        const field = form.fields[place]!;
        const {max} = field.rule.range?.() ?? {max: Infinity};
        const next = field.value * 1.5;
        field.type(String(Math.ceil(next) <= max ? Math.ceil(next) : field.value / 2));
        for (let taps = 0; taps < 2; taps++) {
          const shown = figures(form);
          const sent = await tap();
          if (sent.length > 0) expect([field.rule.keys, figures(form)]).toEqual([field.rule.keys, shown]);
          if (!desk.toasts.at(-1)?.startsWith('trade_bot_parameters_followed')) break;
          expect([field.rule.keys, taps, sent]).toEqual([field.rule.keys, 0, []]);
        }
      }
    }
  });
});

test.each([691, 897])('a spot martingale of %d USDT in all shows the first order that it sends', async (total) => {
  const {form, tap} = await open(FAMILIES['a spot martingale']!);
  fieldOf(form, 'USDTLimit').type(String(total));
  const usdt = fieldOf(form, 'usdt').value;
  expect(await tap()).toMatchObject([{USDTLimit: total, usdt}]);
});

test.each(['an AI grid', 'a spot martingale'])('%s waits for a second tap after another risk level', async (name) => {
  const {form, desk, tap} = await open(FAMILIES[name]!);
  (form as unknown as TradeGridController).__actionClick(2);
  expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_parameters_followed trade_bot_start']]);
  const shown = figures(form);
  expect([(await tap()).length, figures(form)]).toEqual([1, shown]);
});

test.each(['an AI grid', 'a spot martingale'])('%s doesn’t send what came while the button was down', async (name) => {
  const {form, desk, tap, answer} = await open(FAMILIES[name]!);
  desk.readingTime = 300;
  (form as unknown as TradeGridController).__actionClick(2);
  await answer();
  expect([await tap(), desk.toasts]).toEqual([[], ['trade_bot_parameters_followed trade_bot_start']]);
  jest.spyOn(performance, 'now').mockReturnValue(2000);
  expect(await tap()).toHaveLength(1);
});

test('a running classic grid keeps its quantity while its amount stays', async () => {
  const family = FAMILIES['a classic grid']!;
  const {form, tap} = await open(family, await running(family), 1.3);
  fieldOf(form, 'orderCount').type('30');
  await tap();
  const [body] = await tap();
  expect(body).toMatchObject({orderCount: 30, USDTLimit: 600});
  expect(body).not.toHaveProperty('qty');
});

test.each([1.3, 2.5])(
  'the floor of a running AI grid stays under its ceiling at a price of %d times',
  async (moved) => {
    const family = FAMILIES['an AI grid']!;
    const bot = await running(family);
    const {form, tap} = await open(family, bot, moved);
    fieldOf(form, 'interval').type('3');
    const [{low, high = bot.high} = {}] = await tap();
    expect([high > low, high === bot.high]).toEqual([true, moved < 2]);
  },
);
