import {createRestartControl} from './restartControl';
import type {DownloadedUpdate, RemoteUpdate} from './updates';

export type {DownloadedUpdate, RemoteUpdate};

export const {disallowRestart, allowRestart, restartApp} = createRestartControl(async () => window.location.reload());

const LONGEST_WAIT = 5000;

/** Whether the host would give the page again. Without it a restart would leave nothing but the browser's own words. */
export async function canRestart(): Promise<boolean> {
  try {
    const answer = await fetch(window.location.href, {cache: 'no-store', signal: AbortSignal.timeout(LONGEST_WAIT)});
    return answer.ok;
  } catch {
    return false;
  }
}

/** A page is always the newest that its server has. */
export const checkForUpdate = async (_deploymentKey: string): Promise<RemoteUpdate | null> => null;
export const runningLabel = (): string => '';
