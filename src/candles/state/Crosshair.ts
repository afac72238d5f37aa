import {minus} from '../../core/helpers/decimals';
import {OHLC_STATUS} from '../../core/tables/markets';
import {shapedLike} from '../../model/fitting';
import {Watched} from '../../ui/Watched';
import type {CrosshairReport} from '../protocol/messages';

/** The candle under the crosshair. */
export interface KLineVO {
  /** In milliseconds. */
  t: number;
  o: number;
  h: number;
  l: number;
  c: number;
  v: number;
  /** The close less the open, and that in percent of the open. */
  amount: number;
  percent: number;
}

const NO_BAR = {open: 0, high: 0, low: 0, close: 0, volume: 0, time: 0};

/** `offset` is the hours by which the exchange's day begins before that of UTC. */
export function parseOPLC(report: CrosshairReport, offset: number): KLineVO {
  const {open, high, low, close, volume, time} = shapedLike(NO_BAR, report.bar);
  const reported = (Number(report.time) || 0) * 1000;
  const ofBar = offset === 0 ? time : reported + offset * 3600000;
  const amount = minus(close, open);
  const percent = open === 0 ? 0 : (amount / open) * 100;
  return {t: report.bar ? ofBar : reported, o: open, h: high, l: low, c: close, v: volume, amount, percent};
}

/** The candle's figures appear when the crosshair moves, stay when the finger lifts, and go with the next touch. */
export class Crosshair extends Watched {
  selecKline = parseOPLC({time: 0}, 0);
  private tracingModel = 0;

  isShowOHLC(): boolean {
    return this.tracingModel > 0;
  }

  updateOHLC(status: OHLC_STATUS, candle = this.selecKline): void {
    this.selecKline = candle;
    if (status === OHLC_STATUS.MOVE) this.tracingModel = 2;
    else if (status === OHLC_STATUS.UP) this.tracingModel--;
    else if (status === OHLC_STATUS.UNINIT) this.tracingModel = 0;
    this.changed();
  }
}
