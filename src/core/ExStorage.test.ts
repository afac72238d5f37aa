/*
 * Runs the settings store against a disk held in memory. Each `launch` makes a new store over the
 * same `mockDisk`, which serves as a restart or as a second tab. The tests follow values from
 * `setSSDValue` to the disk and back through `init`, then let the disk fail, hang or change under
 * another tab, to see whose session remains and which tab may go on. Writes reach the disk later
 * than the call, so a test lets them settle before it looks there.
 */
import {storage} from '../platform/storage';
import {ExEventEmitter} from './ExEventEmitter';
import {ExStorage} from './ExStorage';
import {fillRegistry} from './registry';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`. The map is touched when a store calls in, long after it was made.
 */
const mockDisk = new Map<string, string>();
jest.mock('../platform/storage', () => ({
  // The text of the error decides: 'server lost' means the page can't reach its store again, while
  // 'full', 'locked' and 'closed' are ordinary failures.
  isLostForPage: (error: unknown) => /lost/.test(String(error)),
  storage: {
    getItem: async (key: string) => mockDisk.get(key) ?? null,
    // Reads, changes and writes without an await in between, so two stores can't slip between each
    // other's read and write. The change gets what is on the disk now, not what the store once
    // loaded.
    async changeItem([key]: string[], change: (stored: (string | null)[]) => string) {
      mockDisk.set(key!, change([mockDisk.get(key!) ?? null]));
    },
  },
}));
/**
 * One note for all stores and apart from the disk, so it still tells of a sign-in or sign-out when
 * `storage` fails.
 */
let mockNote: string | null = null;
jest.mock('../platform/otherTabs', () => ({
  hasOtherTabs: true,
  // Neither of these two does anything, so a tab gets no word from the other and learns of its
  // changes from the disk or the note.
  tellOtherTabs() {},
  watchOtherTabs() {},
  noteSignIn: (person: string) => (mockNote = person),
  notedSignIn: () => mockNote,
}));

/** A store as the next launch makes it. */
const launch = () => new ExStorage();
/**
 * A timer fires after all promise steps already under way, which is enough for a write to this
 * disk. Under fake timers it would never resolve, so those tests advance the clock instead.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

/**
 * The session alone would count as a renewal for the same person; `beginSignIn` is what marks a
 * new one.
 */
const signIn = (tab: ExStorage, session: string) => {
  tab.setSSDValue('session', session);
  tab.signedIn.beginSignIn();
};

beforeEach(() => {
  mockDisk.clear();
  mockNote = null;
});

test('values come back at the next launch as they were stored', async () => {
  const first = launch();
  first.setSSDValue('flag', false);
  first.setSSDValue('record', {time: 1, nums: [1, 2]});
  first.setSSDValue('text', '7');
  first.setSSDValue('gone', 'x');
  // Lets 'gone' reach the disk first, so that its removal has to be written as well and isn't just
  // a value that was never stored.
  await settle();
  first.setSSDValue('gone', undefined);
  await settle();

  const second = launch();
  expect([second.isInitzation, second.getSSDValue('text')]).toEqual([false, undefined]);
  await second.init();
  expect(['flag', 'record', 'text', 'gone'].map((key) => second.getSSDValue(key))).toEqual([
    false,
    {time: 1, nums: [1, 2]},
    '7',
    undefined,
  ]);
  expect([second.hasSSDKey('flag'), second.hasSSDKey('gone')]).toEqual([true, false]);
});

test('what is written while the old settings load wins over them', async () => {
  mockDisk.set('settings', '{"language": "en", "kept": 1}');
  const store = launch();
  const finished = jest.fn();
  store.addOnceEventListener(ExStorage.EX_STORAGE_INIT_HAS_FINISH, finished);
  // Not awaited yet, so the next write lands while the old settings are still on their way.
  const loading = store.init();
  store.setSSDValue('language', 'de');
  await loading;
  expect([store.getSSDValue('language'), store.getSSDValue('kept')]).toEqual(['de', 1]);
  expect(finished).toHaveBeenCalledTimes(1);
  await settle();
  expect(JSON.parse(mockDisk.get('settings') ?? '')).toEqual({language: 'de', kept: 1});
});

test('unreadable settings are no reason not to start', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  mockDisk.set('settings', '{broken');
  const store = launch();
  await store.init();
  expect([store.isInitzation, store.isDamaged]).toEqual([true, true]);
});

test('settings that the device fails to hand out once are not written over', async () => {
  mockDisk.set('settings', '{"session": "kept"}');
  // Fails one read only. The later write gets the stored text through `changeItem`, and so the
  // session survives although this store never loaded it.
  jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('locked'));
  const store = launch();
  await store.init();
  store.setSSDValue('language', 'de');
  await settle();
  expect(JSON.parse(mockDisk.get('settings') ?? '')).toEqual({session: 'kept', language: 'de'});
});

test('a sign-out that a full device refuses is told once, and stored when there is room again', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'log').mockImplementation(() => {});
  const alert = jest.fn();
  fillRegistry({Alert: {alert} as never, LANAGER_STR: (key) => key});
  mockDisk.set('settings', '{"session": "ann"}');
  const store = launch();
  await store.init();
  const refusing = jest.spyOn(storage, 'changeItem').mockRejectedValue(new Error('full'));
  store.setSSDValue('language', 'de');
  await jest.advanceTimersByTimeAsync(0);
  // A refused language is no cause for an alert; a refused sign-out is, as the account would be
  // open again at the next start.
  expect(alert).not.toHaveBeenCalled();
  store.setSSDValue('session', '');
  // Long enough for repeated attempts, which must not repeat the alert.
  await jest.advanceTimersByTimeAsync(20000);
  expect(alert).toHaveBeenCalledTimes(1);
  refusing.mockRestore();
  // Both refused changes arrive now, also the language that nobody was told about.
  await jest.advanceTimersByTimeAsync(10000);
  jest.useRealTimers();
  expect(JSON.parse(mockDisk.get('settings')!)).toEqual({session: '', language: 'de'});
});

test.each<[string, (store: ExStorage) => void, boolean, string[]]>([
  ['a sign-out restarts it', (store) => store.signedIn.endSession(), true, []],
  ['a sign-in offers a restart', (store) => signIn(store, 'bob'), false, ['auth_session_needs_restart']],
  ['a renewed session needs none', (store) => store.setSSDValue('session', 'ann2'), false, []],
])('in a page whose store is lost %s', async (_, act, restarts, told) => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  // Resolves without a button, so the offered restart isn't accepted and the sign-in case expects
  // the page to go on.
  const alert = jest.fn().mockResolvedValue(undefined);
  fillRegistry({Alert: {alert} as never, LANAGER_STR: (key) => key, NIM_ALERT_BTN_TYPE: {OK: 1} as never});
  mockDisk.set('settings', '{"session": "ann"}');
  const store = launch();
  await store.init();
  const lost = jest.spyOn(storage, 'changeItem').mockRejectedValue(new Error('server lost'));
  act(store);
  await settle();
  lost.mockRestore();
  expect([store.signedIn.isOver, alert.mock.calls.map(([{message}]) => message)]).toEqual([restarts, told]);
});

// The last column lists the saved accounts that remain. Ann's sign-out removes ann and leaves eve;
// bob's sign-in removes nobody; after eve's sign-in and sign-out none is left, and the setting is
// an empty text rather than an empty list.
test.each<[string, (store: ExStorage) => void, string[]]>([
  ['sign-out', (store) => store.signedIn.endSession(), ['eve']],
  ['sign-in', (store) => signIn(store, 'bob'), ['ann', 'eve']],
  ['sign-in and a sign-out', (store) => (signIn(store, 'eve'), store.signedIn.endSession()), []],
])(
  'after a %s that the store never took, the next start opens no account, and saved ones stay unless they signed out',
  async (_, act, kept) => {
    const savedAs = (names: string[]) => JSON.stringify(names.map((cookie) => ({cookie})));
    mockDisk.set('settings', JSON.stringify({session: 'ann', language: 'de', AccountsData: savedAs(['ann', 'eve'])}));
    const store = launch();
    await store.init();
    // The write neither succeeds nor fails, so no error handling can help, and the next start has
    // only the note to go by.
    const silent = jest.spyOn(storage, 'changeItem').mockReturnValue(new Promise(() => {}));
    act(store);
    await settle();
    silent.mockRestore();
    const next = launch();
    await next.init();
    expect(['session', 'language', 'AccountsData'].map((key) => next.getSSDValue(key))).toEqual([
      '',
      'de',
      kept.length > 0 ? savedAs(kept) : '',
    ]);
  },
);

// The stored sign-in carries the time 2000. A note from 1000 is older and changes nothing; one
// from 3000 tells of a change the disk never got, so the session and the saved accounts are
// dropped.
test.each<[string, string | null, string]>([
  ['of a sign-in before it', '1000.0.4', 'bob'],
  ['of a sign-out before it', '1000.visitor', 'bob'],
  ['of a sign-out after it', '3000.visitor', ''],
  ['of a sign-in after it', '3000.0.4', ''],
  ['without a time, as older versions made it for a sign-out', 'visitor', ''],
  ['without a time, as older versions made it for a member', 'member', 'bob'],
  ['that is missing', null, 'bob'],
])('beside a note %s (%j) the stored session is %j', async (_, note, session) => {
  mockDisk.set('settings', '{"session": "bob", "signIn": "2000.0.5", "AccountsData": "bob"}');
  mockNote = note;
  const store = launch();
  await store.init();
  expect([store.getSSDValue('session'), store.getSSDValue('AccountsData')]).toEqual([session, session]);
  // No note that was there at the start may bring about a restart, or there would be no end of them.
  expect(await store.signedIn.isSamePerson()).toBe(true);
});

test('the start waits five seconds for a store that doesn’t answer', async () => {
  jest.useFakeTimers();
  jest.spyOn(storage, 'getItem').mockReturnValueOnce(new Promise(() => {}));
  const wentOn = jest.fn();
  void launch().initInTime().then(wentOn);
  // One millisecond short of the limit, so that the next step shows the wait ends at five seconds
  // and not before.
  await jest.advanceTimersByTimeAsync(4999);
  expect(wentOn).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  jest.useRealTimers();
  expect(wentOn).toHaveBeenCalled();
});

test('a record that was read can be changed without changing the setting', async () => {
  const store = launch();
  const record = {count: 1};
  store.setSSDValue('record', record);
  // Changes the object that was handed in, and the next line one that was handed out: the store
  // must copy in both directions.
  record.count = 2;
  store.getSSDValue('record').count = 3;
  expect(store.getSSDValue('record')).toEqual({count: 1});
});

describe('two tabs of a browser', () => {
  async function openTabs(session = '') {
    const tabs = [launch(), launch()] as const;
    // The first tab signs in before either has loaded, and the write settles first, so both tabs
    // start from the same stored session.
    if (session) signIn(tabs[0], session);
    await settle();
    await Promise.all(tabs.map((tab) => tab.init()));
    return tabs;
  }

  test('write only what was set in them, and take over the rest', async () => {
    const [a, b] = await openTabs();
    const heard = jest.fn();
    ExEventEmitter.addListener('language', heard);
    a.setSSDValue('language', 'de');
    await settle();
    b.setSSDValue('colours', 2);
    await settle();
    expect(JSON.parse(mockDisk.get('settings')!)).toEqual({language: 'de', colours: 2});
    a.setSSDValue('language', 'fr');
    await settle();
    // Asking this makes the tab look at the disk, and on the way it takes over the 'fr' set in the
    // other one.
    await b.signedIn.isSamePerson();
    // Both stores share one bus here, so two calls for two changes mean that no change was
    // announced twice.
    expect([b.getSSDValue('language'), heard.mock.calls]).toEqual(['fr', [['de'], ['fr']]]);
  });

  // The last pair says for each tab whether it may go on. A renewal can't revive a session that
  // was ended, and a sign-out ends only the session its own tab knew: bob's stays.
  test.each<[string, string, (a: ExStorage, b: ExStorage) => void, string, [boolean, boolean]]>([
    [
      'a renewed session after a sign-out',
      'ann',
      (a, b) => (a.signedIn.endSession(), b.setSSDValue('session', 'ann2')),
      '',
      [true, false],
    ],
    [
      'a sign-out after another’s sign-in',
      'ann',
      (a, b) => (signIn(a, 'bob'), b.signedIn.endSession()),
      'bob',
      [true, false],
    ],
    ['two sign-ins at once', '', (a, b) => (signIn(a, 'ann'), signIn(b, 'bob')), 'bob', [false, true]],
    ['a session renewed by a start', 'ann', (a) => a.setSSDValue('session', 'ann2'), 'ann2', [true, true]],
    ['the sign-out of a visitor', '', (a) => a.signedIn.endSession(), '', [true, true]],
  ])('%s', async (_name, before, act, session, goOn) => {
    const tabs = await openTabs(before);
    // Both tabs act before any write has settled, so the second one doesn't know yet what the
    // first did.
    act(...tabs);
    await settle();
    const next = launch();
    await next.init();
    expect(next.getSSDValue('session') ?? '').toBe(session);
    expect(await Promise.all(tabs.map((tab) => tab.signedIn.isSamePerson()))).toEqual(goOn);
    // Read again after the tabs were asked, as a tab that is out of date must not write its own
    // session back.
    expect(JSON.parse(mockDisk.get('settings')!).session).toBe(session);
    for (const tab of tabs.filter((_, place) => goOn[place])) expect(tab.getSSDValue('session') ?? '').toBe(session);
  });

  test('one that starts before the other’s sign-in is stored costs no saved accounts', async () => {
    mockDisk.set('settings', '{"session": "ann", "signIn": "1000.0.1"}');
    // Newer than the stored sign-in, so this tab starts without ann's session and accounts. Were
    // it to write that emptiness along with the language, bob's stored sign-in and both saved
    // accounts would be gone.
    mockNote = '2000.0.2';
    const early = launch();
    await early.init();
    const stored = '{"session":"bob","signIn":"2000.0.2","AccountsData":"bob, ann"}';
    mockDisk.set('settings', stored);
    early.setSSDValue('language', 'de');
    await settle();
    expect([JSON.parse(mockDisk.get('settings')!), early.signedIn.isOver]).toEqual([
      {...JSON.parse(stored), language: 'de'},
      true,
    ]);
  });

  test.each<[string, (a: ExStorage) => void]>([
    ['sign-out', (a) => a.signedIn.endSession()],
    ['sign-in', (a) => signIn(a, 'bob')],
  ])('a %s ends the other one also where the store fails and the clock was set back', async (_, act) => {
    jest.spyOn(console, 'log').mockImplementation(() => {});
    fillRegistry({Alert: {alert() {}} as never, LANAGER_STR: (key) => key});
    const [a, b] = await openTabs('ann');
    // The note of ann's sign-in bears a far later time than this. The new note must still count as
    // the newer one, so the clock alone can't decide its time.
    jest.spyOn(Date, 'now').mockReturnValue(1000);
    // With reading and writing both refused, the note is the only way left for the other tab to
    // learn of the change.
    const failing = [
      jest.spyOn(storage, 'changeItem').mockRejectedValue(new Error('full')),
      jest.spyOn(storage, 'getItem').mockRejectedValue(new Error('closed')),
    ];
    act(a);
    await settle();
    expect([await a.signedIn.isSamePerson(), await b.signedIn.isSamePerson()]).toEqual([true, false]);
    failing.forEach((spy) => spy.mockRestore());
    const next = launch();
    await next.init();
    // The disk still holds ann, but the note outranks it. The new start has taken that into
    // account, so it needn't restart again.
    expect([next.getSSDValue('session'), await next.signedIn.isSamePerson()]).toEqual(['', true]);
  });
});
