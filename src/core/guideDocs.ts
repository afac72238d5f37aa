/*
 * Builds the full address of each guide page once, when the module loads, by putting the book's
 * root before the page's path. The topic keys also form the type of the lookup's result, so a
 * topic added to the table appears in every language's links. Both languages currently share one
 * object, so a change made to one would show in the other.
 */
import {NIM_GLOBAL_CFG} from './config';

const BOOK = 'copy-of-korvane-en';
const EXCHANGES = 'exchanges';
const STRATEGIES = 'strategies';
const FAQ = 'frequently-asked-questions-faqs';
/**
 * Lies beneath the FAQ path, so changing `FAQ` moves these pages as well: the prefix becomes
 * "frequently-asked-questions-faqs/binding-api-key-issue".
 */
const KEY_TROUBLE = `${FAQ}/binding-api-key-issue`;

/** The pages of the documentation book by topic. */
const PAGES = {
  tutorials: 'how-to-get-started',
  frequently: FAQ,
  about: '',
  privacyAgreement: 'user-agreement',
  startupBot: 'how-to-get-started',
  fearAndGreed: 'what-is-fear-and-greed-index',
  depositUsdt_TRC20: 'how-to-deposit-usdt-to-korvane',
  depositUsdt_Polygon: 'how-to-deposit-usdt-to-korvane',
  binance: `${EXCHANGES}/binance/how-to-bind-binance-api`,
  ok: `${EXCHANGES}/okx/how-to-bind-okx-api`,
  bybit: `${EXCHANGES}/bybit/how-to-bind-bybit-api`,
  huobi: `${EXCHANGES}/htx/how-to-bind-htx-api`,
  kucoin: `${EXCHANGES}/kucoin/how-to-bind-kucoin-api`,
  gateio: `${EXCHANGES}/gate.io/how-to-bind-gate.io-api`,
  bitget: `${EXCHANGES}/bitget/how-to-bind-bitget-api`,
  kraken_spot: `${EXCHANGES}/kraken/how-to-bind-kraken-spot-api`,
  kraken_future: `${EXCHANGES}/kraken/how-to-bind-kraken-futures-api`,
  okx_reauthorize: `${KEY_TROUBLE}/how-to-delete-expired-duplicate-api-keys-on-okx`,
  modifyAPIKey: `${KEY_TROUBLE}/how-to-modify-api-key-trading-permissions-for-insufficient-access-in-binance`,
  symbolWhiteList: `${KEY_TROUBLE}/how-to-configure-the-api-symbol-whitelist-from-binance`,
  shareFollow: 'how-to-list-your-trading-strategy-to-the-community',
  followDoc: 'how-to-use-follow-trading',
  packageDoc: 'how-to-use-package',
  dca: `${STRATEGIES}/dca-strategy`,
  aigrid: `${STRATEGIES}/spot-ai-grid-strategy`,
  dualgrid: `${STRATEGIES}/futures-ai-grid-strategy`,
  rebalancing: `${STRATEGIES}/spot-rebalancing-strategy`,
  relativeValue: `${STRATEGIES}/relative-value-strategy`,
  SignalBot: `${STRATEGIES}/cta-strategy`,
  SignalBotSpot: `${STRATEGIES}/cta-strategy`,
} as const;

/**
 * Derived from the table, so the topics and their addresses can't drift apart.
 */
type GuideTopic = keyof typeof PAGES;

/**
 * Ends on a slash, so the paths in the table must not begin with one.
 */
const root = `${NIM_GLOBAL_CFG.DOC_GUIDE_URL}/${BOOK}/`;
/**
 * `Object.fromEntries` forgets which keys it was given, hence the cast back to the topics. For
 * `dca` the result is the root followed by "strategies/dca-strategy".
 */
const links = Object.fromEntries(Object.entries(PAGES).map(([topic, page]) => [topic, root + page])) as Record<
  GuideTopic,
  string
>;

/** Addresses by document language; so far there is an English book only. */
export const GuideDocLinks = {en: links, zh: links};

/** The links that the app knows by itself; the service may replace each. */
export const builtInGuideLinks = (language: 'cn' | 'en'): Record<GuideTopic, string> =>
  language === 'cn' ? GuideDocLinks.zh : GuideDocLinks.en;
