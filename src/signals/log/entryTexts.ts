/** The texts of an entry of the signal log. */
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {platformMap, spot_future_map} from '../../core/tables/markets';
import {textOr, unknownWord} from '../../i18n/lookup';
import {exchangeName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import {signal_indicators_log_orderkind_map} from '../../model/signals/indicatorTables';
import type {SignalLogEntry} from '../../model/signals/SignalLogEntry';
import {factorNameKey} from '../factors';
import {getIndicatorNameById, getIndicatorNameStr, isNoIndicatorid} from '../indicatorNames';

/** A row of the catalogue, of which the log needs only the names. */
interface NamedFactor {
  id: number;
  des: string;
  signal_id?: number;
}

/** An indicator that is newer than the app goes by the catalogue's name for it. */
export const factorName = ({signal_id = 0, des}: NamedFactor): string =>
  getIndicatorNameStr(getIndicatorNameById(signal_id) ? signal_id : factorNameKey(des));

export const timeText = ({createdAt}: SignalLogEntry, timeZone: string): string =>
  UtilTimeEx.showUTCTimeStr(createdAt, timeZone, 'YYYY-MM-DD HH:mm');

const LAST_NAMED_PART = 6;

function partText(signal: number, factor: string): string {
  if (signal > LAST_NAMED_PART) return factor;
  const isLimit = isNoIndicatorid(signal) || !getIndicatorNameById(signal);
  return isLimit ? textOr(`indicator_entry_exit_signal_${signal}`, factor) : getIndicatorNameStr(signal);
}

/** The part that fired, and the kind of order that it asked for. */
export function typeText({signal, orderKind}: SignalLogEntry, factor: string): string {
  return `${partText(signal, factor)}(${textOr(signal_indicators_log_orderkind_map[orderKind] ?? '', unknownWord())})`;
}

export function exchangeText({exName}: SignalLogEntry): string {
  const exchange = platformMap[exName.slice(0, 2)];
  const market = textOr(`trade_signal_${spot_future_map[exName.slice(2)]}`, '');
  return `${exchange ? exchangeName(exchange) : unknownWord()} ${market}`.trim();
}

/** By catalogue id: the group of the configuration that holds a factor's values, and their labels. */
const PARAMETERS: Record<number, {group: string; labels: Record<string, TextKey>} | undefined> = {
  38: {
    group: 'UltMacd',
    labels: {
      fastLength: 'indicator_signal_fast_length',
      slowLength: 'indicator_signal_slow_length',
      length: 'ema_period',
    },
  },
  39: {
    group: 'UltMomentum',
    labels: {lengthBB: 'bands_peroid', multBB: 'signal_multbb', lengthKC: 'keltner_peroid', multKC: 'signal_multkc'},
  },
  40: {
    group: 'DMA',
    labels: {
      fastest: 'signal_fastest',
      slowest: 'signal_slowest',
      fastLength: 'trade_bot_Fast_KAMA',
      slowLength: 'backTest_slow_kama',
    },
  },
};

export interface Detail {
  label: TextKey;
  value: string;
}

const detail = (label: TextKey, value: unknown): Detail => ({label, value: String(value || 0)});

/** What an unfolded entry adds. */
export function detailsOf({factorID, factorConf, period}: SignalLogEntry): Detail[] {
  const details = [detail('order_count', factorConf.orderCount), detail('kline_period', period)];
  const parameters = PARAMETERS[factorID];
  if (!parameters) return details;
  for (const [name, label] of Object.entries(parameters.labels)) {
    details.push(detail(label, factorConf[parameters.group]?.[name]));
  }
  if (Number(factorConf.trailingLoss)) details.push(detail('atr_loss', factorConf.trailingLoss));
  return details;
}
