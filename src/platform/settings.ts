/**
 * Every host, address, key and contact of the app, as the build gives it. Without one, development
 * values serve that point to the local service; a release build refuses those.
 *
 * Each variable is written out in full, because the bundler replaces the whole expression by its text.
 * The build configuration reads this module too, outside the app: it imports nothing.
 */

/** Where the local service answers: beside its API, at the page's own address, or on the computer that runs the emulator. */
function localService(): string {
  const [given] = /^http:\/\/[^/]+/.exec(process.env.EXPO_PUBLIC_API_URL ?? '') ?? [];
  if (given) return given;
  if (process.env.EXPO_OS === 'web' && typeof window !== 'undefined' && window.location?.origin)
    return window.location.origin;
  return process.env.EXPO_OS === 'android' ? 'http://10.0.2.2:4010' : 'http://localhost:4010';
}

const local = localService();
const contact = (name: string): string => `${local}/docs/contact/${name}`;

const isRelease = process.env.EXPO_PUBLIC_RELEASE === '1';

interface Rule {
  needs: string;
  holds(given: string): boolean;
  /** For development builds too: an address of another form would lead nowhere. */
  always?: boolean;
}

const NO_PLAIN_HTTP: Rule = {needs: 'no plain http', holds: (given) => !/^\s*http:/i.test(given)};
/** For what the app itself loads and trusts. */
const HTTPS: Rule = {needs: 'an https address', holds: (given) => /^https:\/\//i.test(given)};
const bytes = (...lengths: number[]): Rule => ({
  needs: `${lengths.join(' or ')} bytes`,
  holds: (given) => lengths.includes(new TextEncoder().encode(given).length),
});
const endsIn = (end: string): Rule => ({
  needs: `"${end}" at its end`,
  holds: (given) => given.endsWith(end),
  always: true,
});
const NO_FINAL_SLASH: Rule = {needs: 'no "/" at its end', holds: (given) => !given.endsWith('/'), always: true};
/** Who hands out the packages of a system. */
const SHOPS: Record<string, readonly string[] | undefined> = {
  android: ['google', 'self'],
  ios: ['appstore', 'testflight'],
};
const SHOP: Rule = {
  needs: 'google, self, appstore or testflight',
  holds: (given) => Object.values(SHOPS).some((shops) => shops?.includes(given)),
};

const LOCAL_HOST = /\/\/(localhost|127\.0\.0\.1|10\.0\.2\.2)\b/;

/** Reads settings, and adds those that are missing or wrong to the list, each with what it needs. */
const reader =
  (faults: string[]) =>
  (name: string, given: string | undefined, development: string, rules = [NO_PLAIN_HTTP]): string => {
    if (isRelease && (!given || given === development || LOCAL_HOST.test(given))) faults.push(name);
    else if (given) {
      const unmet = rules.filter((rule) => (isRelease || rule.always) && !rule.holds(given));
      if (unmet.length > 0) faults.push(`${name} (${unmet.map(({needs}) => needs).join('; ')})`);
    }
    return given || development;
  };

const faults: string[] = [];
const setting = reader(faults);
/** For what a release may do without. */
const optional: typeof setting = (name, given, ...rest) => (isRelease && !given ? '' : setting(name, given, ...rest));
/** A build for the browser never uses these, so it isn't asked for them. */
const faultsOnPhones: string[] = [];
const phoneSetting = reader(faultsOnPhones);

export const settings = {
  /** The distribution channel that this package was built for. */
  channel: phoneSetting('EXPO_PUBLIC_CHANNEL', process.env.EXPO_PUBLIC_CHANNEL, '', [SHOP]),
  isRelease,

  /** Base address of the service, ending in "/". */
  apiUrl: setting('EXPO_PUBLIC_API_URL', process.env.EXPO_PUBLIC_API_URL, `${local}/api/`, [HTTPS, endsIn('/')]),
  /** Base address of the resource host, without a final "/". */
  resourceUrl: setting('EXPO_PUBLIC_RESOURCE_URL', process.env.EXPO_PUBLIC_RESOURCE_URL, `${local}/res`, [
    HTTPS,
    NO_FINAL_SLASH,
  ]),
  /** Start of invitation links, ending in "?code=". */
  inviteUrl: setting('EXPO_PUBLIC_INVITE_URL', process.env.EXPO_PUBLIC_INVITE_URL, `${local}/api/share?code=`, [
    NO_PLAIN_HTTP,
    endsIn('?code='),
  ]),
  /** Base address of the K-line data service. */
  klineApiUrl: setting('EXPO_PUBLIC_KLINE_API_URL', process.env.EXPO_PUBLIC_KLINE_API_URL, `${local}/api/`, [HTTPS]),
  /** Host of the remote chart page and the Markdown guides, without a final "/". */
  chartAssetUrl: setting(
    'EXPO_PUBLIC_CHART_ASSET_URL',
    process.env.EXPO_PUBLIC_CHART_ASSET_URL,
    `${local}/res/charts`,
    [HTTPS, NO_FINAL_SLASH],
  ),
  /** The video platform's oEmbed address, which tells a video's title and picture. */
  videoMetaUrl: setting('EXPO_PUBLIC_VIDEO_META_URL', process.env.EXPO_PUBLIC_VIDEO_META_URL, `${local}/res/oembed`, [
    HTTPS,
  ]),
  /** The video platform's embedded player: this address, then a video's id. */
  videoPlayerUrl: setting(
    'EXPO_PUBLIC_VIDEO_PLAYER_URL',
    process.env.EXPO_PUBLIC_VIDEO_PLAYER_URL,
    `${local}/res/embed/`,
    [HTTPS],
  ),

  /** Where the package looks for hot updates. */
  updatesUrl: phoneSetting(
    'EXPO_PUBLIC_UPDATES_URL',
    process.env.EXPO_PUBLIC_UPDATES_URL,
    'http://10.0.2.2:4010/updates/manifest',
    [HTTPS],
  ),
  /** Deployment key of the hot-update service, 37 letters and digits. */
  hotUpdateKey: phoneSetting(
    'EXPO_PUBLIC_HOT_UPDATE_KEY',
    process.env.EXPO_PUBLIC_HOT_UPDATE_KEY,
    'developmentdeploymentkey0000000000000',
  ),
  /**
   * Key and vector of the stored session token. Sessions and saved accounts can be read
   * only as long as both stay the same.
   */
  sessionKey: setting('EXPO_PUBLIC_SESSION_KEY', process.env.EXPO_PUBLIC_SESSION_KEY, 'development-key1', [
    bytes(16, 24, 32),
  ]),
  sessionIv: setting('EXPO_PUBLIC_SESSION_IV', process.env.EXPO_PUBLIC_SESSION_IV, 'development-iv01', [bytes(16)]),

  /** Client ids that the sign-in and exchange services gave to this app. */
  googleWebClientId: phoneSetting(
    'EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID',
    process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID,
    'development-google-web',
  ),
  googleAndroidClientId: phoneSetting(
    'EXPO_PUBLIC_GOOGLE_ANDROID_CLIENT_ID',
    process.env.EXPO_PUBLIC_GOOGLE_ANDROID_CLIENT_ID,
    'development-google-android',
  ),
  googleIosClientId: phoneSetting(
    'EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID',
    process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID,
    'development-google-ios',
  ),
  okxClientId: setting('EXPO_PUBLIC_OKX_CLIENT_ID', process.env.EXPO_PUBLIC_OKX_CLIENT_ID, 'development-okx'),
  /** OKX's consent page, without a query, for a build that lacks that exchange's module. A release may have none. */
  okxAuthUrl: optional('EXPO_PUBLIC_OKX_AUTH_URL', process.env.EXPO_PUBLIC_OKX_AUTH_URL, `${local}/sandbox/consent`, [
    HTTPS,
  ]),
  /** Page on which people allow the sign-in with Telegram. */
  telegramAuthUrl: phoneSetting(
    'EXPO_PUBLIC_TELEGRAM_AUTH_URL',
    process.env.EXPO_PUBLIC_TELEGRAM_AUTH_URL,
    `${local}/sandbox/signin/telegram`,
    [HTTPS],
  ),

  /**
   * The analytics service's key for this app, and where it takes events: the "capture" address of a PostHog host.
   * Without both, events only go to the log.
   */
  analyticsKey: optional('EXPO_PUBLIC_ANALYTICS_KEY', process.env.EXPO_PUBLIC_ANALYTICS_KEY, ''),
  analyticsUrl: optional('EXPO_PUBLIC_ANALYTICS_URL', process.env.EXPO_PUBLIC_ANALYTICS_URL, '', [HTTPS]),

  /** The guide documents site, without a final "/". */
  guideUrl: setting('EXPO_PUBLIC_GUIDE_URL', process.env.EXPO_PUBLIC_GUIDE_URL, `${local}/docs`, [
    NO_PLAIN_HTTP,
    NO_FINAL_SLASH,
  ]),
  englishGuideUrl: setting(
    'EXPO_PUBLIC_ENGLISH_GUIDE_URL',
    process.env.EXPO_PUBLIC_ENGLISH_GUIDE_URL,
    `${local}/docs/en`,
  ),
  bookUrl: setting('EXPO_PUBLIC_BOOK_URL', process.env.EXPO_PUBLIC_BOOK_URL, `${local}/docs/book/`),
  roadmapUrl: setting('EXPO_PUBLIC_ROADMAP_URL', process.env.EXPO_PUBLIC_ROADMAP_URL, `${local}/docs/book/roadmap`),
  blogUrl: setting('EXPO_PUBLIC_BLOG_URL', process.env.EXPO_PUBLIC_BLOG_URL, contact('blog')),
  storeUrl: setting('EXPO_PUBLIC_STORE_URL', process.env.EXPO_PUBLIC_STORE_URL, contact('store')),

  /** The block explorers of the wallet's networks, without a final "/". Arbitrum's is followed by the hash alone. */
  polygonExplorerUrl: setting(
    'EXPO_PUBLIC_POLYGON_EXPLORER_URL',
    process.env.EXPO_PUBLIC_POLYGON_EXPLORER_URL,
    `${local}/explorer/polygon`,
    [NO_PLAIN_HTTP, NO_FINAL_SLASH],
  ),
  tronExplorerUrl: setting(
    'EXPO_PUBLIC_TRON_EXPLORER_URL',
    process.env.EXPO_PUBLIC_TRON_EXPLORER_URL,
    `${local}/explorer/tron`,
    [NO_PLAIN_HTTP, NO_FINAL_SLASH],
  ),
  arbitrumExplorerUrl: setting(
    'EXPO_PUBLIC_ARBITRUM_EXPLORER_URL',
    process.env.EXPO_PUBLIC_ARBITRUM_EXPLORER_URL,
    `${local}/explorer/arbitrum`,
    [NO_PLAIN_HTTP, NO_FINAL_SLASH],
  ),

  supportEmail: setting('EXPO_PUBLIC_SUPPORT_EMAIL', process.env.EXPO_PUBLIC_SUPPORT_EMAIL, 'support@localhost'),
  youtubeUrl: setting('EXPO_PUBLIC_YOUTUBE_URL', process.env.EXPO_PUBLIC_YOUTUBE_URL, contact('youtube')),
  twitterUrl: setting('EXPO_PUBLIC_TWITTER_URL', process.env.EXPO_PUBLIC_TWITTER_URL, contact('twitter')),
  facebookUrl: setting('EXPO_PUBLIC_FACEBOOK_URL', process.env.EXPO_PUBLIC_FACEBOOK_URL, contact('facebook')),
  telegramUrl: setting('EXPO_PUBLIC_TELEGRAM_URL', process.env.EXPO_PUBLIC_TELEGRAM_URL, contact('telegram')),
  telegramGroupUrl: setting(
    'EXPO_PUBLIC_TELEGRAM_GROUP_URL',
    process.env.EXPO_PUBLIC_TELEGRAM_GROUP_URL,
    contact('telegram-group'),
  ),
  telegramSupportUrl: setting(
    'EXPO_PUBLIC_TELEGRAM_SUPPORT_URL',
    process.env.EXPO_PUBLIC_TELEGRAM_SUPPORT_URL,
    contact('telegram-support'),
  ),
  whatsappChannelUrl: setting(
    'EXPO_PUBLIC_WHATSAPP_CHANNEL_URL',
    process.env.EXPO_PUBLIC_WHATSAPP_CHANNEL_URL,
    contact('whatsapp'),
  ),
  whatsappSupportUrl: setting(
    'EXPO_PUBLIC_WHATSAPP_SUPPORT_URL',
    process.env.EXPO_PUBLIC_WHATSAPP_SUPPORT_URL,
    contact('whatsapp-support'),
  ),
  binanceFeedUrl: setting(
    'EXPO_PUBLIC_BINANCE_FEED_URL',
    process.env.EXPO_PUBLIC_BINANCE_FEED_URL,
    contact('binance-feed'),
  ),
};

/** A package that names another system's shop would look there for its successor. */
function shopFaults(system = ''): string[] {
  const shops = SHOPS[system];
  if (!isRelease || !shops || !SHOP.holds(settings.channel) || shops.includes(settings.channel)) return [];
  return [`EXPO_PUBLIC_CHANNEL (${shops.join(' or ')} for ${system})`];
}

/**
 * The settings that are missing or wrong: a release must not talk to a development machine or unencrypted, nor use a
 * known or unusable key. `systems` are those that the build is for.
 */
export const settingFaults = (systems: readonly (string | undefined)[] = [process.env.EXPO_OS]): string[] =>
  systems.every((system) => system === 'web') ? faults : [...faults, ...faultsOnPhones, ...systems.flatMap(shopFaults)];

export function assertSettings(found = settingFaults()): void {
  if (found.length > 0) throw new Error(`Settings are missing or wrong:\n- ${found.join('\n- ')}`);
}
