import {storage} from '../platform/storage';
import {EventProtocol} from './EventProtocol';
import {Logger} from './helpers/Logger';

/** All settings lie in one entry of the device's store. */
const ENTRY = 'settings';
const LONGEST_WAIT = 5000;

/**
 * The settings of the app: loaded once per launch, then read at once. Values come back as they were
 * stored: a text, a number, a boolean, a list or a record.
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
  private isRead = false;
  private waiting: Promise<void> | null = null;
  private values = new Map<string, unknown>();
  private loading: Promise<void> | null = null;
  private saving: Promise<void> | null = null;
  private changed = false;

  /** Loads the saved settings. A second call waits for the first. */
  init(): Promise<void> {
    this.loading ??= this.load();
    return this.loading;
  }

  /** As `init`, for the start of the app: it goes on without a store that doesn't answer within five seconds. */
  initInTime(): Promise<void> {
    this.waiting ??= new Promise((resolve) => {
      const limit = setTimeout(resolve, LONGEST_WAIT);
      void this.init().then(() => {
        clearTimeout(limit);
        resolve();
      });
    });
    return this.waiting;
  }

  getSSDValue<Value = any>(key: string): Value | undefined {
    return copy(this.values.get(key)) as Value | undefined;
  }

  /** Nothing (null or undefined) empties the key. */
  setSSDValue(key: string, value: unknown): void {
    this.values.set(key, copy(value));
    void this.save();
  }

  hasSSDKey(key: string): boolean {
    const value = this.values.get(key);
    return value !== undefined && value !== null;
  }

  private async load(): Promise<void> {
    await this.read();
    this.isInitzation = true;
    this.dispatchEvent({name: ExStorage.EX_STORAGE_INIT_HAS_FINISH});
  }

  private async read(): Promise<void> {
    try {
      const text = await storage.getItem(ENTRY);
      this.isRead = true;
      const saved: unknown = JSON.parse(text || '{}');
      if (!saved || typeof saved !== 'object') throw new Error('they are no record');
      // What was written before the old settings arrived is newer than they are.
      this.values = new Map([...Object.entries(saved), ...this.values]);
    } catch (error) {
      this.isDamaged = this.isRead;
      Logger.Error(`The saved settings can't be read: ${error}`, ExStorage);
    }
  }

  /** Writes one state after the other; changes made meanwhile go into the next one. */
  private save(): Promise<void> {
    this.changed = true;
    this.saving ??= this.write();
    return this.saving;
  }

  private async write(): Promise<void> {
    await this.init();
    // Settings that the device failed to hand out are still there, and must not be written over.
    if (!this.isRead) await this.read();
    while (this.changed && this.isRead) {
      this.changed = false;
      try {
        await storage.setItem(ENTRY, JSON.stringify(Object.fromEntries(this.values)));
      } catch (error) {
        Logger.Error(`The settings can't be saved: ${error}`, ExStorage);
      }
    }
    this.saving = null;
  }
}

/** Records are copied both ways, so that nobody changes a setting by changing what he read. */
function copy(value: unknown): unknown {
  return typeof value === 'object' && value !== null ? JSON.parse(JSON.stringify(value)) : value;
}
