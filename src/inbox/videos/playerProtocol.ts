/** How the video platform's embedded player is addressed and spoken to: JSON texts, both ways. */
import {settings} from '../../platform/settings';

export type PlayerState = 'unstarted' | 'ended' | 'playing' | 'paused' | 'buffering';

type PlayerReport = {event: 'ready'} | {event: 'state'; state: PlayerState} | {event: 'error'; reason: string};

const STATES = new Map<unknown, PlayerState>([
  [-1, 'unstarted'],
  [0, 'ended'],
  [1, 'playing'],
  [2, 'paused'],
  [3, 'buffering'],
]);

export function playerAddress(videoId: string, hasFullScreen: boolean): string {
  const look = 'controls=1&iv_load_policy=3&modestbranding=1&rel=1&color=white&playsinline=1';
  return `${settings.videoPlayerUrl}${encodeURIComponent(videoId)}?enablejsapi=1&${look}&fs=${Number(hasFullScreen)}`;
}

const message = (fields: object) => JSON.stringify({...fields, id: 1, channel: 'widget'});

/** The player sends its messages only after it has received this one. */
export const GREETING = message({event: 'listening'});

export const command = (func: 'playVideo' | 'pauseVideo' | 'seekTo' | 'addEventListener', ...args: unknown[]) =>
  message({event: 'command', func, args});

/** Nothing for the many messages that don't concern us, and for damaged ones. */
export function readReport(text: string): PlayerReport | undefined {
  try {
    const {event, info} = JSON.parse(text) as {event?: unknown; info?: unknown};
    if (event === 'onReady') return {event: 'ready'};
    if (event === 'onError') return {event: 'error', reason: String(info)};
    const state = event === 'onStateChange' && STATES.get(info);
    return state ? {event: 'state', state} : undefined;
  } catch {
    return undefined;
  }
}
