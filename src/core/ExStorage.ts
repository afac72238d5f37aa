import {tellOtherTabs, watchOtherTabs} from '../platform/otherTabs';
import {storage} from '../platform/storage';
import {EventProtocol} from './EventProtocol';
import {ExEventEmitter} from './ExEventEmitter';
import {Logger} from './helpers/Logger';
import {SAVED_ACCOUNTS, SESSION, SignedIn, signInOf, type Settings} from './SignedIn';

/** All settings lie in one entry of the device's store. */
export const SETTINGS_ENTRY = 'settings';
const LONGEST_WAIT = 5000;
/** A store that doesn't answer holds a request back for so long. */
const LONGEST_CHECK = 1000;
/** People may have freed some space by then. */
const RETRY_AFTER = 10000;

/**
 * The settings of the app: loaded once per launch, then read at once. Values come back as they were
 * stored: a text, a number, a boolean, a list or a record.
 *
 * The tabs of a browser share them, so each writes only what was set in it, over what is stored by then, and no session
 * once another tab has signed out or in (`SignedIn`).
 */
export class ExStorage extends EventProtocol {
  static readonly TAG = 'ExStorage';
  static readonly EX_STORAGE_INIT_HAS_FINISH = 'EX_STORAGE_INIT_HAS_FINISH';
  private static _instance: ExStorage | null = null;

  static get instance(): ExStorage {
    ExStorage._instance ??= new ExStorage();
    return ExStorage._instance;
  }

  readonly signedIn = new SignedIn(this);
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
  private following: Promise<void> | null = null;
  private changed = false;
  private retry: ReturnType<typeof setTimeout> | undefined = undefined;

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
    const value = key === SESSION && this.signedIn.hasLeftSession ? '' : this.values.get(key);
    return copy(value) as Value | undefined;
  }

  /** Nothing (null or undefined) empties the key. */
  setSSDValue(key: string, value: unknown): void {
    const own = copy(value);
    if (key === SESSION) this.signedIn.hasLeftSession = false;
    this.values.set(key, own);
    this.unsaved.set(key, own);
    this.changed = true;
    if (!this.isSaving) void this.write();
  }

  hasSSDKey(key: string): boolean {
    const value = this.values.get(key);
    return value !== undefined && value !== null;
  }

  /** Takes over what other tabs have set, if the store hands it out in time. */
  follow(): Promise<void> {
    this.following ??= this.readAnew().finally(() => (this.following = null));
    return inTime(this.following, LONGEST_CHECK);
  }

  /** Whether the stored settings are still those of the person who is signed in here. */
  isOwn(stored: string | null): boolean {
    return this.signedIn.isOwn(parse(stored));
  }

  private async load(): Promise<void> {
    try {
      const text = await storage.getItem(SETTINGS_ENTRY);
      this.isDamaged = !parse(text);
      if (this.isDamaged) throw new Error('they are no record');
      // What was written before the old settings arrived is newer than they are.
      this.take(text);
    } catch (error) {
      Logger.Error(`The saved settings can't be read: ${error}`, ExStorage);
    }
    watchOtherTabs(() => void this.signedIn.isSamePerson());
    this.isInitzation = true;
    this.dispatchEvent({name: ExStorage.EX_STORAGE_INIT_HAS_FINISH});
  }

  private take(stored: string | null): void {
    const settings = parse(stored) ?? {};
    this.taken = stored;
    if (!this.signedIn.take(settings) && !this.unsaved.has(SESSION)) {
      this.unsaved.set(SESSION, '');
      this.unsaved.set(SAVED_ACCOUNTS, this.signedIn.accountsLeft(settings));
    }
    this.values = new Map([...Object.entries(settings), ...this.unsaved]);
  }

  private async readAnew(): Promise<void> {
    const stored = await storage.getItem(SETTINGS_ENTRY);
    if (stored === this.taken || this.signedIn.isOver) return;
    if (this.signedIn.isOwn(parse(stored), this.unsaved)) this.takeOver(stored);
    else this.signedIn.giveWay();
  }

  /** What other tabs have set is told under the names of the settings. */
  private takeOver(stored: string | null): void {
    const before = this.values;
    this.take(stored);
    for (const [key, value] of this.values) {
      if (JSON.stringify(value) !== JSON.stringify(before.get(key))) ExEventEmitter.emit(key, copy(value));
    }
  }

  /** Writes one state after the other; changes made meanwhile go into the next one. */
  private async write(): Promise<void> {
    this.isSaving = true;
    await this.init();
    while (this.changed && !this.signedIn.isOver) {
      this.changed = false;
      const own = new Map(this.unsaved);
      try {
        await this.lay(own);
        // Set anew meanwhile, a key stays.
        for (const [key, value] of own) if (this.unsaved.get(key) === value) this.unsaved.delete(key);
        tellOtherTabs();
        this.signedIn.onSaved();
      } catch (error) {
        Logger.Error(`The settings can't be saved: ${error}`, ExStorage);
        this.signedIn.tellUnsaved(error, own, parse(this.taken));
        clearTimeout(this.retry);
        this.retry = setTimeout(() => {
          this.changed = true;
          if (!this.isSaving) void this.write();
        }, RETRY_AFTER);
      }
    }
    this.isSaving = false;
  }

  /** Settings that the device fails to hand out are still there: then nothing is written over them. */
  private async lay(own: Map<string, unknown>): Promise<void> {
    let written = '';
    let isOwn = true;
    await storage.changeItem([SETTINGS_ENTRY], ([stored]) => {
      const settings = parse(stored) ?? {};
      isOwn = this.signedIn.isOwn(settings, own);
      written = JSON.stringify({...settings, ...Object.fromEntries(own), ...(isOwn ? {} : signInOf(settings))});
      return written;
    });
    if (isOwn) this.takeOver(written);
    else this.signedIn.giveWay();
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
