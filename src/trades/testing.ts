/** For tests: a signed-in user with a bound exchange, and records of bots as the service sends them. */
import {fillAppRegistry} from '../app/fillAppRegistry';
import {runningBots} from '../bots/runningBots';
import {AppModel} from '../core/AppModel';
import {VORobots} from '../model/VORobots';
import {FakeHttp} from '../net/testing/fakeHttp';
import {Toast} from '../ui/Toast';

export const shownTexts: string[] = [];

export function startTest(): void {
  FakeHttp.install();
  shownTexts.length = 0;
  jest.spyOn(Toast, 'show').mockImplementation((text) => void shownTexts.push(text));
  fillAppRegistry();
  AppModel.instance.setApiUrl('https://service.test/');
  Object.assign(AppModel.instance.AuthState.userInfo, {id: 1, api: 'binance'});
}

export interface BotFields {
  id: number;
  symbol?: string;
  kind?: number;
  side?: number;
  [field: string]: unknown;
}

export const botReply = ({id, symbol = 'BTCUSDT', kind = 6, side = 0, strategy, ...fields}: BotFields) => ({
  id,
  symbol,
  strategy: {kind, side, smart: 1, symbols: [symbol], ...(strategy as object)},
  c: 100,
  ...fields,
});

export function botOf(fields: BotFields): VORobots {
  const bot = new VORobots();
  bot.clone(botReply(fields));
  return bot;
}

/** What the service tells of the running bots whenever it is asked. */
export function listBots(bots: VORobots[]): void {
  AppModel.instance.BotModelState.setMyRobots(bots);
  jest.spyOn(runningBots, 'renew').mockResolvedValue(true);
}

/** The requests of a path that were sent so far, oldest first. */
export const sentTo = (path: string): FakeHttp[] =>
  FakeHttp.sent.filter(({url}) => url === `https://service.test/${path}`);
