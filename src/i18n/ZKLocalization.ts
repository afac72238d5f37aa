import dayjs from 'dayjs';

import {ExStorage} from '../core/ExStorage';
import {Common} from '../core/helpers/Common';
import {store} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {displayName} from '../platform/product';
import {isLanguage, langMaps, LANGUAGES, loadLanguage} from './languages';
import type {LanguageTable} from './tables/mergeTables';
import {ZKLocalize} from './ZKLocalize';

/** The storage key of the user's own choice. */
export const AppLangV1 = 'appLangV1';
export const defaultLang = 'en';
/** What the tables call the app. Each edition reads its own name there. */
const NAME_IN_TABLES = 'Korvane';

/** Looks texts up in the current language, and keeps which one that is. */
export class ZKLocalization {
  private static instance: ZKLocalization | null = null;
  lang: string;

  static getInstance(): ZKLocalization {
    ZKLocalization.instance ??= new ZKLocalization();
    return ZKLocalization.instance;
  }

  private constructor() {
    this.lang = this.getCurrlang();
    SetManager.instance.languageEngine = this;
    // Dates name their months in English in every language.
    dayjs.locale('en');
  }

  locales(key: string, ...values: unknown[]): string {
    return this.resolve(this.table, key, values);
  }

  /** For texts drawn on pictures that people share: English first, whatever the app's language. */
  localesEn(key: string, ...values: unknown[]): string {
    return this.resolve(langMaps.en ?? this.table, key, values);
  }

  has(key: string): boolean {
    return typeof (entry(this.table, key) ?? walk(this.table, key)) === 'string';
  }

  private get table(): LanguageTable {
    return langMaps[this.lang] ?? langMaps[defaultLang] ?? {};
  }

  private resolve(table: LanguageTable, key: string, values: unknown[]): string {
    const text = entry(table, key) ?? walk(this.table, key);
    if (typeof text !== 'string') return String(key ?? '');
    // Before the values are filled in: a nickname or a mail address may hold the word too.
    const own = inOwnUnit(key, text.replaceAll(NAME_IN_TABLES, displayName));
    return values.length ? Common.format(own, ...values) : own;
  }

  /**
   * True when the language changed; without a code to the device's own. Its table must be loaded
   * before: see `switchLanguage`.
   */
  doChangeLang(code?: string): boolean {
    if (code && !isLanguage(code)) return false;
    if (code === this.lang) {
      // Another tab may have stored another choice, or the stored one's table is missing here.
      const stored = known(ExStorage.instance.getSSDValue(AppLangV1));
      if (stored && stored !== code) ExStorage.instance.setSSDValue(AppLangV1, code);
      return false;
    }
    this.lang = code || this.getSystemLang();
    ExStorage.instance.setSSDValue(AppLangV1, this.lang);
    dayjs.locale('en');
    return true;
  }

  /** The user's own choice, else the device's language. */
  getCurrlang(): string {
    const system = this.getSystemLang();
    return this.getStorageLang() ?? system;
  }

  getSystemLang(): string {
    const settings = SetManager.instance;
    if (settings.forceLang) return settings.forceLang;
    if (!settings.systemLang) {
      const first = ZKLocalize.getLocales()[0];
      settings.systemLang = this.matchSupportLang(first?.languageTag, first?.languageCode);
    }
    return settings.systemLang;
  }

  /** The stored choice. Before the settings are loaded there is none; it's taken over once they are. */
  getStorageLang(): string | undefined {
    const storage = ExStorage.instance;
    if (storage.isInitzation) return known(storage.getSSDValue(AppLangV1));
    storage.addOnceEventListener(ExStorage.EX_STORAGE_INIT_HAS_FINISH, () => void this.followStoredChoice());
    void storage.init();
    return undefined;
  }

  private async followStoredChoice(): Promise<void> {
    const code = known(ExStorage.instance.getSSDValue(AppLangV1));
    if (!code) return;
    await loadLanguage(code).catch(() => undefined);
    if (langMaps[code] && this.getStorageLang() === code) this.lang = code;
  }

  matchSupportLang(tag?: string, code?: string): string {
    if (!tag) return defaultLang;
    return this.matchLanuage(tag) ?? this.matchLanuage(code) ?? defaultLang;
  }

  /** The language whose device code equals the text, in any case. */
  matchLanuage(text?: string): string | undefined {
    const wanted = text?.toLowerCase();
    return Object.keys(LANGUAGES).find((code) => LANGUAGES[code]?.device === wanted);
  }
}

/** What trading texts call USDT is the money of the user's exchange account, and Kraken quotes its coins in USD. */
const inOwnUnit = (key: string, text: string): string =>
  key.startsWith('trade') && text.includes('USDT') ? text.replaceAll('USDT', store.getState().common.symbolUnit) : text;

/** Only what the record holds itself: "constructor" is no text key. */
function entry(record: unknown, key: string): unknown {
  return typeof record === 'object' && record && Object.hasOwn(record, key)
    ? (record as Record<string, unknown>)[key]
    : undefined;
}

/** A dotted key of two to four parts is a path: "errorcode.30001". */
function walk(table: LanguageTable, key: string): unknown {
  const parts = String(key ?? '').split('.');
  return parts.length < 2 || parts.length > 4 ? undefined : parts.reduce<unknown>(entry, table);
}

/** A stored code that the app doesn't know, as of a newer version, counts as no choice. */
function known(code: unknown): string | undefined {
  return typeof code === 'string' && isLanguage(code) ? code : undefined;
}
