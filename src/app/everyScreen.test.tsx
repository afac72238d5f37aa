/** Opens every screen as a phone draws it, with the parameters and the records that its callers hand over. */
import {act} from '@testing-library/react-native/pure';

import {Team} from '../agency/team/Team';
import {withDrawalLogList} from '../assets/records/recordLists';
import {openai_backtest} from '../backtest/signal/aiAnalysis';
import {TradeBackTestController} from '../backtest/TradeBackTestController';
import {v1_robots} from '../bots/robotRequests';
import {rootNavigate, rootNavigation, shownScreen} from '../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER, store} from '../core/registry';
import type {AnyRoute, PlainRoute, RouteParams} from '../core/routeParams';
import {StrategyID, StrategyType, StrategyWindowType} from '../core/tables/enums';
import {botKinds} from '../core/tables/strategyKinds';
import {firstParameters} from '../home/quickLaunch';
import {otherUserInfo} from '../inbox/chat/chatPartners';
import {get_v2_chats_list} from '../inbox/chat/chatRequests';
import {readChats} from '../inbox/chat/readChats';
import {feedbackList} from '../inbox/feedback/MyFeedBackController';
import {InfoController} from '../inbox/notices/InfoController';
import {catalogueEntry} from '../market/botLauncher';
import type {BackTestBody} from '../model/backTestRecords';
import type {VORobots} from '../model/VORobots';
import {post} from '../net/post';
import {FakeHttp} from '../net/testing/fakeHttp';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {profitLog} from '../personal/profit/profitLog';
import {backTestFrame} from '../signalRobots/KeptBackTest';
import {parseEnterExitExpression} from '../signals/conditionReader';
import {getBackTestDate} from '../signals/backTest/getBackTestDate';
import {onEditPattern} from '../signals/form/openSignal';
import {get_v2_as_signal_robot_list, INDICATOR_SIGNALS} from '../signals/signalLoaders';
import type {SignalSetup} from '../signals/signalRequests';
import {TradeLog} from '../trades/log/TradeLog';
import type {PagedList} from '../ui/lists/PagedList';
import {drawnTexts, faults, pass, startApp} from './testing/phone';
import {ROUTES, tabNames} from './routes';

/** The parameters of a screen, and something that it then shows of them or of their record. */
type Opening<R extends AnyRoute> = [params: RouteParams<R>, shown: string];
/**
 * Openings are functions, so that the records are read or requested only when the test runs, after
 * the sign-in of its person.
 */
type Openings = {[R in AnyRoute]?: () => Opening<R> | Promise<Opening<R>>};

/**
 * Gives the row at a place, counted from 0, as soon as the list has it. A list that never gets
 * that far leaves the promise open, and the test ends by its time limit.
 */
const rowOf = <Row,>(list: PagedList<Row>, place = 0) =>
  new Promise<Row>((resolve) => {
    // Watching starts before the reload, so no change is missed. Later calls do no harm, as a
    // promise settles once.
    list.watch(() => list.rows[place] && resolve(list.rows[place]));
    list.reload();
  });

/**
 * Throws when no running bot fits, so a person without the needed bot fails the test instead of
 * skipping the screen.
 */
const botWhere = (fits: (kind: number) => boolean): VORobots =>
  NIM_APPMODEL.BotModelState.myRobots.find(({strategy}) => fits(strategy.kind))!.cloneTo();
const botOf = (wanted: number) => botWhere((kind) => kind === wanted);
/**
 * ETHUSDT gives ETH, the part that a screen shows however it writes the pair.
 */
const coinOf = ({symbol}: {symbol: string}) => symbol.replace('USDT', '');
const grid = () => botOf(StrategyType.StrategyAIGrid);

/** Each page of a running bot and each form that edits one. The leader must run a bot that has it. */
function botPages(): Openings {
  // Kinds may share their pages. The pairs then carry the same names, and Object.fromEntries keeps
  // one opening for each name.
  const pages = Object.values(botKinds).flatMap((routes) => {
    if (!routes?.edit) return [];
    const open = (isEdit: boolean) => () => {
      // Looks for the form, not for the kind: a bot of any kind that is edited with it will do.
      const info = botWhere((kind) => botKinds[kind]?.edit === routes.edit);
      const {strategy} = info;
      const title = NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart);
      // The two pages differ in what they call info: the form gets the strategy there and the
      // whole bot as detailInfo, the detail page gets the bot itself.
      const edit = {title, info: strategy, detailInfo: info, type: StrategyWindowType.EDIT};
      return [isEdit ? edit : {title, info}, coinOf({symbol: strategy.symbols[0]!})];
    };
    return [
      [routes.detail, open(false)],
      [routes.edit, open(true)],
    ];
  });
  return Object.fromEntries(pages);
}

/**
 * Two bots are asked for, which is why the list that can release them must show 2/2.
 */
const sharedBots = async () => (await post('v1/follow', {body: {ids: [1, 2], duration: 30, kind: 0}})).data as object[];

/**
 * The names are the mail names that signIn uses. The order within a person counts, since the tests
 * run in it and some openings use what earlier ones left in the store.
 */
const PEOPLE: Record<string, Openings> = {
  trader: {
    async TrandingViewBackTest() {
      const entry = catalogueEntry({id: StrategyID.SuperTrend, kind: StrategyType.StrategyFuturesSuperTrend});
      const info = firstParameters(entry, 'BTCUSDT');
      const [start, end] = [Date.now() - 30 * 86400000, Date.now()];
      // The controller answers through a callback, whose second argument is the request body. That
      // body is what the screen expects as its parameter.
      const backTestParms = await new Promise<BackTestBody>((resolve) => {
        const done = (_: unknown, body: BackTestBody) => resolve(body);
        void TradeBackTestController.backTestSelectTime(start, end, info, undefined, done, '1h', true);
      });
      return [{info, backTestParms}, 'Net Profit'];
    },
    async SignalBackTest() {
      const {strategy} = botOf(StrategyType.StrategySignalBot);
      const {period, lang} = backTestFrame(30, false);
      // The bot's stored signal settings come first, so that the period and the scale fields
      // written after them win.
      const body = {...strategy.op, ...period, scaleStep: 0, scaleMax: 0, lang} as unknown as SignalSetup;
      const reply = await getBackTestDate(body);
      const tested = {
        symbol: strategy.symbols[0]!,
        entryFactorIds: JSON.stringify(parseEnterExitExpression(strategy.op.enterExpr)),
      };
      const run = {period: '1h', backTestDays: 30, hash: reply?.simulate?.hash};
      const bodies = {params: body, backTestParams: body, windowType: StrategyWindowType.EDIT};
      return [{...tested, info: {...tested, ...run, ...bodies} as never}, 'Net Profit'];
    },
    async BackTestAIAnalysisPanel() {
      // The hash comes from a back test that ran earlier in this list, so this opening can't run
      // on its own.
      const {hash} = store.getState().signalBackTest.backTestDatas;
      const {data} = await openai_backtest({hash: hash!}).answer;
      return [{markdownContent: data}, 'Closed trades'];
    },
    async IndicatorsignalPage() {
      await get_v2_as_signal_robot_list(INDICATOR_SIGNALS);
      const [signal] = store.getState().signal.indicatorSignalList;
      // Called for its effect: the parameters don't name the signal, yet the screen must show its
      // coin.
      onEditPattern(signal!);
      return [{logInfo: undefined}, coinOf(signal!)];
    },
    MyIndicatorSignalRecord() {
      // Reads the list that the opening of IndicatorsignalPage has asked for before.
      const [signal] = store.getState().signal.indicatorSignalList;
      return [{signalRobotId: signal!.id}, coinOf(signal!)];
    },
    IndicatorMenuPanel: () => [{openClose: 1, setParams() {}}, 'Donchian'],
    GlobalStrategyPage: () => [
      {info: catalogueEntry({kind: StrategyType.StrategySignalBot, name: 'My CTA'})},
      'My CTA',
    ],
    FollowShare: async () => [{info: (await sharedBots())[0], type: 'release', market_kind: 1}, 'BTC/USDT'],
    ReleaseTradeList: async () => [{infos: await sharedBots(), share_kind: 0}, 'Select all (2/2)'],
    ShareProfit: async () => [{info: profitLog.read(await profitLog.ask(30).answer).line}, 'Referral ID'],
    // The expected text has no tags, so the screen must render the markup instead of printing it.
    ShareNotice: () => [{mainTitle: 'Notice', content: 'Some <b>news</b>', time: 1767614399}, 'Some news'],
    Poster: () => [{info: {id: StrategyID.MartinAI, kind: StrategyType.StrategyMartin}}, 'BTC'],
    Candlestick: () => [{symbol: 'ETHUSDT', price: 2600}, 'ETH/USDT'],
    ChooseSymbols: () => [{setParams() {}, selectedSymbol: 'ETHUSDT'}, 'ETH/USDT'],
    SearcSymbols: () => [{setParams() {}}, 'BTC'],
    UpAndDonw: () => [{rangeIndex: 3, title: '5-8%'}, '5-8%'],
    MyAgencyRules: () => [{content: 'The <b>rules</b>'}, 'The rules'],
    MarkdownViewerPanel: () => [{key: 'signal_global_guide'}, 'How it works'],
    BinanceAPIEdit: () => [{api: NIM_APPMODEL.MyModelState.APIList[0]}, 'API Key'],
    Scanner: () => [{setParams() {}}, 'Photo album'],
    WebView: () => [{title: 'Guide', url: 'http://localhost/docs/'}, 'Guide'],
    // The address has to appear masked, not as it was handed over.
    SafeAuth: () => [{email: 'trader@korvane.test', setParams() {}}, 'tra**@**.test'],
    ResetPwd2: () => [{userName: 'trader@korvane.test', unEdit: true}, 'trader@korvane.test'],
    CreateAccountPanel: () => [{userName: 'trader@korvane.test', unEdit: true}, 'trader@korvane.test'],
    BindAccountPanel: () => [{userName: 'trader@korvane.test', unEdit: true}, 'trader@korvane.test'],
    EditConnectType: () => [{connectType: '1', setParams() {}}, 'Telegram'],
  },
  leader: {
    FollowMarketDetail: () => [{}, '1000PEPE'],
    ...botPages(),
    CTABotSharePanel: () => [{info: grid()}, 'Save'],
    ShareBot: () => [{info: grid()}, 'BTC/USDT'],
    ShareRobot: () => [{info: grid()}, 'BTC/USDT'],
    TradePack: () => [{info: [grid(), botOf(StrategyType.StrategyGrid)], type: 1}, 'ETH'],
    ReleasePage: async () => [{info: (await sharedBots())[0]}, 'BTC/USDT'],
    async TradeHistoryBotsDetail() {
      // The first finished bot supplies the parameters, the title and the coin to look for, so no
      // symbol is fixed here.
      const [info] = (await WebInterfaceManager.getHistoryRobots()).data;
      return [
        {info: info!, title: NIM_COMMONMANAGER.getTitleNameByKind(info!.symbol, info!.strategy.kind)},
        coinOf(info!),
      ];
    },
    TradeLog() {
      const {id, strategy} = grid();
      return [{symbol: strategy.symbols[0], strategy: id, kind: strategy.kindId, info: strategy}, 'Records'];
    },
    OrderSharePanel: async () => [{info: await rowOf(new TradeLog().pages)}, 'Save'],
  },
  agent: {
    Agency: () => [{}, 'Team (45)'],
    // Every text contains the empty string, so for this screen only the general checks of open()
    // count.
    AgencyProfitAnalysis: () => [{}, ''],
    Globalagent: () => [{}, 'V3 Privileges'],
    async AgencyMore() {
      const info = await rowOf(new Team().list);
      // The expected text comes from the same record as the parameters, so the screen must show
      // this very member.
      return [{info}, info.own_invite];
    },
    // The newest member has no records yet.
    AgencyDetail: async () => [{info: await rowOf(new Team().list, 1)}, '20.00%'],
  },
  wallet: {
    MyWaterBills: () => [{isWithdraw: true}, 'Completed'],
    async MyWithdrawDetail() {
      const info = await rowOf(withDrawalLogList('Withdraw'));
      return [{info, isWithdraw: true}, info.txhash];
    },
    MyBillingStatement: () => [{}, 'Withdrawal completed'],
    HomeConsumeEngryLog: () => [{}, 'Spot AI Grid'],
    HomePrestoreEngryLog: () => [{}, 'Referral+'],
  },
  talker: {
    HomeNotice: () => [{initialRouteName: 'Chat'}, 'Pupil 1'],
    async FeedBackDetailPage() {
      const info = await rowOf(feedbackList());
      return [{info}, 'My grid bought twice'];
    },
    FeedBackTrading: () => [{type: 1}, 'Trading Pair'],
    async InfoNewsDetail() {
      const [{title, content, time}] = (await InfoController.getMessage(0).answer).data as any[];
      return [{isHtml: true, contentTitle: title, formatContent: content, content, time}, title];
    },
    async ChatPage() {
      // The first chat that could be read gives both the ids for the screen and the partner's name
      // that it must show.
      const [chat] = readChats((await get_v2_chats_list({quantity: 45, pageNum: 0, playerIds: []}).answer).data);
      const {_id, name} = otherUserInfo(chat!);
      return [{other_id: _id, chat_id: chat!.id, to_player_name: name}, name];
    },
  },
};

async function signIn(name: string): Promise<void> {
  // Goes through the hook on globalThis, which throws when the service refuses the sign-in.
  await act(() => (globalThis as any).__signIn(`${name}@korvane.test`, 'Demo1234!'));
  await pass(3000);
  await act(() => v1_robots());
  // Faults of the sign-in stop the whole group here, before they could be blamed on a screen.
  expect(faults()).toEqual([]);
}

// The app starts once for all people, so the store and the navigation carry over from test to
// test.
beforeAll(startApp, 120000);
// Emptied before each test, so that open() looks only at the answers of this screen and of its
// opening.
beforeEach(() => void (FakeHttp.sent = []));

// The tab beneath the last screen loads at the return to it.
afterAll(() => pass(1000));

const FAILED = /Try again/;
/**
 * Signs of a value that was printed without being there or without being formatted. Infinity is
 * allowed before " Grid", where it belongs to a name.
 */
const BROKEN = /NaN|undefined|\bnull\b|\[object|Infinity(?! Grid)|Invalid Date/;
/**
 * A text key that was shown instead of its text, such as common_close. The same word within an
 * address or a path, after a slash or before an @, doesn't count.
 */
const BARE_KEY = /errorcode\.|(?<![\w@./=-])[a-z][a-zA-Z0-9]*_[a-zA-Z]\w*(?![\w@/])/;
/** What an answer begins with that is no success. */
const REFUSED = /^\{"code":(?!0\b)/;

/** Opens the screen, and gives its texts. */
async function open(name: string, params: object): Promise<string> {
  act(() => rootNavigate(name as PlainRoute, params));
  await pass(3000);
  const texts = drawnTexts();
  // An answer that begins with {"code":0 passes, one that begins with {"code":401 is listed by its
  // address.
  const refused = FakeHttp.sent.filter(({responseText}) => REFUSED.test(responseText)).map(({url}) => url);
  // A pattern without a match gives undefined, which the filter below removes. What is left names
  // the faults, the refused addresses and the offending text in the test's message.
  const wrong = [...faults(), ...refused, FAILED.exec(texts)?.[0], BROKEN.exec(texts)?.[0]];
  // One page of development builds lists the pictures by their names.
  if (name !== 'PicturePage') wrong.push(BARE_KEY.exec(texts)?.[0]);
  // Texts and route are read before the return, which would replace them with those of the screen
  // beneath.
  const route = shownScreen();
  // The expectations follow the return, so a failing screen isn't left open under the next one.
  act(() => rootNavigation()?.popToTop());
  expect(wrong.filter(Boolean)).toEqual([]);
  // Catches a screen that sent the user elsewhere, even if the other one has no faults.
  expect(route).toBe(name);
  return texts;
}

// The trader opens all others.
const isListed = (name: string) => Object.values(PEOPLE).some((pages) => name in pages);
// Any tab or route that no person lists is opened by the trader without parameters. A new screen
// is thus tested without an entry, and needs one as soon as it can't do without parameters. This
// must run before describe.each reads the lists.
for (const name of [...tabNames(), ...Object.keys(ROUTES)]) {
  if (!isListed(name)) Object.assign(PEOPLE.trader!, {[name]: () => [{}, '']});
}

describe.each(Object.entries(PEOPLE))('%s opens', (person, pages) => {
  beforeAll(() => signIn(person), 120000);
  test.each(Object.entries(pages))(
    '%s',
    async (name, opening) => {
      // The opening runs within act, because its requests can change the store while the app is
      // mounted.
      const [params, shown] = await act(async () => opening());
      expect(await open(name, params)).toContain(shown);
    },
    60000,
  );
});
