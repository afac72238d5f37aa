/** The real service is another program. Where one field of its answer is another one, only what could be read is sent. */
import {createService, type Service} from '../../sandbox/server';
import {AppModel} from '../core/AppModel';
import {SharedSelection} from '../follow/scan/SharedSelection';
import {TradeBatch} from '../follow/launch/TradeBatch';
import {sharedBotsOf} from '../follow/market/records';
import {ensureSymbols} from '../market/symbolList';
import {NetManager} from '../net/NetManager';
import {ReqAction} from '../net/ReqAction';
import {routes} from '../net/routes';
import {FakeHttp} from '../net/testing/fakeHttp';
import {answerByService, finishedBy} from '../net/testing/serviceAnswers';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {changeOrderSize} from '../trades/batch/botChanges';
import {startTest} from '../trades/testing';

/**
 * Both are replaced for each row of the table, and the helpers below read them when they are
 * called.
 */
let service: Service;
let answers: Set<Promise<unknown>>;
const finished = <T>(work: Promise<T>): Promise<T> => finishedBy(answers, work);

/**
 * The bodies of the requests sent to this path, in the order of sending. An empty list means that
 * nothing was asked for.
 */
const bodiesOf = (path: string) => FakeHttp.sent.filter(({url}) => url.endsWith(path)).map(({json}) => json);

async function openFor(name: string): Promise<void> {
  const payload = {mail: `${name}@korvane.test`, password: 'Demo1234!'};
  // The sign-in goes straight to the service, and only its session is handed to NetManager, whose
  // later requests then belong to this user.
  const reply = await service.server.inject({method: 'POST', url: '/api/v2/auth/login', payload});
  NetManager.setCookie(reply.json().session);
  await finished(ensureSymbols());
}

/** "Order Size" for several bots: what is told first, and the size that goes out then. */
async function resize(kind: number): Promise<unknown[]> {
  await openFor('trader');
  const {tradingPairData: bots} = await finished(WebInterfaceManager.getRobots(0));
  const bot = bots.find(({strategy}) => strategy.kind === kind)!;
  const [change, run] = [changeOrderSize(250), {isOver: false, isStopping: false}];
  const first = await finished(change(bot, run));
  // An 'unread' outcome has a reason to be told first, so the same change is called again with the
  // same bot and run. The outcomes list a single size, so the two calls together may send only one
  // update.
  if (first.kind === 'unread') await finished(change(bot, run));
  return ['reason' in first ? first.reason : '', ...bodiesOf(ReqAction.UpdateStrategy).map(({usdt}) => usdt)];
}

/** A futures bot that is shared: the side that is named, and the one that is launched. */
async function launchShared(): Promise<unknown[]> {
  await openFor('idle');
  const {data} = await finished(
    NetManager.httpService(routes.follow, JSON.stringify({ids: [5], duration: 30, kind: 0})),
  );
  // The selection starts with its own ticks, and the batch launches just those bots.
  const {infos, ticked} = new SharedSelection(sharedBotsOf(data), false);
  const batch = new TradeBatch([...ticked.keys], 0, false);
  batch.setAmount('500');
  batch.openTrades();
  const isBusy = () => batch.isChecking || batch.isRunning;
  // The launch gives no promise to wait for, so the loop lets answers come in until the batch
  // neither checks nor runs.
  while (isBusy()) await finished(Promise.resolve());
  return [infos[0]!.side, ...bodiesOf(ReqAction.CreateRobot).map(({side}) => side)];
}

const SUGGESTIONS = 'v1/t/a/ai/strategy';

/** In the answer about one shared bot. Without a value a field is missing. */
const shared = (side?: string, strategy: object = {}) => ({
  path: routes.follow,
  // Assigning undefined overwrites the service's value, and JSON.stringify then drops the field
  // from the answer. A null, as in the row without a size, is sent as null.
  change: ([bot]: any[]) => void Object.assign(bot, {side, strategy: {...bot.strategy, ...strategy}}),
  act: launchShared,
});
const suggested = (fields: object) => ({
  path: SUGGESTIONS,
  change: ({swicthParam}: any) => void Object.assign(swicthParam, fields),
  act: () => resize(1),
});

// The first entry of an outcome is what the user is told, the rest is what was sent. So ['short',
// 1] names the side and launches with it, while [undefined] and ['long'] mean that no bot was
// created.
test.each([
  ['a smaller size than the typed one', suggested({usdt: 125}), ['Max Positions $396 → $1648', 125]],
  ['no size', suggested({usdt: null}), ['', 250]],
  ['a short bot without its side', shared(undefined, {side: 1}), ['short', 1]],
  ['a short bot whose parameters lack the side', shared('short', {side: undefined}), ['short', 1]],
  ['a bot whose side is told nowhere', shared(undefined, {side: undefined}), [undefined]],
  ['a bot of an unknown kind', shared('long', {kind: 999}), ['long']],
])('%s', async (_what, {path, change, act}, outcome) => {
  // Ticks and immediates stay real, so that work in this process which relies on them goes on
  // while the clock stands still.
  jest.useFakeTimers({doNotFake: ['nextTick', 'setImmediate', 'clearImmediate', 'queueMicrotask', 'hrtime']});
  startTest();
  service = await createService();
  // Only answers to the row's path are changed, in place in their data. All others pass through as
  // they came.
  answers = answerByService(service, (asked, payload) => {
    if (!asked.endsWith(path)) return payload;
    const reply = JSON.parse(payload);
    change(reply.data);
    return JSON.stringify(reply);
  });
  AppModel.instance.setApiUrl('http://service.test/api/');
  expect(await act()).toEqual(outcome);
  jest.useRealTimers();
});
