/** Where the charting page lies, and what its address tells it. */
import {CFG, EDITION_CFG, NIM_GLOBAL_CFG} from '../../core/config';
import {NIM_COMMONMANAGER, store} from '../../core/registry';
import {SetManager} from '../../core/SetManager';
import type {CandlestickSet, KLineInterval} from '../../core/store/slices/candlestick';
import {getCurrentTheme} from '../../core/store/slices/theme';
import {RESORCEMODEL_CHARTTYPE} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import {withQuery, type WebSource} from '../../platform/webview.types';
import {coloursOf} from '../../ui/theme/colours';
import {writeQuery, type PageLook} from '../protocol/query';
import {symbolInfoOf} from '../protocol/symbols';
import {marketSymbol} from '../state/marketSymbol';

export interface KLineChartOptions {
  language: 'zh' | 'en';
  platform: 'android' | 'ios';
  kind: string;
  exchange: string;
  /** The coin, without "USDT". */
  symbol: string;
  interval: KLineInterval;
  candlestickSet: CandlestickSet;
  isFrozen: boolean;
  pricescale: number;
  minmov: number;
  utcoffset: number;
  timezone: string;
}

/**
 * React Native gives a required asset as a number, not as a path.
 */
const SHIPPED_PAGE: number = require('../../../assets/charts/candles.html');

/**
 * Read from the store at the call, so an address that is already built keeps the theme it was
 * built with.
 */
const currentTheme = () => getCurrentTheme(store.getState());

/**
 * Sizes run from the largest down and are paired with words by position, whatever the text keys
 * say: the first word goes with 1e8 or 1e9. 'K' is reached only in the list of three, for 1e3.
 */
function volumeUnits(): string {
  const {countsTenThousands, isEn} = SetManager.instance;
  const sizes = countsTenThousands ? [1e8, 1e4] : [1e9, 1e6, 1e3];
  const words = [LANAGER_STR('one_million'), LANAGER_STR('ten_thousand'), 'K'];
  return isEn ? '' : JSON.stringify(sizes.map((size, place) => [size, words[place]]));
}

/**
 * The colours lose their "#", which would start the fragment in an address. Those for rise and
 * fall are found by asking for the colour of +1 and of -1.
 */
export function pageLook(): PageLook {
  const digits = (colour: string) => colour.replace('#', '');
  return {
    riseColor: digits(NIM_COMMONMANAGER.getUpDownColor(1)),
    fallColor: digits(NIM_COMMONMANAGER.getUpDownColor(-1)),
    lineColor: digits(coloursOf(currentTheme()).primary),
    failedText: LANAGER_STR('kline_not_loaded'),
    unknownText: LANAGER_STR('kline_unknown_pair'),
    emptyText: LANAGER_STR('kline_no_candles'),
    volumeUnits: volumeUnits(),
  };
}

/**
 * The coin is turned into the market's symbol first, and that one result feeds both `symbol` and
 * `symbolinfo`, so the two agree. `time` makes each address differ from the last even with equal
 * options. On the release channel the spread of `false` adds nothing, so `debug` is absent, not
 * empty.
 */
export function pageSource(options: KLineChartOptions, mode: RESORCEMODEL_CHARTTYPE): WebSource {
  const {exchange, kind} = options;
  const symbol = marketSymbol(options.symbol, exchange, kind);
  const query = writeQuery({
    exchange,
    isFrozen: String(options.isFrozen),
    language: options.language,
    minmov: String(options.minmov),
    pricescale: String(options.pricescale),
    platform: options.platform,
    kind,
    symbol,
    interval: options.interval.interval_tv,
    candlestickSet: JSON.stringify(options.candlestickSet),
    symbolinfo: JSON.stringify(symbolInfoOf(symbol, exchange)),
    timezone: options.timezone,
    utcoffset: String(options.utcoffset),
    theme: currentTheme(),
    name: EDITION_CFG.APP_NAME,
    apiUrl: NIM_GLOBAL_CFG.KLINE_API_URL,
    time: String(Date.now()),
    ...pageLook(),
    ...(!NIM_COMMONMANAGER.isReleashChannel && {debug: 'debug'}),
  });
  // The shipped page gets its query separately, the remote one as part of its address.
  return mode === RESORCEMODEL_CHARTTYPE.LOCAL
    ? {page: SHIPPED_PAGE, query}
    : {uri: withQuery(CFG.KLINE_BASE_URL, query)};
}
