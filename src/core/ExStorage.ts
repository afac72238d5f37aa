import {hasOtherTabs, notedSignIn, noteSignIn, tellOtherTabs, watchOtherTabs} from '../platform/otherTabs';
import {storage} from '../platform/storage';
import {EventProtocol} from './EventProtocol';
import {ExEventEmitter} from './ExEventEmitter';
import {Logger} from './helpers/Logger';
import {Alert, LANAGER_STR} from './registry';

type Settings = Record<string, unknown>;

/** All settings lie in one entry of the device's store. */
export const SETTINGS_ENTRY = 'settings';
const LONGEST_WAIT = 5000;
/** A store that doesn't answer holds a request back for so long. */
const LONGEST_CHECK = 1000;
/** People may have freed some space by then. */
const RETRY_AFTER = 10000;

const SESSION = 'session';
/** The accounts that signed in here, with their sessions. */
export const SAVED_ACCOUNTS = 'AccountsData';
/** Made anew by each sign-in. The session alone wouldn't do: the service may renew it at a start. */
const SIGN_IN = 'signIn';

/**
 * The settings of the app: loaded once per launch, then read at once. Values come back as they were
 * stored: a text, a number, a boolean, a list or a record.
 *
 * The tabs of a browser share them, so each writes only what was set in it, over what is stored by then. Once another
 * tab has signed out or in, this one writes no session any more, and `whenPersonChanged` resolves.
 */
export class ExStorage extends EventProtocol {
  static readonly TAG = 'ExStorage';
  static readonly EX_STORAGE_INIT_HAS_FINISH = 'EX_STORAGE_INIT_HAS_FINISH';
  private static _instance: ExStorage | null = null;

  static get instance(): ExStorage {
    ExStorage._instance ??= new ExStorage();
    return ExStorage._instance;
  }

  isInitzation = false;
  /** The saved settings were there, but can't be read. */
  isDamaged = false;
  private values = new Map<string, unknown>();
  /** What was set here and isn't stored yet. */
  private unsaved = new Map<string, unknown>();
  /** The stored text that `values` were last taken from. */
  private taken: string | null = null;
  private waiting: Promise<void> | null = null;
  private loading: Promise<void> | null = null;
  private isSaving = false;
  private checking: Promise<void> | null = null;
  private changed = false;
  private retry: ReturnType<typeof setTimeout> | undefined = undefined;
  private hasTold = false;

  /** Who is signed in here, as `personOf` tells it; nothing before the settings were read. */
  private person: string | undefined = undefined;
  private isOver = false;
  /** The stored session is only the other tabs'. */
  hasLeftSession = false;
  private leftBy: number | undefined = undefined;
  private tellPersonChanged = () => {};
  readonly whenPersonChanged = new Promise<void>((resolve) => (this.tellPersonChanged = resolve));

  /** Loads the saved settings. A second call waits for the first. */
  init(): Promise<void> {
    this.loading ??= this.load();
    return this.loading;
  }

  /** As `init`, for the start of the app: it goes on without a store that doesn't answer within five seconds. */
  initInTime(): Promise<void> {
    this.waiting ??= inTime(this.init(), LONGEST_WAIT);
    return this.waiting;
  }

  getSSDValue<Value = any>(key: string): Value | undefined {
    const value = key === SESSION && this.hasLeftSession ? '' : this.values.get(key);
    return copy(value) as Value | undefined;
  }

  /** Nothing (null or undefined) empties the key. */
  setSSDValue(key: string, value: unknown): void {
    const own = copy(value);
    if (key === SESSION) this.hasLeftSession = false;
    if (key === SIGN_IN || (key === SESSION && !value)) this.leftBy = undefined;
    this.values.set(key, own);
    this.unsaved.set(key, own);
    this.changed = true;
    if (!this.isSaving) void this.write();
  }

  hasSSDKey(key: string): boolean {
    const value = this.values.get(key);
    return value !== undefined && value !== null;
  }

  /** Tells the other tabs that the session, which is set together with this, is somebody else's. */
  beginSignIn(): void {
    if (!hasOtherTabs) return;
    const signIn = `${Date.now()}.${Math.random()}`;
    noteSignIn(signIn);
    this.setSSDValue(SIGN_IN, signIn);
  }

  endSession(): void {
    noteSignIn(VISITOR);
    this.setSSDValue(SESSION, '');
  }

  /**
   * From here on this tab has no session, until somebody signs in. The stored one stays, for the other tabs and for
   * the next start.
   */
  leaveSession(userId: number | undefined): void {
    this.hasLeftSession = true;
    this.leftBy = userId;
  }

  /** Whether this user comes back to the session that the tab has left, where other tabs may still be at work. */
  isLeftBy(userId = 0): boolean {
    return userId > 0 && this.leftBy === userId;
  }

  /** False once another tab has signed out or in. It looks at the store, as that tab's message may be late. */
  async isSamePerson(): Promise<boolean> {
    if (hasOtherTabs && this.person !== undefined) {
      this.checking ??= this.follow().finally(() => (this.checking = null));
      await inTime(this.checking, LONGEST_CHECK);
    }
    return !this.isOver;
  }

  /** Whether the stored settings are still those of the person who is signed in here. */
  isOwn(stored: string | null): boolean {
    return this.person === undefined || personOf(parse(stored)) === this.person;
  }

  private async load(): Promise<void> {
    try {
      const text = await storage.getItem(SETTINGS_ENTRY);
      this.isDamaged = !parse(text);
      if (this.isDamaged) throw new Error('they are no record');
      // What was written before the old settings arrived is newer than they are.
      this.take(text);
      this.dropEndedSession();
    } catch (error) {
      Logger.Error(`The saved settings can't be read: ${error}`, ExStorage);
    }
    watchOtherTabs(() => void this.isSamePerson());
    this.isInitzation = true;
    this.dispatchEvent({name: ExStorage.EX_STORAGE_INIT_HAS_FINISH});
  }

  /**
   * The store may have taken no sign-out, or not the sign-in after it. Whoever has left then also stands among the saved
   * accounts, where a tap would sign him in. The next write takes both away.
   */
  private dropEndedSession(): void {
    if ((notedSignIn() ?? this.person) === this.person || this.unsaved.has(SESSION)) return;
    for (const key of [SESSION, SAVED_ACCOUNTS]) {
      this.values.set(key, '');
      this.unsaved.set(key, '');
    }
  }

  private take(stored: string | null): void {
    const settings = parse(stored) ?? {};
    this.taken = stored;
    this.person = personOf(settings);
    this.values = new Map([...Object.entries(settings), ...this.unsaved]);
  }

  private async follow(): Promise<void> {
    const stored = await storage.getItem(SETTINGS_ENTRY);
    if (stored === this.taken || this.isOver) return;
    // A sign-in that is still to be written wins.
    if (!this.isOwn(stored) && !isSignIn(this.unsaved)) {
      this.leave();
      return;
    }
    this.takeOver(stored);
  }

  /** What other tabs have set is told under the names of the settings. */
  private takeOver(stored: string | null): void {
    const before = this.values;
    this.take(stored);
    for (const [key, value] of this.values) {
      if (JSON.stringify(value) !== JSON.stringify(before.get(key))) ExEventEmitter.emit(key, copy(value));
    }
  }

  private leave(): void {
    this.isOver = true;
    this.tellPersonChanged();
  }

  /** Writes one state after the other; changes made meanwhile go into the next one. */
  private async write(): Promise<void> {
    this.isSaving = true;
    await this.init();
    while (this.changed && !this.isOver) {
      this.changed = false;
      const own = new Map(this.unsaved);
      try {
        await this.lay(own);
        // Set anew meanwhile, a key stays.
        for (const [key, value] of own) if (this.unsaved.get(key) === value) this.unsaved.delete(key);
        tellOtherTabs();
        this.hasTold = false;
      } catch (error) {
        Logger.Error(`The settings can't be saved: ${error}`, ExStorage);
        this.tellLostSession(own);
        clearTimeout(this.retry);
        this.retry = setTimeout(() => {
          this.changed = true;
          if (!this.isSaving) void this.write();
        }, RETRY_AFTER);
      }
    }
    this.isSaving = false;
  }

  /** A lost setting is a nuisance, but the next start may open the account that somebody has left. */
  private tellLostSession(unsaved: Map<string, unknown>): void {
    const stored = parse(this.taken)?.[SESSION] ?? '';
    if (this.hasTold || !unsaved.has(SESSION) || unsaved.get(SESSION) === stored) return;
    this.hasTold = true;
    void Alert.alert({message: LANAGER_STR('auth_session_not_saved'), cancelShown: false});
  }

  /** Settings that the device fails to hand out are still there: then nothing is written over them. */
  private async lay(own: Map<string, unknown>): Promise<void> {
    let written = '';
    let isSamePerson = true;
    await storage.changeItem([SETTINGS_ENTRY], ([stored]) => {
      const settings = parse(stored) ?? {};
      isSamePerson = this.isOwn(stored) || isSignIn(own);
      if (!isSamePerson) noteSignIn(personOf(settings));
      const session = isSamePerson ? {} : {[SESSION]: settings[SESSION], [SIGN_IN]: settings[SIGN_IN]};
      written = JSON.stringify({...settings, ...Object.fromEntries(own), ...session});
      return written;
    });
    if (isSamePerson) this.takeOver(written);
    else this.leave();
  }
}

/** Nothing for a text that is no record. */
function parse(text: string | null): Settings | undefined {
  try {
    const saved: unknown = JSON.parse(text || '{}');
    return saved && typeof saved === 'object' ? (saved as Settings) : undefined;
  } catch {
    return undefined;
  }
}

const VISITOR = 'visitor';

/** Each sign-in has a number, and all visitors are one. */
const personOf = (settings: Settings = {}): string =>
  settings[SESSION] ? String(settings[SIGN_IN] ?? 'member') : VISITOR;

/** One that a full store has kept waiting is over once somebody has signed in after it. */
function isSignIn(own: Map<string, unknown>): boolean {
  const signIn = own.get(SIGN_IN);
  return Boolean(own.get(SESSION) && signIn) && (notedSignIn() ?? signIn) === signIn;
}

/** Settles with `work`, or without it after the time. */
function inTime(work: Promise<void>, limit: number): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(resolve, limit);
    const end = () => {
      clearTimeout(timer);
      resolve();
    };
    work.then(end, end);
  });
}

/** Records are copied both ways, so that nobody changes a setting by changing what he read. */
function copy(value: unknown): unknown {
  return typeof value === 'object' && value !== null ? JSON.parse(JSON.stringify(value)) : value;
}
