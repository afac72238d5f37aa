import type {TextKey} from '../i18n/textKey';
import {isAndroid, isIOS} from '../platform/appInfo';
import {displayName, projectName} from '../platform/product';
import type {TabRoute} from './routeParams';
import {settings} from '../platform/settings';
import {CHANNEL_TYPE} from './tables/enums';
import {MARKET_TYPE} from './tables/markets';

export {getAppMetaData} from '../platform/metaData';

/** The edition keys. Case counts. */
export const APP_TYPE = {
  /** The first edition, and the only one with a light theme that the user may choose. */
  NIMBRA: 'nimbra',
  /** Shown to people as Korvane. */
  KORVEX: 'Korvex',
  /** The signal edition: the Signal and Charts tabs in place of Trades and Assets. */
  VESPRA: 'nimvespra',
} as const;

export const EDITION_CFG = {
  APP_NAME: projectName,
  DISPLAY_NAME: displayName,
  /** The K-line intervals that the chart pages offer. */
  KLINE_INTERVA_LIST: [
    {label: '1Min', short_label: '1m', interval: '1m', interval_tv: '1'},
    {label: '5Min', short_label: '5m', interval: '5m', interval_tv: '5'},
    {label: '15Min', short_label: '15m', interval: '15m', interval_tv: '15'},
    {label: '30Min', short_label: '30m', interval: '30m', interval_tv: '30'},
    {label: '1Hour', short_label: '1h', interval: '1h', interval_tv: '60'},
    {label: '2Hour', short_label: '2h', interval: '2h', interval_tv: '120'},
    {label: '4Hour', short_label: '4h', interval: '4h', interval_tv: '240'},
    {label: '8Hour', short_label: '8h', interval: '8h', interval_tv: '480'},
    {label: '12Hour', short_label: '12h', interval: '12h', interval_tv: '720'},
    {label: '1Day', short_label: '1D', interval: '1d', interval_tv: '1D'},
    {label: '1Weeky', short_label: '1W', interval: '1w', interval_tv: '1W'},
  ],
};

export const isNIMBRA = (): boolean => EDITION_CFG.APP_NAME === APP_TYPE.NIMBRA;
export const isKORVEX = (): boolean => EDITION_CFG.APP_NAME === APP_TYPE.KORVEX;
export const isVESPRA = (): boolean => EDITION_CFG.APP_NAME === APP_TYPE.VESPRA;

/** The bottom tabs of this edition, in their order. */
export const tabNames = (): TabRoute[] =>
  isVESPRA() ? ['Home', 'Markets', 'Signal', 'Charts'] : ['Home', 'Markets', 'Trades', 'Assets'];

const endpoints = {httpUrl: settings.apiUrl, inviteUrl: settings.inviteUrl};

export const NIM_CFG = {
  /** The start-up screen replaces it once by the channel that the installed package declares. */
  CHANNEL: CHANNEL_TYPE.GOOGLE as string,
  /** Never shown, never logged. */
  codePushKey: settings.hotUpdateKey,
  staticResource: settings.resourceUrl,
  noCacheResource: settings.resourceUrl,
  pro: endpoints,
  dev: endpoints,
};

export const NIM_GLOBAL_CFG = {
  /** How many times a day one notice may pop up. */
  POPU_NOTICE_MAX: 3,
  /** Milliseconds before another verification code may be asked for. */
  SMS_CODE_ENABLE_TIME: 240000,
  /** What the open side menu leaves free, as a share of the width. */
  OPEN_MENU_OFFSET2: 0.2,
  OFFSET_TOP: isAndroid ? 6 : 0,
  SWITCH_SCALE: isAndroid ? 1 : 0.6,
  DOC_GUIDE_URL: settings.guideUrl,
  YOUTUBE: settings.youtubeUrl,
  TWITTER: settings.twitterUrl,
  TELEGRAM: settings.telegramUrl,
  TELEGRAMGROUP: settings.telegramGroupUrl,
  TELEGRAM_SUPPORT: settings.telegramSupportUrl,
  WHATSAPP_CHANNEL: settings.whatsappChannelUrl,
  WHATSAPP_SUPPORT: settings.whatsappSupportUrl,
  FACEBOOK: settings.facebookUrl,
  SUPPORT_EMAIL: settings.supportEmail,
  BINACE_FEED: settings.binanceFeedUrl,
  Little_Nim: settings.englishGuideUrl,
  MEDIUM_url: settings.blogUrl,
  GITBOOK_url: settings.bookUrl,
  GITBOOK_roadmap_url: settings.roadmapUrl,
  GOOGLEPLAY_URL: settings.storeUrl,
  KLINE_API_URL: settings.klineApiUrl,
};

/** The address of a page that is packed with the app; in the browser it lies beside the app. */
function packedPage(bundle: string, androidPage = '', iosPage = androidPage): string {
  if (isAndroid) return `file:///android_asset/${bundle}/${androidPage}`;
  return isIOS ? `${bundle}/${iosPage}` : `/${bundle}/${androidPage}`;
}

export const CFG = {
  /** The invitation code of a sign-up without one. */
  INVITE_CODE: '',
  /** Where OKX sends people back to after they allowed the key. */
  OKEx_AUTH_URL: `${NIM_CFG.pro.httpUrl}fast/oauth/okxcall`,
  /** The remote copy of the charting page. The one that is shipped with the app has no fixed address. */
  KLINE_BASE_URL: `${settings.chartAssetUrl}/candles/index.html`,
  /** Integer digits of an amount, and the length of its input. */
  MAX_LENGTH_MONEY: 9,
  /** All market tabs in their first order; those with the flags keep their place. */
  MARKET_LIST: [
    {key: MARKET_TYPE.Index, name: 'market_index_title'},
    {key: MARKET_TYPE.MyMarket, name: 'home_favorite', disabledDrag: false, disabledResorted: false},
    {key: MARKET_TYPE.UsdtMarket, name: 'my_crypto', disabledDrag: false, disabledResorted: false},
    {key: MARKET_TYPE.Range, name: 'market_range', disabledDrag: false, disabledResorted: false},
    {key: MARKET_TYPE.Gainer, name: 'home_gainer'},
    {key: MARKET_TYPE.Loser, name: 'home_loser'},
    {key: MARKET_TYPE.Atr, name: 'trade_strategy_relative_atr'},
    {key: MARKET_TYPE.Fluctuate, name: 'home_fluctuate'},
    {key: MARKET_TYPE.AllBoard, name: 'trade_strategy_board'},
    {key: MARKET_TYPE.ConvergenceHot, name: 'home_hot'},
    {key: MARKET_TYPE.ConvergenceAtr, name: 'market_relative_atr'},
    {key: MARKET_TYPE.ConvergenceRange, name: 'market_relative_range'},
  ] as MarketTab[],
  /** The folder of the notice pages, one folder a language. */
  ASSET_HTML_URL: packedPage('Page.bundle'),
  /** Markdown guides: this address, the language, "/", the name and ".md". */
  ASSET_MD_URL: `${settings.chartAssetUrl}/md/`,
};

interface MarketTab {
  key: MARKET_TYPE;
  name: TextKey;
  disabledDrag?: boolean;
  disabledResorted?: boolean;
}
