/** Every typed number of every form: what is marked as wrong, or is no number, is neither launched nor saved. */
import {suggest} from '../../sandbox/world/suggestions';
import {ExStorage} from '../core/ExStorage';
import {StrategyID, StrategyWindowType} from '../core/tables/enums';
import {catalogueEntry, getInitDefaultStrategyInfo} from '../market/botLauncher';
import {AlertEx} from '../ui/AlertEx';
import type {BaseController, FormNavigation} from './BaseController';
import {TradeConvergenceDCAController} from './convergence/TradeConvergenceDCAController';
import {TradeBotCTASpotController} from './cta/TradeBotCTASpotController';
import {TradeDualGridController} from './dualGrid/TradeDualGridController';
import {TradeClassicGridController} from './grid/classic/TradeClassicGridController';
import {TradeFunnelGridController} from './grid/funnel/TradeFunnelGridController';
import {TradeGridController} from './grid/TradeGridController';
import {TradeBotBatchController} from './martingale/TradeBotBatchController';
import {TradeBotFutureController} from './martingale/TradeBotFutureController';
import {TradeBotSpotController} from './martingale/TradeBotSpotController';
import {trendStrategyOf} from './indicators/trendStrategies';
import type {NumberField} from './NumberField';
import {RebalancingCustomController} from './rebalancing/RebalancingCustomController';
import {openForm, settled} from './testing';
import {FAMILIES, fieldOf, open, running} from './testing/families';
import {TradeBotBetaController} from './trend/TradeBotBetaController';

type Form = new (navigation: FormNavigation) => BaseController;

/**
 * Nothing, zero, a tiny number, an exponent, a negative, a thousands separator, a large number and
 * many decimals. Not every text is wrong in every field; the form decides that.
 */
const TEXTS = ['', '0', '0.0000001', '1e1', '-5', '1,234.5', '9999', '12.3456789'];
/**
 * Covers just the pairs that sweep uses; any other would get an undefined price.
 */
const PRICES: Record<string, number> = {BTCUSDT: 60000, ETHUSDT: 2600};
/**
 * Sweep recognises NEW and EDIT by identity, so the test table must pass these very objects and
 * not equal ones.
 */
const NEW = {};
const EDIT = {type: StrategyWindowType.EDIT, detailInfo: {id: 7}};
const SEVERAL = {isBatch: true};

/**
 * Plays the service: works out the reply to a form's question from fixed balances and prices. The
 * single price is that of the first pair.
 */
const answerTo = (body: Record<string, any>) =>
  suggest(body.kind, body, {
    exchange: 'binance',
    symbols: body.symbols,
    prices: body.symbols.map((symbol: string) => PRICES[symbol]),
    price: PRICES[body.symbols[0]]!,
    atr: 2,
    freeSpot: 1000,
    freeMargin: 1000,
  });

// The help dialog resolves at once, so a form that waits for it goes on without a tap.
beforeAll(() => {
  ExStorage.instance.setSSDValue('AlertTradeDualGrid', true);
  jest.spyOn(AlertEx, 'ShowHelpTips').mockResolvedValue(undefined);
});

/** The field and the text of each launch or update that went out with a field marked as wrong. */
async function sweep(Form: Form, kind: number, id: number, params: object) {
  // A new bot gets one pair, except for relative value, which gets two, as do editing and several
  // bots.
  const symbols = params === NEW && id !== StrategyID.RelativeValue ? ['BTCUSDT'] : ['ETHUSDT', 'BTCUSDT'];
  const bot = Object.assign(getInitDefaultStrategyInfo(catalogueEntry({id, kind}), {hasIndicators: true}), {symbols});
  if (params === EDIT) {
    const {defaultParam, swicthParam} = answerTo({kind, symbols});
    // Later entries win: the margin and limit in front only stand in where the answer has none,
    // while kind, id and symbols come last so that no answer can replace them.
    bot.clone({margin: [50, 50], USDTLimit: 900, ...defaultParam, ...swicthParam, kind, kindId: id, symbols});
  }
  // The form gets a copy, so keys it sets on its parameters don't reach the shared constants.
  const {form, desk} = openForm(Form, bot, {...params});
  // Counts over all calls of answer, so each question is answered once and in order.
  let answered = 0;
  const answer = async () => {
    await settled();
    // The length is read anew each time, because an answer may make the form ask again.
    while (answered < desk.asked.length) {
      const data = answerTo(desk.asked[answered++]!);
      await desk.answer(data.swicthParam, data as never);
    }
  };
  // The first suggestion has to be in before any field's text is remembered as the one to return
  // to.
  await answer();
  const gone: string[] = [];
  // The cast goes through unknown, so the compiler doesn't check that the form has this list; a
  // renamed one shows only when the test runs.
  const {fields} = form as unknown as {fields: NumberField[]};
  // With a fixed number of orders, the orderCount field is left out of the sweep.
  const hasNoInput = ({rule}: NumberField) => rule.keys[0] === 'orderCount' && trendStrategyOf(id).hasFixedOrders;
  for (const field of fields.filter((each) => !hasNoInput(each))) {
    const before = field.text;
    for (const text of TEXTS) {
      field.commit(text);
      // Not awaited yet: the tap may be waiting for an answer that only the loop below gives, and
      // awaiting it here could hang.
      const tap = form.__confirmBtn();
      // Read before any further answer arrives, as that could change the mark.
      const {isWrong} = field;
      while (form.confirmLoading) await answer();
      await tap;
      const sent = desk.sent.filter(([path]) => /createRobot|updateStrategy/.test(path));
      // Only a marked field counts. An accepted text may be sent, and a refused one that stays
      // behind leaves no entry.
      if (isWrong && sent.length > 0) gone.push(`${field.rule.keys[0]} ${text}`);
      // Emptied in place, so that the next text is judged by its own requests alone.
      desk.sent.length = 0;
      // Back to the earlier text, with its questions answered, so that one text doesn't affect the
      // next.
      field.commit(before);
      await answer();
    }
  }
  return gone;
}

// Each row gives the name, the form, the kind, the strategy's id and the modes to sweep.
test.each<[string, Form, number, number, object[]]>([
  ['Spot Classic Grid', TradeClassicGridController, 2, StrategyID.ClassicGrid, [NEW, EDIT, SEVERAL]],
  ['Spot AI Grid', TradeGridController, 6, StrategyID.GridAI, [NEW, EDIT, SEVERAL]],
  ['Spot Funnel Grid', TradeFunnelGridController, 5, StrategyID.Grid12, [NEW, EDIT, SEVERAL]],
  ['Spot Infinite Grid', TradeFunnelGridController, 4, StrategyID.InfiniteGrid, [NEW, EDIT, SEVERAL]],
  ['Spot AI DCA', TradeBotSpotController, 1, StrategyID.MartinAI, [NEW, EDIT]],
  ['Spot AI DCA for several', TradeBotBatchController, 1, StrategyID.MartinAI, [SEVERAL]],
  ['Futures AI DCA', TradeBotFutureController, 101, StrategyID.MartinFutrueAI, [NEW, EDIT]],
  ['Futures AI DCA for several', TradeBotBatchController, 101, StrategyID.MartinFutrueAI, [SEVERAL]],
  ['Futures AI Grid', TradeDualGridController, 106, StrategyID.DualGridAI, [NEW, EDIT, SEVERAL]],
  ['Futures Relative Value', TradeConvergenceDCAController, 107, StrategyID.RelativeValue, [NEW, EDIT]],
  ['Spot Supertrend', TradeBotCTASpotController, 51, StrategyID.SuperTrendSpot, [NEW, EDIT]],
  ['Spot DMA', TradeBotCTASpotController, 54, StrategyID.DKAMASpot, [NEW, EDIT]],
  ['Spot AI Beta', TradeBotCTASpotController, 55, StrategyID.AIBetaSpot, [NEW, EDIT]],
  ['Spot Momentum', TradeBotCTASpotController, 56, StrategyID.MOMENTUMSpot, [NEW, EDIT]],
  ['Futures Supertrend', TradeBotBetaController, 201, StrategyID.SuperTrend, [NEW, EDIT]],
  ['Futures RBreaker', TradeBotBetaController, 202, StrategyID.RBreaker, [NEW, EDIT]],
  ['Futures DMA', TradeBotBetaController, 204, StrategyID.DKAMA, [NEW, EDIT]],
  ['Futures AI Beta', TradeBotBetaController, 205, StrategyID.AIBeta, [NEW, EDIT]],
  ['Futures Momentum', TradeBotBetaController, 206, StrategyID.MOMENTUM, [NEW, EDIT]],
  ['Spot Rebalancing', RebalancingCustomController, 7, StrategyID.Rebalancing, [EDIT]],
])('%s sends nothing that is marked as wrong', async (_name, Form, kind, id, modes) => {
  for (const params of modes) {
    // Comparing with an empty list makes a failure print the fields and texts that got through.
    expect(await sweep(Form, kind, id, params)).toEqual([]);
  }
});

test.each(['an AI grid', 'a dual grid', 'a spot martingale'] as const)(
  '%s keeps refused numbers in red through answers, returns and other edits, until they are put right',
  async (name) => {
    const family = FAMILIES[name];
    // Undefined stands for a new bot; the other one is already running.
    for (const bot of [undefined, await running(family)]) {
      const {form, answer, tap} = await open(family, bot);
      // A family may lack some of these fields. The texts below go by place after filtering, so
      // without an interval the third key gets "9" and not "90".
      const wrong = [family.amount, 'interval', 'firstUSDT'].map((key) => fieldOf(form, key)).filter(Boolean);
      const right = wrong.map(({text}) => text);
      wrong.forEach((field, at) => field.commit(['5', '9', '90'][at]));
      // A valid edit beside the wrong ones. It must not clear their marks, and it has to be in
      // what is sent at the end.
      fieldOf(form, 'orderCount').commit('12');
      // The first round only lets the answers come in, the second returns to the form before them.
      for (const change of [() => {}, () => form.focused()]) {
        change();
        await answer();
        expect(wrong.map(({text, isWrong}) => [text, isWrong])).toEqual(
          ['5', '9', '90'].slice(0, wrong.length).map((text) => [text, true]),
        );
      }
      expect(await tap()).toEqual([]);
      wrong.forEach((field, at) => field.commit(right[at]));
      // The list must match in length too, so exactly one request goes out once the numbers are
      // right.
      expect(await tap()).toMatchObject([{orderCount: 12}]);
    }
  },
);

test.each([
  ['an AI grid', {interval: 4, equiratio: 3}],
  ['a dual grid', {interval: 4}],
  ['a spot martingale', {margin: [8, 8, 8, 8, 8, 8]}],
  ['a convergence bot', {margin: [8, 8, 8, 8, 8, 8]}],
  ['a funnel grid', {threshold: 12}],
] as const)(
  'where its range refuses by now what is locked, %s takes a suggestion in AI Mode, and what its leader has',
  async (name, outdated) => {
    const family = {...FAMILIES[name], symbols: ['KAVAUSDT', 'ETHUSDT']};
    // The outdated values are written into the running bot itself, so each form below gets a clone
    // and the bot stays fit for comparison.
    const bot = Object.assign(await running(family), outdated, {smart: 1});
    const launched = async (params: object) => {
      const {answer, tap} = await open(family, bot.cloneTo(), 1, undefined, params);
      await answer();
      // Undefined if nothing was sent, which fails the expectations below.
      return (await tap())[0];
    };
    // Only the first outdated field is compared with the suggestion; for the AI grid that is the
    // interval.
    const [key] = Object.keys(outdated);
    const again = await launched({isCopyInfo: true, type: StrategyWindowType.NEW_AI});
    // Wrapping and flattening lets a number and a list be read alike: 12 gives 12, and a margin of
    // six eights gives 8. The suggestion has to come out lower.
    expect(Number([again![key!]].flat()[0])).toBeLessThan(Number([bot[key as never]].flat()[0]));
    expect(again).toMatchObject({orderCount: bot.orderCount});
    expect(await launched({type: StrategyWindowType.FOLLOW})).toMatchObject(outdated);
    // Whoever only looks at a shared bot reads what it has.
    const look = await open(family, bot.cloneTo(), 1, undefined, {type: StrategyWindowType.RELEASE});
    // Nothing is tapped here, as it is the record on show that counts.
    await look.answer();
    expect(look.form.record).toMatchObject(outdated);
  },
);
