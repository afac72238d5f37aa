/** For tests: the form of each strategy, for a new or a running bot, with the local service's suggestions. */
import {coinOf} from '../../../sandbox/world/coins';
import {suggest} from '../../../sandbox/world/suggestions';
import {NIM_APPMODEL} from '../../core/registry';
import {StrategyID, StrategyWindowType} from '../../core/tables/enums';
import {StrategyManager} from '../../model/StrategyManager';
import {VOStrategy} from '../../model/VOStrategy';
import {ALERT_BTN_TYPE} from '../../ui/Alert';
import type {BaseController, FormNavigation} from '../BaseController';
import {TradeConvergenceDCAController} from '../convergence/TradeConvergenceDCAController';
import {TradeBotCTASpotController} from '../cta/TradeBotCTASpotController';
import {TradeDualGridController} from '../dualGrid/TradeDualGridController';
import {TradeClassicGridController} from '../grid/classic/TradeClassicGridController';
import {TradeFunnelGridController} from '../grid/funnel/TradeFunnelGridController';
import {TradeGridController} from '../grid/TradeGridController';
import {TradeBotFutureController} from '../martingale/TradeBotFutureController';
import {TradeBotSpotController} from '../martingale/TradeBotSpotController';
import type {NumberField} from '../NumberField';
import {openForm, settled} from '../testing';
import {TradeBotBetaController} from '../trend/TradeBotBetaController';

export type Form = BaseController & {fields: NumberField[]};

export interface Family {
  Form: new (navigation: FormNavigation) => BaseController;
  kind: number;
  kindId?: number;
  symbols?: string[];
  /** The field of the record that holds the amount of an order. */
  amount: string;
}

const PRICES: Record<string, number> = {BTCUSDT: 65123.45, ETHUSDT: 2599.37, DOGEUSDT: 0.123456};
export const priceOf = (symbol: string): number => PRICES[symbol] ?? coinOf(symbol)!.price;

export const FAMILIES = {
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
} satisfies Record<string, Family>;

const spotTrend = (kind: number, kindId: number): Family => ({...FAMILIES['a spot trend bot'], kind, kindId});
const futuresTrend = (kind: number, kindId: number): Family => ({...FAMILIES['a futures trend bot'], kind, kindId});

/** The other strategies of these families. */
export const RELATIVES: Record<string, Family> = {
  'an infinity grid': {...FAMILIES['a funnel grid'], kind: 4},
  'a spot DMA bot': spotTrend(54, StrategyID.DKAMASpot),
  'a spot AI Beta bot': spotTrend(55, StrategyID.AIBetaSpot),
  'a spot Momentum bot': spotTrend(56, StrategyID.MOMENTUMSpot),
  'a futures Supertrend bot': futuresTrend(201, StrategyID.SuperTrend),
  'a futures RBreaker bot': futuresTrend(202, StrategyID.RBreaker),
  'a futures AI Beta bot': futuresTrend(205, StrategyID.AIBeta),
  'a futures Momentum bot': futuresTrend(206, StrategyID.MOMENTUM),
};

/**
 * A form whose questions the local service answers, each with the market a little further on. A running bot (`own`) was
 * launched at other prices: `moved` tells how far they have gone since. `early` runs before the first answer.
 */
export async function open(
  {Form, kind, kindId = 0, symbols = ['DOGEUSDT']}: Family,
  own?: VOStrategy,
  moved = 1.004,
  change: (suggestion: ReturnType<typeof suggest>) => void = () => {},
  params: object = own ? {type: StrategyWindowType.EDIT, detailInfo: {id: 7, pcs: [], strategy: own.cloneTo()}} : {},
  early: (form: Form) => void = () => {},
) {
  const record = own ?? Object.assign(new VOStrategy(), {kind, kindId, symbols});
  if (!own) record.setInitDefault();
  const {form, desk} = openForm(Form, record, {...params});
  jest.spyOn(StrategyManager.ins, 'profitLostTips').mockResolvedValue(ALERT_BTN_TYPE.OK);
  NIM_APPMODEL.AuthState.myAssets.usdt = 1e6;
  let answered = 0;
  /** How far the prices have gone, by how much they go on with each answer, and where the form has seen them last. */
  const market = {moved: own ? moved : 1, drift: 1.0005, seen: 1};
  const answer = async () => {
    await settled();
    const body = desk.asked[answered];
    if (!body) return;
    answered += 1;
    market.moved *= market.drift;
    market.seen = market.moved;
    const prices = (body.symbols as string[]).map((symbol) => priceOf(symbol) * market.moved);
    const facts = {exchange: 'binance', symbols: body.symbols, prices, price: prices[0]!, atr: 2};
    const data = suggest(kind, body, {...facts, freeSpot: 1e6, freeMargin: 1e6});
    change(data);
    await desk.answer(data.swicthParam, data as never);
  };
  const tap = async () => {
    const tapped = form.__confirmBtn();
    while (form.confirmLoading) await answer();
    await tapped;
    return desk.sent.splice(0).map(([, body]) => body);
  };
  early(form as unknown as Form);
  await answer();
  desk.sent.length = 0;
  return {form: form as unknown as Form, desk, tap, answer, market};
}

/** A running bot, as the form of a new one would launch it. */
export async function running(family: Family) {
  const {form, tap} = await open(family);
  const [body] = await tap();
  const bot = new VOStrategy();
  bot.clone({...body, symbols: form.record.symbols});
  return bot;
}

export const fieldOf = ({fields}: Form, key: string) => fields.find(({rule}) => rule.keys[0] === key)!;
