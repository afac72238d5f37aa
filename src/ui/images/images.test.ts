/*
 * Checks that the names by which pictures are asked for lead to drawings with something to show,
 * and that certain names share one drawing. Names written out below go through getImgByName for
 * the bitmap set and through svgObj for the vector set, and shows judges what comes back. The last
 * test gathers further names from the source code itself. Where many names are checked, the
 * failing ones are collected and compared with an empty list, so a failure prints them all at
 * once.
 */
import {readdirSync, readFileSync} from 'node:fs';
import path from 'node:path';

import {PATTERNS, SKETCHES} from './chartShapes';
import type {Drawing} from './drawing';
import {getImgByName, getImgDarkByName, getImgThemeName} from './getImgByName';
import {GLYPHS} from './glyphs';
import iconPaths from './iconPaths.json';
import {svgObj} from './svgObj';

/**
 * The lists are template strings that begin and end with a line break. Without the trim, the split
 * would leave an empty string at both ends, and each would be looked up as a picture's name.
 */
const words = (text: string) => text.trim().split(/\s+/);

/**
 * Full names, theme ending included, because the lookup is exact. A picture may exist for one
 * theme only: ai_analysis_dark stands here without a light partner, and a test below relies on
 * that.
 */
const BITMAPS = words(`
  goback goback_light goback_white goback_dark icon_back_left arrow_white_down goto icon_message_down
  icon_message_up icon_invitation_left_false share_left share_right icon_market_sort_up icon_market_sort_up_true
  icon_market_sort_down icon_market_sort_down_true toggleOff toggleOn toggleOnAll radioUncheck radioChecked
  radioAllCheck cb_checkbox_new_checked ic_checkbox_normal_new my_account_selected deleteIcon delete delete2
  clear minus plus plus_red ic_calculate_add zoomOut enlarge filter_icon copy_to_clipboard
  reward_icon_copy_normal me_icon_copy_normal apikey_icon_edit apikey_icon_delete auth_account_add
  auto_account_edit auth_account_delete update_icon_close share_icon_download share_icon_share share_normal
  notice_icon_share_normal notice_icon_time_normal notice_icon_view_normal setting_icon_sec icon_scan_rect
  strategys_icon_right_circle
  icon_withdraw_scan icon_withdraw_scan_light icon_withdraw_scan_dark home_video_play Description_icon dot
  hot_icon icon icon_pause icon_resume icon_stop icon_share_bg detailes_img_bg_normal profit_icon_details_normal
  trade_strategy_light trade_strategy_dark binanceapi_icon_authorize strategy_icon_market banner0 banner1
  trade_bot_tutorials banner5 banner6 trade_bot_FAQ icon_mine_account_security light-icon_mine_account_security
  dark-icon_mine_account_security icon_mine_copartnership light-icon_mine_copartnership
  dark-icon_mine_copartnership icon_mine_setting light-icon_mine_setting dark-icon_mine_setting
  icon_mine_about_us light-icon_mine_about_us dark-icon_mine_about_us icon_mine_custom_service
  light-mode_switcher dark-mode_switcher light-mode_appearance dark-mode_appearance light-reward_group_icon
  dark-reward_group_icon fee_group_icon_light fee_group_icon_dark red_green icon_Kline greenadd redadd launcher
  language time_zone apikey_logo_nimbra apikey_logo_binance apikey_logo_ok apikey_logo_bybit apikey_logo_huobi
  apikey_logo_ftx apikey_logo_bitget apikey_logo_bitfinex apikey_logo_coinbase apikey_logo_gateio
  apikey_logo_mexc apikey_logo_kucoin apikey_logo_kraken apikey_logo_kraken_spot apikey_logo_kraken_future
  apikey_logo_ok_light apikey_logo_bybit_light apikey_logo_huobi_light apikey_logo_ok_dark
  apikey_logo_bybit_dark apikey_logo_huobi_dark apikey_logo_bitget_disable apikey_logo_bitfinex_disable
  apikey_logo_coinbase_disable apikey_logo_gateio_disable apikey_logo_mexc_disable apikey_logo_kucoin_disable
  apikey_logo_kraken_disable apikey_logo_kraken_spot_disable apikey_logo_kraken_future_disable feekback_order
  account_order api_order bug_order suggest_order reportFb_order other_order status0_0 status0_1 status1_0
  status1_1 status2_0 status2_1 default_avatar partner_icon_alreadyhave_normal partner_icon_team_top
  partner_icon_upload_normal partner_icon_global_normal partner_icon_peer_normal partner_icon_team_normal
  agent_bgtop agent_vip_bg1 agent_vip_bg2 agent_vip_bg3 agent_vip_bg4 agent_vip_bg5 agent_vip_bg6 agent_v1
  agent_v2 agent_v3 agent_v4 agent_v5 agent_v6 agent_vIcon_1 agent_vIcon_2 agent_vIcon_3 agent_vIcon_4
  agent_vIcon_5 agent_vIcon_6 agent_VIP_1 agent_VIP_2 agent_VIP_3 agent_VIP_4 agent_VIP_5 agent_VIP_6 v0 v1 v2
  v3 v4 v5 v6 vip_backgrond_0 vip_backgrond_1 vip_backgrond_2 vip_backgrond_3 vip_backgrond_4 vip_backgrond_5
  vip_backgrond_6 vip_icon_0 vip_icon_1 vip_icon_2 vip_icon_3 vip_icon_4 vip_icon_5 vip_icon_6 vip_v_0 vip_v_1
  vip_v_2 vip_v_3 vip_v_4 vip_v_5 vip_v_6 partner_poster_light partner_poster_dark share_income_logo
  share_income_bg share_income_bg_1 share_income_bg_2 share_income_bg_3 share_bg_top_light share_bg_top_dark
  bg_bottom_img_light bg_bottom_img_dark avatar_image youtube_icon telegram_icon twitter_icon email_icon
  facebook_icon gitbook_roadmap whatsapp notice_background_img_light notice_background_img_dark
  update_background_light update_background_dark line_light line_dark default_user_header_light
  default_user_header_dark energy_balance_light energy_balance_dark TwoCrows_dark StickSandwich_dark
  ThreeStarsInSouth_dark MatchingLow_dark Piercing_dark ConcealBabySwallow_dark BreakAway_dark
  AbandonedBaby_dark ClosingMarubozu_dark ThreeOutside_dark Doji_dark ThreeBlackCrows_dark
  ThreeWhiteSoldiers_dark DragonflyDoji_dark ThreeLineStrike_dark BeltHold_dark DojiStar_dark HangingMan_dark
  ShootingStar_dark GravestoneDoji_dark EveningStar_dark MorningStar_dark InvertedHammer_dark Hammer_dark
  BullishEngulfing_dark BearishEngulfing_dark ThreeInside_dark AdvanceBlock_dark Momentum_dark ADX_dark
  ATRBreakout_dark BBTrend_dark BollingerBands_dark Candlestick_dark DMA_dark Donchian_dark FibRetracement_dark
  Keltner_dark SingleMovingAverage_dark MACD_dark OBV_dark PivotPoint_dark Price_dark PriceSwing_dark PVT_dark
  StopAndReverse_dark SuperTrend_dark UltMACD_dark UltMomentum_dark WaveTrend_dark RSI_dark ChandelierExit_dark
  Profit_dark StopLoss_dark StopByTime_dark TrailingLoss_dark TrailFlip_dark ADXDI_dark DI_dark DM_dark
  SpikeReversal_dark StochRSI_dark ElliottWave_dark ai_analysis_dark my_signal my_signal_selector
  my_signal_normal deposit_img_usdt_normal login_icon_google_normal viewMainbackground background_kucoin_light
  background_binance_light background_ok_light background_bybit_light background_huobi_light
  background_ftx_light background_bitget_light background_bitfinex_light background_coinbase_light
  background_gateio_light background_kraken_light background_mexc_light background_kraken_spot_light
  background_kraken_future_light background_kucoin_dark background_binance_dark background_ok_dark
  background_bybit_dark background_huobi_dark background_bitget_dark background_bitfinex_dark
  background_coinbase_dark background_gateio_dark background_kraken_dark background_mexc_dark
  background_kraken_spot_dark background_kraken_future_dark
`);

/** Asked for in the current theme. */
const THEMED = words(`
  about_us account_security adjust_postion apikey_logo_ok billing_record binanceapi_icon_authorize binded_api
  chat_chat_plus chat_chat_send copartnership custom_service customer_reply customer_reply2 cut_loss dataEmty
  description double_arrow down_false2 enlarge eye_hide eye_show filter_icon give_feedback give_feedback2 goback
  header_zhubo Home_icon_API icon_close icon_edit icon_kline icon_mine_about_us icon_pause icon_resume icon_stop
  Income_statistics kline_indra language launcher login_icon_apple logined me_icon_right message_normal minus
  mode_appearance mode_switcher my_plus2 new_infomation notice_icon_share notification partner_icon_global
  partner_icon_peer partner_icon_team partner_icon_upload plus plus_white rechange_record recode2 red_green
  register run_icon_profit search setting share signal_backtest signal_backtest_square social solved solved2
  strategy strategy_apy team_icon_income time_zone toggle_btn top_up tutorial unopened_robot up_false2 withdraw
  withdraw_scan withdraw_scan_share zoomOut bind_api2 fee_group2 home_copartnership home_menu_gas message_more
  more2 partner_icon_team_top profits2 reward_group2 tutorial2 video vip_group2 icon_recharge icon_bill_plus
  icon_withdraw icon_buy icon_unwithdraw icon_admin_plus icon_admin_reduce icon_bill_reduce tab_home_selector
  tab_home_normal tab_quotes_selector tab_quotes_normal tab_trade_selector tab_trade_normal tab_assets_selector
  tab_assets_normal tab_charts_selector tab_charts_normal my_signal_selector my_signal_normal
`);

/**
 * Looked up just as written. A key that brings its own prefix, such as dark-goback, belongs here:
 * in the themed list it would turn into light-dark-goback.
 */
const PLAIN = words(`
  follow_icon copy copy_address download_qrcode dark-goback partner_icon_team_top deleteIcon home_video_play
  medium icon_share wallets_icon_energy trade_bots apikey_logo_bybit apikey_logo_bitget
`);

/**
 * The numbers 1 to 25 without 20, so 24 icons, each checked in both themes.
 */
const STRATEGIES = Array.from({length: 25}, (_, index) => index + 1).filter((id) => id !== 20);
/**
 * These kinds have gaps, so they are written out; a new one must be added by hand to be checked.
 */
const TRIGGERS = [10, 11, 12, 20, 21, 22, 31, 32, 41, 42, 51, 52, 61, 62];

/** A drawing is real when every shape that it names exists. */
function shows({icon, label, scene, chart, file}: Drawing = {}): boolean {
  // An icon decides alone: a wrong shape name fails even if the drawing also has a label or a
  // scene.
  if (icon) return icon in iconPaths;
  // The name may come from either table, as the drawing doesn't say which.
  if (chart) return chart in PATTERNS || chart in SKETCHES;
  // These name no shape, so being there is enough. An unknown picture arrives as undefined,
  // becomes the empty drawing by the default above and ends here as false; so does one with
  // nothing but a tint or a plate.
  return Boolean(label || scene || file);
}

test('every picture that screens ask for exists', () => {
  // Base names without a prefix; the numbered ones are built here, 10 becoming trigger_kind_10.
  const themed = [
    ...THEMED,
    ...STRATEGIES.map((id) => `strategy_icon_${id}`),
    ...TRIGGERS.map((kind) => `trigger_kind_${kind}`),
  ];
  // Each themed name turns into two keys, goback into light-goback and dark-goback, while the
  // plain ones stay single.
  const keys = [...PLAIN, ...themed.flatMap((name) => [`light-${name}`, `dark-${name}`])];
  expect(BITMAPS.filter((name) => !shows(getImgByName(name)))).toEqual([]);
  expect(keys.filter((key) => !shows(svgObj[key]))).toEqual([]);
  // Glyphs map to bare shape names, so each is wrapped as a drawing to pass through the same
  // check.
  expect(Object.values(GLYPHS).filter((icon) => !shows({icon}))).toEqual([]);
});

// Each row is one string of names that must give the very same object, not just equal drawings.
// All of them also stand in BITMAPS, so the test above checks that they exist.
test.each([
  'goback_light goback',
  'goback_dark goback_white',
  'radioUncheck radioChecked',
  'icon_withdraw_scan_light icon_withdraw_scan',
  'binanceapi_icon_authorize strategy_icon_market',
  'banner1 trade_bot_tutorials',
  'icon_mine_account_security light-icon_mine_account_security',
  'icon_mine_copartnership light-icon_mine_copartnership',
  'icon_mine_setting light-icon_mine_setting',
  'icon_mine_about_us light-icon_mine_about_us',
  'red_green icon_Kline',
  'apikey_logo_kraken apikey_logo_kraken_spot apikey_logo_kraken_future',
  'apikey_logo_ok_light apikey_logo_ok',
  'apikey_logo_bybit_light apikey_logo_bybit',
  'apikey_logo_huobi_light apikey_logo_huobi',
  'apikey_logo_kraken_disable apikey_logo_kraken_spot_disable apikey_logo_kraken_future_disable',
  'background_kraken_spot_light background_kraken_future_light background_kraken_light',
  'background_kraken_spot_dark background_kraken_future_dark background_kraken_dark',
  'partner_poster_light partner_poster_dark',
  'my_signal my_signal_selector',
])('%s: one picture', (names) => {
  // map also passes an index, which getImgByName ignores; getImgThemeName would take it for the
  // theme.
  const [first, ...others] = words(names).map(getImgByName);
  for (const other of others) expect(other).toBe(first);
});

test('a themed lookup takes no other picture when its own is missing', () => {
  // Looks up goback_dark, which shares its drawing with goback_white.
  expect(getImgDarkByName('goback', true)).toBe(getImgByName('goback_white'));
  // Without the flag the theme is light, so this finds goback_light, the same drawing as goback.
  expect(getImgDarkByName('goback')).toBe(getImgByName('goback'));
  expect(getImgThemeName('line')).toBe(getImgByName('line_light'));
  expect(getImgThemeName('ai_analysis', 'dark')).toBeDefined();
  // Only the dark one is registered, and it must not stand in for the light one.
  expect(getImgThemeName('ai_analysis')).toBeUndefined();
  // Case counts: icon_Kline is registered, while icon_kline is a vector name, and from here only
  // names that start with strategy_icon_ reach the vector set.
  expect(getImgByName('icon_kline')).toBeUndefined();
  // Every plain object inherits this key; the own-property check keeps the inherited function from
  // being returned as a picture.
  expect(getImgByName('constructor')).toBeUndefined();
});

// Each row holds a pattern whose first group captures the name, and the check for it. The g flag
// is required, since matchAll throws without it. Only names written literally are found, so names
// put together at run time depend on the lists above. A glyph may be an alias from GLYPHS or
// directly the name of a shape.
test.each<[string, RegExp, (name: string) => boolean]>([
  ['bitmap', /getImgByName\('([^']+)'\)/g, (name) => shows(getImgByName(name))],
  ['vector', /<SvgImg\s+source="([^"]+)"/g, (name) => shows(svgObj[name])],
  [
    'glyph',
    /(?:<Glyph\s+name="|<IconButton\s+icon="|iconProp=\{\{source: ')([^"']+)/g,
    (name) => shows({icon: GLYPHS[name] ?? name}),
  ],
])('every %s that the code names exists', (_, naming, exists) => {
  // Two folders up from here is src, so the whole app is searched.
  const root = path.join(__dirname, '../..');
  // Test files are left out by the lookbehind: this one asks for icon_kline and constructor, which
  // must not exist, and would fail its own check.
  const names = readdirSync(root, {recursive: true, encoding: 'utf8'})
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
    .flatMap((file) => [...readFileSync(path.join(root, file), 'utf8').matchAll(naming)].map(([, name]) => name));
  // A pattern that no longer matches anything would find no names and let the next line pass
  // without checking one.
  expect(names).not.toEqual([]);
  expect(names.filter((name) => !exists(name))).toEqual([]);
});
