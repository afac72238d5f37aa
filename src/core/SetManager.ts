import {applicationName, isAndroid} from '../platform/appInfo';
import {tabNames} from './config';
import {EventProtocol} from './EventProtocol';
import {ExEventEmitter} from './ExEventEmitter';
import {ExStorage} from './ExStorage';
import {Logger} from './helpers/Logger';
import type {TabRoute} from './routeParams';
import type {ThemeName} from './tables/themeNames';

/** The colours of price changes: rises green and falls red, or the other way round. */
export enum RedGreen {
  GreenRed = 1,
  RedGreen = 2,
}

/** The bottom tabs, in the order in which the settings offer them as the start tab. */
export const RouteName = {
  Home: 'Home',
  Markets: 'Markets',
  Trades: 'Trades',
  Signal: 'Signal',
  Assets: 'Assets',
  Charts: 'Charts',
} as const satisfies {[R in TabRoute]: R};
export type RouteName = (typeof RouteName)[keyof typeof RouteName];

/** The language codes, in the order of the language picker. */
export const Lang = {
  EN: 'en',
  FR: 'fr',
  PT: 'pt',
  BA: 'ba',
  ES: 'es',
  VI: 'vi',
  RU: 'ru',
  TR: 'tr',
  de: 'de',
  it: 'it',
  HI: 'hi',
  AR: 'ar',
  KO: 'ko',
  JP: 'jp',
  ZH_HANT: 'zh-Hant',
  ZH_HANS: 'zh-Hans',
} as const;
export type Lang = (typeof Lang)[keyof typeof Lang];

const EAST_ASIAN: readonly string[] = [Lang.ZH_HANS, Lang.ZH_HANT, Lang.JP, Lang.KO];

/** Keys of the stored settings. Those of the colours and the amounts also name the bus event of a change. */
export const key_currRedGreen = `${applicationName}currRedGreen`;
export const key_RouteName = `${applicationName}RouteName`;
export const KEY_ISSHOWMONEY = `${applicationName}isShowMoney`;
export const KEY_SHOWStoreReview = `${applicationName}SHOWStoreReview`;
/** The server address chosen on the debug page. */
export const KEY_DEBUGSET_CFG = `${applicationName}DebugSet_Cfg`;

/** What the settings ask of the localisation engine, which hands itself over when it is made. */
interface LanguageEngine {
  readonly lang: string;
  doChangeLang(code?: string): boolean;
}

/** The languages that the service's notices know, in its order. */
const NOTICE_LANGUAGES: readonly string[] = ['en', 'pt', 'ba', 'fr', 'es', 'ko', 'jp', 'vi', 'ru', 'tr'];

/** The user's settings. They are read anew at each use, so they hold only once the store has loaded. */
export class SetManager extends EventProtocol {
  private static _instance: SetManager | null = null;

  static get instance(): SetManager {
    SetManager._instance ??= new SetManager();
    return SetManager._instance;
  }

  languageEngine: LanguageEngine | null = null;
  /** A language that overrides every other choice. */
  forceLang = '';
  /** The device's language; the localisation engine finds it out. */
  systemLang = '';
  currentTheme: ThemeName = 'light';

  get lang(): string {
    return this.languageEngine?.lang || this.forceLang || this.systemLang || Lang.EN;
  }

  /** True when the language changed, false when it was the current one already. */
  setlang(code: string): boolean {
    return this.languageEngine?.doChangeLang(code) ?? false;
  }

  get isEn(): boolean {
    return this.lang === Lang.EN;
  }

  /** Chinese, Japanese and Korean count in ten thousands, all other languages in thousands. */
  get countsTenThousands(): boolean {
    return EAST_ASIAN.includes(this.lang);
  }

  /** The same languages write the month before the day. */
  get putsMonthFirst(): boolean {
    return EAST_ASIAN.includes(this.lang);
  }

  /** False in every language: nothing is told differently to Chinese readers. */
  get isCn(): boolean {
    return false;
  }

  get isZh(): boolean {
    return false;
  }

  get isForceLang(): boolean {
    return this.forceLang !== '';
  }

  get isShowLang(): boolean {
    return !this.isForceLang;
  }

  get langOrderList(): readonly string[] {
    return NOTICE_LANGUAGES;
  }

  /** The number under which the service keeps the notices of the current language. */
  get currlangOrder(): number {
    if (this.isForceLang) return NOTICE_LANGUAGES.indexOf(this.forceLang);
    return Math.max(0, NOTICE_LANGUAGES.indexOf(this.lang));
  }

  get DEFAULT_LANG_FONT(): string {
    return isAndroid ? 'sans-serif' : 'System';
  }

  get currRedGreen(): RedGreen {
    return ExStorage.instance.getSSDValue<RedGreen>(key_currRedGreen) ?? RedGreen.GreenRed;
  }

  set currRedGreen(value: RedGreen) {
    store(key_currRedGreen, value);
  }

  /** A stored name that is no tab of this edition would leave the start with nowhere to go. */
  get initialRouteName(): RouteName {
    const stored = ExStorage.instance.getSSDValue<RouteName>(key_RouteName);
    if (stored && tabNames().includes(stored)) return stored;
    if (stored) Logger.Warn(`There is no start tab "${stored}"`);
    return RouteName.Home;
  }

  set initialRouteName(value: RouteName) {
    ExStorage.instance.setSSDValue(key_RouteName, value);
  }

  get isShowMoney(): boolean {
    return ExStorage.instance.getSSDValue(KEY_ISSHOWMONEY) !== false;
  }

  set isShowMoney(value: boolean) {
    store(KEY_ISSHOWMONEY, value);
  }
}

/** Stored first, told second: a listener that reads the setting sees the new value. */
function store(key: string, value: unknown): void {
  ExStorage.instance.setSSDValue(key, value);
  ExEventEmitter.emit(key, value);
}
