/*
 * Runs a real `HomeController` against a fake app model and a fake view. What the controller sets
 * lands in `screen`, from which the view's `tabIndex` is read back, so a tab change takes effect
 * at once. Timers are fake and move only when a test advances them; the shared objects are
 * refilled before each test, except `today`, which keeps its mail count.
 */
import {fillRegistry, type Registry} from '../../core/registry';
import {HomeController, type HomeView, type HomeViewChange} from './HomeController';
import {GUIDE_STEP_STATUS, type HomeModeState} from './HomeModeState';

jest.mock('../../ui/panels/showLoginRegisterPanel', () => ({showLoginRegisterPanel: jest.fn()}));

const userInfo = {id: 0, api: '', robots: 0};
const popups: number[] = [];
const today = {id: 0, popuNoticeCount: 0};
const listeners: Record<string, (event: object) => void> = {};
const screen: Partial<HomeViewChange> = {};
let controller: HomeController;

beforeEach(() => {
  jest.useFakeTimers();
  popups.length = 0;
  Object.assign(userInfo, {id: 0, api: '', robots: 0});
  Object.assign(screen, {initLoading: undefined, tabIndex: 0});
  fillRegistry({
    NIM_NETMANAGER: {cookie: ''} as never,
    NIM_APPMODEL: {
      AuthState: {userInfo},
      get isLogin() {
        return userInfo.id > 0;
      },
      addEventListener: (name: string, listener: () => void) => (listeners[name] = listener),
      InfoModelState: {messageList: [{id: 5}], noticeList: []},
      CommonState: {initNowEmailDayCfg: () => today},
      // Writes the count back, as the next visit reads it from `today`; otherwise every visit
      // would count as the first.
      showunReadEmailPopu: ({id}: {id: number}, count: number) => {
        popups.push(count);
        Object.assign(today, {id, popuNoticeCount: count});
      },
    },
    LANAGER_STR: (key: string) => key,
  } as unknown as Partial<Registry>);
  controller = new HomeController();
  const view: HomeView = {
    state: {
      routes: [{key: 'MyMarket'}, {key: 'UsdtMarket'}, {key: 'Index'}],
      isFuture: true,
      get tabIndex() {
        return screen.tabIndex ?? 0;
      },
    },
    // `applied` runs at once, and with it the spinner's time limit starts.
    setState(change, applied) {
      Object.assign(screen, change);
      applied?.();
    },
    pricesService: jest.fn(),
  };
  controller.setup(view, {} as HomeModeState);
});

test('the marquee shows the three newest notices, each on one line', () => {
  const notices = [5, 9, 7, 1].map((time) => ({time, title: `at\n ${time}`}));
  listeners['v2/nas/auth/common/notice']!({data: notices});
  expect(screen.marqueList).toEqual(['at 9', 'at 7', 'at 5']);
  // Sorting works on a copy, so the model's own list keeps its order.
  expect(notices[0]!.time).toBe(5);
});

// The third visit would make the count 3, over the limit of 2, and sets no timer.
test('the same mail pops up twice a day', () => {
  for (let focus = 0; focus < 4; focus++) {
    controller.checkEmailPopu();
    jest.advanceTimersByTime(800);
  }
  expect(popups).toEqual([1, 2]);
});

test('menus and first steps follow what the user has', () => {
  const look = () => [
    HomeController.checkGuideStep(),
    controller.HomeMenus.map(({clickName}) => clickName).slice(1, 3),
  ];
  expect(look()).toEqual([GUIDE_STEP_STATUS.REG, ['APIManagered', 'HomeGuideVideos']]);
  userInfo.id = 1;
  expect(look()[0]).toBe(GUIDE_STEP_STATUS.BIND_API);
  userInfo.api = 'ok';
  expect(look()).toEqual([GUIDE_STEP_STATUS.START_BOT, ['Agency', 'HomeGuideVideos']]);
  userInfo.robots = 2;
  expect(look()).toEqual([GUIDE_STEP_STATUS.DONE, ['Agency', 'Globalagent']]);
  // 184 + 75 + 8 = 267; the strip of first steps adds 110.
  expect(
    [GUIDE_STEP_STATUS.DONE, GUIDE_STEP_STATUS.REG].map((step) => controller.getCollapsableBarHeight(step)),
  ).toEqual([267, 377]);
});

test('a tab spins until its first data, once, and for 15 seconds at most', () => {
  controller.jumpTab(0, 1);
  // A price list adds its 32 high header to the tab bar's 50; `Index` has none.
  expect(screen).toMatchObject({tabIndex: 1, tabBarHeight: 82, initLoading: true});
  jest.advanceTimersByTime(15000);
  expect(screen.initLoading).toBe(false);
  // `MyMarket` counted as loaded when the first jump left it, so it doesn't spin.
  controller.jumpTab(1, 0);
  expect(screen.initLoading).toBe(false);
  controller.jumpTab(0, 2);
  expect(screen).toMatchObject({tabBarHeight: 50, initLoading: true});
  controller.hideInitLoading('Index');
  expect(screen.initLoading).toBe(false);
  // There is no route 7, so the jump ends before any state changes.
  controller.jumpTab(2, 7);
  expect(screen.tabIndex).toBe(2);
});

test('a banner that needs an account goes on after the sign-in, once', () => {
  const onPress = jest.fn();
  controller.__bannerClick({name: 'banner0', isLogin: true, onPress});
  expect(onPress).not.toHaveBeenCalled();
  // The panel is mocked, so the test itself reports the sign-in. The first call clears the waiting
  // action before running it, and the second finds nothing.
  controller._handleFinishFun();
  controller._handleFinishFun();
  expect(onPress).toHaveBeenCalledTimes(1);
});
