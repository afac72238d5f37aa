/** What the app and the charting page say to each other. A remote copy of the page speaks the same. */

export const STUDY_LEVELS = ['volume', 'basic', 'advanced'] as const;
export type StudyLevel = (typeof STUDY_LEVELS)[number];

export interface SymbolItemInfo {
  exchange: string;
  symbol: string;
  full_name: string;
  description: string;
  type: 'crypto';
}

export interface SymbolChange {
  /** Ten to the power of the price's decimals. */
  pricescale: number;
  minmov: number;
  symbolinfo: SymbolItemInfo;
  /** A bare coin, a futures pair, or "exchange:coin/USDT". */
  symbol: string;
  /** Minutes, "1D" or "1W". */
  interval: string;
}

export type ToPage =
  /** `params` is one of the texts of `scripts.ts`. */
  | {type: 'eval'; params: string}
  | {type: 'STUDY_EVENT'; params: string; name: string; lv: StudyLevel}
  | {type: 'RELOAD_DATA'; params: SymbolChange & {timezone: string; utcoffset: number}}
  | {type: 'CHANGE_SYMBOL'; params: SymbolChange}
  | {type: 'CHANGE_INTERVAL'; params: {period: string; type: number; utcoffset: number}}
  | {type: 'CHANGE_APPSTATE'; params: {isFrozen: boolean; appState: 'active' | 'background'}};

export interface StudyReport {
  id: string;
  event: 'add' | 'remove';
  name: string;
  lv: StudyLevel;
}

export interface CrosshairReport {
  /** In seconds; the bar's own is in milliseconds. */
  time: number;
  bar?: {open: number; high: number; low: number; close: number; volume: number; time: number};
}

export type FromPage =
  /** The page has no size yet, so it begins later. */
  | {type: 'waiting'}
  | {type: 'onload' | 'onChartReady' | 'ON_INTERVAL_CHANGED' | 'ON_SYMBOL_CHANGED' | 'mouse_down' | 'mouse_up'}
  | {type: 'STUDY_EVENT'; params: StudyReport}
  | {type: 'crossHairMoved'; params: CrosshairReport};

/** The message in a text, always with `params`; nothing for a text that holds none. */
export function readMessage<Message extends ToPage | FromPage>(text: string): Message | undefined {
  try {
    const message = JSON.parse(text);
    return typeof message?.type === 'string' ? {...message, params: message.params ?? {}} : undefined;
  } catch {
    return undefined;
  }
}
