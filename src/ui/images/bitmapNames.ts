/*
 * Fills one table that maps picture names to Drawing data while the module loads. Small helpers
 * register groups that share a tint and pairs for the two themes; loops build the names of
 * exchanges, levels and charts. Entries without a theme follow the app's when drawn, and the
 * others keep the palette they name. Order matters: a later entry replaces an earlier one of the
 * same name, and the shared names at the end copy what is registered by then.
 */
import {isNIMBRA, isVESPRA} from '../../core/config';
import {LEVEL_COLOURS} from '../theme/levelColours';
import {EXCHANGE_IDS, exchangeBadge, exchangeCard, mix} from './badges';
import {CANDLE_PATTERNS, INDICATORS} from './chartShapes';
import type {Drawing, Tint} from './drawing';

/**
 * Filled by the statements below and exported at the end under a read-only type.
 */
const pictures: Record<string, Drawing> = {};

const icons = (tint: Tint, names: Record<string, string>) => {
  // Sets icon and tint alone; a picture that needs a scale, weight, plate or theme is assigned by
  // itself.
  for (const [name, icon] of Object.entries(names)) pictures[name] = {icon, tint};
};

/** A pair for the two themes, named with the suffixes "_light" and "_dark". */
const themedPair = (name: string, drawing: Drawing) => {
  // Both get the same shapes; the fixed theme makes named tints such as ink resolve to that
  // theme's palette, whatever the app shows.
  pictures[`${name}_light`] = {...drawing, theme: 'light'};
  pictures[`${name}_dark`] = {...drawing, theme: 'dark'};
};

/** The light one also serves under the plain name, in both themes, so it follows the app's. */
const prefixedPair = (name: string, drawing: Drawing) => {
  pictures[`light-${name}`] = drawing;
  pictures[`dark-${name}`] = {...drawing, theme: 'dark'};
};

// Back and arrows
icons('ink', {goback: 'chevron-left'});
icons('#FFFFFF', {arrow_white_down: 'chevron-down'});
// Half scale leaves the chevron 12 of 24 units, from 6 to 18, so it looks smaller than goback in
// the same box.
pictures.goback_white = {icon: 'chevron-left', tint: '#FFFFFF', scale: 0.5};
icons('ink', {icon_back_left: 'chevron-left', share_left: 'chevron-left', share_right: 'chevron-right'});
icons('soft', {
  goto: 'chevron-right',
  icon_message_down: 'chevron-down',
  icon_message_up: 'chevron-up',
  icon_invitation_left_false: 'chevron-left',
  icon_market_sort_up: 'sort-up-filled',
  icon_market_sort_down: 'sort-down-filled',
});
// VectorDrawing stretches icons whose names start with sort- to fill their box, so the caller's
// style sets their proportions.
icons('accent', {icon_market_sort_up_true: 'sort-up-filled', icon_market_sort_down_true: 'sort-down-filled'});

// Switches and selection
icons('soft', {toggleOff: 'circle', radioUncheck: 'circle', ic_checkbox_normal_new: 'square'});
icons('accent', {
  toggleOn: 'circle-dot',
  toggleOnAll: 'circle-check-filled',
  radioAllCheck: 'circle-check-filled',
  cb_checkbox_new_checked: 'square-check-filled',
  my_account_selected: 'check',
  setting_icon_sec: 'check',
});

// Actions
icons('ink', {
  deleteIcon: 'trash',
  minus: 'minus',
  plus: 'plus',
  zoomOut: 'arrows-maximize',
  enlarge: 'arrows-minimize',
  filter_icon: 'filter',
  apikey_icon_edit: 'edit',
  apikey_icon_delete: 'trash',
  auth_account_add: 'user-plus',
  auto_account_edit: 'edit',
  auth_account_delete: 'user-minus',
  share_icon_download: 'download',
  share_icon_share: 'share',
  share_normal: 'share',
  notice_icon_share_normal: 'share',
  icon_scan_rect: 'scan',
  icon_close: 'circle-x',
  icon_edit: 'edit',
});
// At 0.7 the cross takes 16.8 of the 24 units, with a margin of 3.6 on each side.
pictures.update_icon_close = {icon: 'x', tint: 'ink', scale: 0.7};
icons('soft', {
  delete: 'x',
  clear: 'circle-x-filled',
  delete2: 'circle-x-filled',
  strategys_icon_right_circle: 'circle-arrow-right',
  copy_to_clipboard: 'copy',
  me_icon_copy_normal: 'copy',
  notice_icon_time_normal: 'clock',
  notice_icon_view_normal: 'eye',
  Description_icon: 'help-circle',
});
icons('accent', {
  reward_icon_copy_normal: 'copy',
  ic_calculate_add: 'circle-plus',
  home_video_play: 'player-play-filled',
  touch_icon: 'fingerprint',
});
icons('#F4485C', {plus_red: 'plus', redadd: 'trending-up', dot: 'dot-filled', hot_icon: 'flame-filled'});
icons('#2CBD82', {greenadd: 'trending-up'});
icons('ink', {icon_withdraw_scan: 'scan'});
// White outright, while the plain name above is in ink and changes with the app's theme.
icons('#FFFFFF', {icon_withdraw_scan_dark: 'scan'});

// Running bots
icons('ink', {icon_pause: 'player-pause', icon_resume: 'player-play', icon_stop: 'player-stop'});
icons('soft', {strategy_icon_market: 'caret-down-filled'});
icons('accent', {profit_icon_details_normal: 'chart-histogram'});
pictures.icon_share_bg = {scene: {from: '#6C6AEB', to: '#4F4DC9', size: [134, 60], motif: 'none'}};
// Block at both ends gives an even surface in the theme's block colour, and without a fixed theme
// it follows the app.
pictures.detailes_img_bg_normal = {scene: {from: 'block', to: 'block', size: [390, 70], motif: 'none'}};

// Personal menu and settings
for (const [name, icon] of Object.entries({
  icon_mine_account_security: 'shield-lock',
  icon_mine_copartnership: 'heart-handshake',
  icon_mine_setting: 'settings',
  icon_mine_about_us: 'info-circle',
  mode_switcher: 'moon',
  mode_appearance: 'contrast',
  reward_group_icon: 'gift',
})) {
  // This registers the two prefixed names only. The plain names of the four icon_mine_ entries are
  // added through SAME.
  prefixedPair(name, {icon, tint: 'ink'});
}
themedPair('fee_group_icon', {icon: 'discount', tint: 'ink'});
icons('ink', {
  icon_mine_custom_service: 'headset',
  icon_Kline: 'chart-line',
  launcher: 'rocket',
  language: 'language',
  time_zone: 'world-pin',
});

// Exchanges
for (const id of EXCHANGE_IDS) {
  pictures[`apikey_logo_${id}`] = exchangeBadge(id);
  pictures[`background_${id}_light`] = exchangeCard(id, 'light');
  // The light card exists for each id, the dark one for each but ftx, so a lookup of
  // background_ftx_dark finds no entry in this table.
  if (id !== 'ftx') pictures[`background_${id}_dark`] = exchangeCard(id, 'dark');
}
// ExchangeLogo asks for these three by theme. Their _light names come from SAME, and the badge
// looks alike in both because its colours are fixed.
for (const id of ['ok', 'bybit', 'huobi']) pictures[`apikey_logo_${id}_dark`] = {...exchangeBadge(id), theme: 'dark'};
// ExchangeLogo adds _disable to the name of an exchange that isn't open, so an id must be listed
// here before it can be shown that way.
for (const id of ['bitget', 'bitfinex', 'coinbase', 'gateio', 'mexc', 'kucoin', 'kraken']) {
  pictures[`apikey_logo_${id}_disable`] = exchangeBadge(id, false);
}

// Feedback tickets: a progress mark is grey before its step and coloured from then on.
icons('accent', {
  feekback_order: 'arrows-exchange',
  account_order: 'user-circle',
  api_order: 'api',
  bug_order: 'bug',
  suggest_order: 'bulb',
  reportFb_order: 'flag',
  other_order: 'dots-circle-horizontal',
});
icons('soft', {
  status0_0: 'clock',
  status1_0: 'message-reply',
  status2_0: 'circle-check',
  default_avatar: 'user-circle',
});
icons('#E5A041', {status0_1: 'clock'});
icons('#6C6AEB', {status1_1: 'message-reply'});
icons('#2CBD82', {status2_1: 'circle-check-filled'});

// Agency: each level has a metal of its own.
const LEVELS = ['#8A94A6', '#B0784A', '#7F93AD', '#C79A1B', '#2F9E8F', '#4C6FD6', '#7C56C9'] as const;
/**
 * The level's colour is mixed with a near-black, 0.55 of it at the start and 0.9 at the end, so
 * the card fades from a dim metal to almost black. The level is an index into LEVELS, from 0 to 6.
 */
const levelCard = (level: number): Drawing => ({
  scene: {
    from: mix(LEVELS[level], '#0d1117', 0.55),
    to: mix(LEVELS[level], '#0d1117', 0.9),
    size: [360, 160],
    motif: 'rings',
  },
});
// The bound must match the seven entries of LEVELS: a level without one would hand undefined to
// mix, which throws.
for (let level = 0; level <= 6; level++) {
  const tint = LEVELS[level];
  // The banner of the lowest level has no mark: its page writes one.
  pictures[`v${level}`] = {
    scene: {from: tint, to: mix(tint, '#171e26', 0.7), size: [390, 100], motif: 'rings'},
    label: level > 0 ? `V${level}` : undefined,
  };
  // Level 0 gets no more than v0 here. SAME lends it the three vip_ pictures of level 1, while the
  // agent_ names start at 1.
  if (level === 0) continue;
  // The vip_ pictures take their colour from the theme's level table, the agent_ ones from LEVELS.
  // Ink must be a six-digit hex colour, because mix reads it digit by digit.
  const {ink} = LEVEL_COLOURS[level];
  pictures[`vip_backgrond_${level}`] = {
    scene: {from: mix(ink, '#ffffff', 0.95), to: mix(ink, '#ffffff', 0.76), size: [360, 160], motif: 'rings'},
  };
  // A quarter of white lightens the crown. The cast is there because mix returns a plain string,
  // which is wider than Tint.
  pictures[`vip_icon_${level}`] = {icon: 'laurel-crown', tint: mix(ink, '#ffffff', 0.25) as Tint};
  pictures[`vip_v_${level}`] = {icon: 'diamond-filled', tint: ink};
  pictures[`agent_vip_bg${level}`] = levelCard(level);
  // A single digit is drawn at font size 11; the three letters of VIP below pass the limit of two
  // characters and get 8.5.
  pictures[`agent_v${level}`] = {label: `${level}`, tint: '#FFFFFF', plate: {shape: 'square', fill: tint}};
  pictures[`agent_vIcon_${level}`] = {icon: 'crown-filled', tint};
  pictures[`agent_VIP_${level}`] = {label: 'VIP', tint: '#FFFFFF', plate: {shape: 'square', fill: tint}};
}
icons('accent', {
  partner_icon_alreadyhave_normal: 'circle-check',
  partner_icon_team_top: 'sitemap',
  partner_icon_upload_normal: 'circle-arrow-up',
  partner_icon_global_normal: 'world',
  partner_icon_peer_normal: 'users',
  partner_icon_team_normal: 'users-group',
});
pictures.agent_bgtop = {scene: {from: '#3d3c8f', to: '#1f2630', size: [390, 150], motif: 'rings'}};

// Social links
for (const [name, icon, fill] of [
  ['youtube_icon', 'brand-youtube', '#E5484D'],
  ['telegram_icon', 'brand-telegram', '#3B9BDC'],
  ['twitter_icon', 'brand-x', '#3A4352'],
  ['email_icon', 'mail', 'accent'],
  ['facebook_icon', 'brand-facebook', '#4C74D9'],
  ['gitbook_roadmap', 'map-2', '#4B5563'],
  ['whatsapp', 'brand-whatsapp', '#2CBD82'],
] as const) {
  // The scale replaces the 0.6 that a plate brings by default, so the mark takes 14.88 of 24
  // units. The accent plate follows the theme; the other fills are fixed.
  pictures[name] = {icon, tint: '#FFFFFF', scale: 0.62, plate: {shape: 'circle', fill}};
}

// Themed backgrounds
pictures.trade_strategy_light = {
  scene: {from: '#ffffff', to: '#eceef6', size: [360, 120], motif: 'chart'},
  theme: 'light',
};
// The same size and motif as the light one, so a page can change theme without its layout moving.
pictures.trade_strategy_dark = {
  scene: {from: '#2d3644', to: '#262e3a', size: [360, 120], motif: 'chart'},
  theme: 'dark',
};
pictures.notice_background_img_light = {
  scene: {from: '#7d7bf0', to: '#4f4dc9', size: [390, 215], motif: 'rings'},
  theme: 'light',
};
pictures.notice_background_img_dark = {
  scene: {from: '#4b4aa8', to: '#272a55', size: [390, 215], motif: 'rings'},
  theme: 'dark',
};
pictures.energy_balance_light = {
  scene: {from: '#ffeadb', to: '#ffd0b0', size: [360, 160], motif: 'rings'},
  theme: 'light',
};
pictures.energy_balance_dark = {
  scene: {from: '#2f3560', to: '#1a1f33', size: [360, 160], motif: 'rings'},
  theme: 'dark',
};
// Equal ends make the gradient one solid colour, which leaves a plain line of 2 by 20.
pictures.line_light = {scene: {from: '#dddddd', to: '#dddddd', size: [2, 20], motif: 'none'}, theme: 'light'};
pictures.line_dark = {scene: {from: '#4a5970', to: '#4a5970', size: [2, 20], motif: 'none'}, theme: 'dark'};
pictures.viewMainbackground = {scene: {from: '#1f2630', to: '#171e26', size: [390, 844], motif: 'none'}};
// No scale is given, so the plate shrinks the rocket to 0.6. The accent of the plate is taken from
// the theme of each variant.
themedPair('update_background', {
  icon: 'rocket',
  tint: '#FFFFFF',
  weight: 1.1,
  plate: {shape: 'circle', fill: 'accent'},
});
themedPair('default_user_header', {icon: 'user-circle', tint: 'soft', weight: 1.25});
// Has no theme and so follows the app, unlike the pair above, and is drawn with the default
// weight.
pictures.avatar_image = {icon: 'user-circle', tint: 'soft'};

// The name serves twice: with a theme ending as the key here, and bare as the key by which
// ChartDrawing finds the shapes. Both variants look the same, since the chart colours don't depend
// on the theme.
for (const name of [...CANDLE_PATTERNS, ...INDICATORS]) themedPair(name, {chart: name});
pictures.ai_analysis_dark = {icon: 'sparkles', tint: 'accent', theme: 'dark'};

// Signal tab, wallet and sign-in
icons('accent', {my_signal: 'bolt-filled'});
icons('soft', {my_signal_normal: 'bolt'});
// One character on a plate, so it gets the larger font size of the two.
pictures.deposit_img_usdt_normal = {label: '₮', tint: '#FFFFFF', plate: {shape: 'circle', fill: '#2A9D83'}};
icons('#D9574B', {login_icon_google_normal: 'brand-google-filled'});

// Packaged files: the large drawings.
pictures.icon = {file: editionMark()};
// The bundler resolves each require while building, so the path must be a literal and can't be put
// together from the picture's name.
pictures.banner0 = {file: require('../../../assets/pictures/banner-futures.jpg')};
pictures.trade_bot_tutorials = {file: require('../../../assets/pictures/banner-tutorials.jpg')};
pictures.banner5 = {file: require('../../../assets/pictures/banner-convergence.jpg')};
pictures.banner6 = {file: require('../../../assets/pictures/banner-signals.jpg')};
pictures.trade_bot_FAQ = {file: require('../../../assets/pictures/banner-faq.jpg')};
pictures.partner_poster_light = {file: require('../../../assets/pictures/poster-partner.png')};
pictures.share_income_bg = {file: require('../../../assets/pictures/share-background.png')};
pictures.share_income_bg_1 = {file: require('../../../assets/pictures/share-title.png')};
pictures.share_income_bg_2 = {file: require('../../../assets/pictures/share-robot.png')};
// Drawn as a scene and not loaded from a file, so it can be cropped or fitted at any size without
// losing sharpness.
pictures.share_income_bg_3 = {scene: {from: '#343d6e', to: '#262c4d', size: [358, 180], motif: 'none'}};
// Both themes share one file. Picture hands a file straight to the image element, so the theme
// recorded here doesn't alter it.
pictures.share_bg_top_dark = {file: require('../../../assets/pictures/share-top.png'), theme: 'dark'};
pictures.share_bg_top_light = {file: require('../../../assets/pictures/share-top.png'), theme: 'light'};
pictures.bg_bottom_img_light = {
  scene: {from: '#ffffff', to: '#eef0f8', size: [390, 250], motif: 'none'},
  theme: 'light',
};
pictures.bg_bottom_img_dark = {scene: {from: '#2b3350', to: '#1f2630', size: [390, 250], motif: 'none'}, theme: 'dark'};

// Upright, for the carousel of invitations
const INVITATIONS = [
  ['24/7', '#5a58d6', '#272a55'],
  ['AI', '#1f8a7d', '#183640'],
  ['BTC', '#a85a3c', '#4a2238'],
  ['%', '#3c6fb8', '#1f2a4d'],
] as const;
// Places count from 0 and names from 1, so the four entries become share_ban_1 to share_ban_4. The
// label is drawn in white near the top, centred at 95 of the 190 units.
INVITATIONS.forEach(([label, from, to], place) => {
  pictures[`share_ban_${place + 1}`] = {label, scene: {from, to, size: [190, 380], motif: 'chart'}};
});

/**
 * A function declaration, so it can be called above this line. Each branch has its own literal
 * require, which puts all three marks into the bundle; the first check that holds decides.
 */
function editionMark(): Drawing['file'] {
  if (isNIMBRA()) return require('../../../assets/pictures/mark-nimbra.png');
  if (isVESPRA()) return require('../../../assets/pictures/mark-nimvespra.png');
  return require('../../../assets/pictures/mark.png');
}

/** Names that share the picture of another one. */
const SAME: Record<string, string> = {
  goback_light: 'goback',
  goback_dark: 'goback_white',
  radioChecked: 'radioUncheck',
  icon_withdraw_scan_light: 'icon_withdraw_scan',
  binanceapi_icon_authorize: 'strategy_icon_market',
  banner1: 'trade_bot_tutorials',
  icon_mine_account_security: 'light-icon_mine_account_security',
  icon_mine_copartnership: 'light-icon_mine_copartnership',
  icon_mine_setting: 'light-icon_mine_setting',
  icon_mine_about_us: 'light-icon_mine_about_us',
  red_green: 'icon_Kline',
  apikey_logo_nimbra: 'icon',
  login_logo: 'icon',
  share_income_logo: 'icon',
  apikey_logo_kraken_spot: 'apikey_logo_kraken',
  apikey_logo_kraken_future: 'apikey_logo_kraken',
  apikey_logo_kraken_spot_disable: 'apikey_logo_kraken_disable',
  apikey_logo_kraken_future_disable: 'apikey_logo_kraken_disable',
  apikey_logo_ok_light: 'apikey_logo_ok',
  apikey_logo_bybit_light: 'apikey_logo_bybit',
  apikey_logo_huobi_light: 'apikey_logo_huobi',
  background_kraken_spot_light: 'background_kraken_light',
  background_kraken_future_light: 'background_kraken_light',
  background_kraken_spot_dark: 'background_kraken_dark',
  background_kraken_future_dark: 'background_kraken_dark',
  vip_backgrond_0: 'vip_backgrond_1',
  vip_icon_0: 'vip_icon_1',
  vip_v_0: 'vip_v_1',
  partner_poster_dark: 'partner_poster_light',
  my_signal_selector: 'my_signal',
  Globalagent: 'banner0',
};
// Must run after the entries above, because a target that isn't registered yet would be stored as
// undefined. Both names then hold the same object, so a change to one would show under the other.
for (const [name, other] of Object.entries(SAME)) pictures[name] = pictures[other];

/**
 * The type keeps importers from assigning entries, but the object isn't frozen. Shared names are
 * ordinary entries, so listing the table shows them too.
 */
export const BITMAP_PICTURES: Readonly<Record<string, Drawing>> = pictures;
