/** A form without a screen, for tests: the service's answers come when the test gives them. */
import {COINS, coinOf, symbolRecord} from '../../sandbox/world/coins';
import * as priceRequests from '../market/prices/priceRequests';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {StrategySettings} from '../ui/managers/StrategySettings';
import {fillRegistry, NIM_APPMODEL} from '../core/registry';
import {showTextKeys} from '../i18n/testing';
import {BotModelState} from '../model/BotModelState';
import type {StrategyConfig} from '../model/strategyConfig';
import {StrategyManager} from '../model/StrategyManager';
import type {VORobots} from '../model/VORobots';
import {VOStrategy} from '../model/VOStrategy';
import * as feeRequests from '../net/feeRequests';
import {NetManager} from '../net/NetManager';
import {ReqAction} from '../net/ReqAction';
import {ServerInterfaceManager} from '../net/ServerInterfaceManager';
import {read} from '../ui/tapTesting';
import {catchDialogs, catchToasts} from '../ui/toastTesting';
import type {FormNavigation} from './BaseController';
import {DualGridModelState} from './dualGrid/DualGridModelState';
import {GridModelState} from './grid/GridModelState';
import {RebalancingState} from './rebalancing/RebalancingState';
import {runningBots} from './runningBots';

type Body = Record<string, any>;

export interface FormDesk {
  /** The texts that were shown, as their key and values. */
  toasts: string[];
  /** Questions for suggestions that went out, in their order. */
  asked: Body[];
  /** Answers the oldest open question; without an answer it fails. */
  answer(values?: Body, rest?: Partial<StrategyConfig>): Promise<void>;
  /** Waits for a tap's work, and gives the questions that it waits for an answer that changes nothing. */
  answering(work: Promise<void>, rest?: Partial<StrategyConfig>): Promise<void>;
  /** Every other request but those for the balance: its path and its body. */
  sent: [path: string, body: Body][];
  /** The coins' latest prices: at first those that the local service begins with. */
  tickers: {s: string; c: number}[];
  /** What the other requests get. */
  replies: Record<string, Body>;
  routeCalls: jest.Mock;
  /** The form's page is the one that the user sees. */
  isFocused: boolean;
  /** What the user answers to the warning about a higher leverage. */
  agrees: boolean;
  /** How long he looks at each answer before he goes on, in milliseconds. */
  readingTime: number;
}

const wait = () => new Promise((resolve) => setTimeout(resolve, 0));

/** Makes a form of `Form` as its screen would, and the desk from which the test plays the service. */
export function openForm<C extends {initzation(): void}>(
  Form: new (navigation: FormNavigation) => C,
  record: Partial<VOStrategy>,
  params: Record<string, unknown> = {},
): {form: C; desk: FormDesk} {
  const open: ((answer: StrategyConfig | undefined) => void)[] = [];
  /** The money that the last answer told. Nothing has happened to it since, unless `replies` says so. */
  let free: StrategyConfig['systemParam']['asset'] | undefined;
  // Time passes only as somebody reads, however slow the machine is.
  jest.spyOn(performance, 'now').mockReturnValue(performance.now());
  const desk: FormDesk = {
    toasts: [],
    asked: [],
    sent: [],
    replies: {},
    tickers: COINS.map(({name, price}) => ({s: `${name}USDT`, c: price})),
    routeCalls: jest.fn(),
    isFocused: true,
    agrees: true,
    readingTime: 1000,
    async answer(values, rest) {
      await wait();
      const given = values && suggestion(values, rest);
      free = given?.systemParam?.asset ?? free;
      open.shift()!(given);
      await read(desk.readingTime);
    },
    async answering(work, rest) {
      await wait();
      while (open.length > 0) await desk.answer({}, rest);
      await work;
    },
  };
  const show = (text: string) => void desk.toasts.push(text);
  showTextKeys();
  catchToasts(show);
  catchDialogs(({title, message}) => show(`dialog ${title}: ${message}`));
  fillRegistry({
    store: {getState: () => ({common: {symbolUnit: 'USDT'}})} as never,
    NIM_APPMODEL: {
      isLogin: true,
      AuthState: {
        isHasApi: true,
        userInfo: {api: 'binance'},
        myAssets: {usdt: 1000, available: 0},
        parseAssets: (assets: Body) => void Object.assign(NIM_APPMODEL.AuthState.myAssets, assets),
      },
      CommonState: {
        getExchangeCfg: (api: string) => ({dualFuture: api !== 'kraken'}),
        allSymbols: COINS,
        ...{exSpotfee: 0.001, exFuturefee: 0.0005, feeExchange: 'binance'},
        getBySymbol: (coin: string) => symbolRecord('binance', coinOf(coin)!),
      },
      MarketState: {priceOf: (pair: string) => desk.tickers.find(({s}) => s === pair)?.c ?? 0},
      BotModelState: new BotModelState(),
      GridModelState: new GridModelState(),
      DualGridModelState: new DualGridModelState(),
      RebalancingState: new RebalancingState(),
    } as never,
    NIM_COMMONMANAGER: Object.assign(new StrategySettings(), {
      account_not_set_yet: () => false,
      delaybot_start_succ: () => show('launched'),
      __helpStr: (message: string) => show(`help ${message}`),
    }) as never,
  });
  jest.spyOn(ErrorHandleManager.instance, '__CHECK_FUTRUE_OPENPOS_RISK').mockImplementation(async (value) => {
    show('leverage warning');
    return {value, isSure: desk.agrees};
  });
  jest.spyOn(feeRequests, 'feeForTest').mockResolvedValue(0.05);
  jest.spyOn(priceRequests, 'loadTickers').mockResolvedValue(true);
  jest.spyOn(ServerInterfaceManager.ins, 'getSymbolsPrice').mockResolvedValue(undefined as never);
  jest.spyOn(StrategyManager.ins, 'AIStrategy').mockImplementation((body) => {
    desk.asked.push(body);
    return new Promise((resolve) => void open.push(resolve));
  });
  jest.spyOn(StrategyManager.ins, 'checkRiskStatus').mockImplementation(async (available, needed) => {
    const isCovered = available > 0 && needed <= available;
    if (!isCovered) show(`not covered ${needed}/${available}`);
    return {value: isCovered ? 0 : 2, isSure: isCovered};
  });
  jest.spyOn(runningBots, 'renew').mockResolvedValue(true);
  // A bot runs as it did when its form was opened, until the test changes it.
  if (params.detailInfo) {
    NIM_APPMODEL.BotModelState.setMyRobots([{strategy: record, ...params.detailInfo} as unknown as VORobots]);
  }
  jest.spyOn(NetManager, 'httpService').mockImplementation(async (path: string, body?: string) => {
    if (path !== ReqAction.Assets) desk.sent.push([path, JSON.parse(body ?? '{}')]);
    else if (free && !desk.replies[path]) {
      const {leverage} = (form as unknown as {record: VOStrategy}).record;
      return {code: 0, usdt: free.freeSpot, available: free.freeFutures / Math.max(1, leverage)} as never;
    }
    return (desk.replies[path] ?? {code: 0}) as never;
  });
  const all: Record<string, unknown> = {info: Object.assign(new VOStrategy(), record), ...params};
  const form = new Form({
    getParam: (name: string, fallback?: unknown) => (all[name] ?? fallback) as never,
    goBack: () => desk.routeCalls('goBack'),
    popToTop: () => desk.routeCalls('popToTop'),
    isFocused: () => desk.isFocused,
  });
  form.initzation();
  return {form, desk};
}

function suggestion(swicthParam: Body, rest: Partial<StrategyConfig> = {}): StrategyConfig {
  return {
    swicthParam,
    defaultParam: {},
    defaultConfig: {},
    rangeParam: {},
    dynamicParam: {},
    systemParam: {lastPrice: 100, atr: 2, asset: {freeSpot: 1000, freeFutures: 0}} as never,
    ...rest,
  };
}

export const settled = wait;
