import {reloadAppAsync} from 'expo';
import * as Updates from 'expo-updates';

import {createRestartControl} from './restartControl';

export interface DownloadedUpdate {
  /** Restarts the app into the update, as soon as restarts are allowed. */
  install(): Promise<void>;
}

export interface RemoteUpdate {
  description: string;
  label: string;
  /** Reports the share received, 0 to 1. Gives null when nothing installable arrived. */
  download(onProgress: (share: number) => void): Promise<DownloadedUpdate | null>;
}

/** Development builds load their code from the bundler and take no updates. */
const available = Updates.isEnabled && !__DEV__;

export const {disallowRestart, allowRestart, restartApp} = createRestartControl(() =>
  available ? Updates.reloadAsync() : reloadAppAsync(),
);

/** False: a phone has the whole app, and no part of it is ever fetched by a restart. */
export const canRestart = async (): Promise<boolean> => false;

/** Asks the update service for the newest update of a deployment; null when this app has it already. */
export async function checkForUpdate(deploymentKey: string): Promise<RemoteUpdate | null> {
  if (!available) return null;
  Updates.setUpdateRequestHeadersOverride({
    'deployment-key': deploymentKey,
    'expo-channel-name': Updates.channel ?? '',
  });
  const found = await orOwnKey(async () => {
    const answer = await Updates.checkForUpdateAsync();
    return answer.isAvailable || answer.isRollBackToEmbedded ? answer : null;
  });
  return found && {...labelsOf(found.manifest), download: (onProgress) => orOwnKey(() => download(onProgress))};
}

/**
 * The key of a check outlasts the app, and the next launch takes only code that came under it. Where a step brings
 * none, the package's own code gets its own key back.
 */
async function orOwnKey<T>(step: () => Promise<T | null>): Promise<T | null> {
  let result: T | null = null;
  try {
    result = await step();
    return result;
  } finally {
    if (!result && Updates.isEmbeddedLaunch) Updates.setUpdateRequestHeadersOverride(null);
  }
}

/** The service's hashes, and its signature where the build holds a certificate, are checked on the way. */
async function download(onProgress: (share: number) => void): Promise<DownloadedUpdate | null> {
  const subscription = Updates.addUpdatesStateChangeListener(({context}) => {
    // The mere beginning is reported as 0, before anything has arrived.
    if (context.isDownloading && context.downloadProgress > 0) onProgress(context.downloadProgress);
  });
  try {
    const fetched = await Updates.fetchUpdateAsync();
    return fetched.isNew || fetched.isRollBackToEmbedded ? {install: restartApp} : null;
  } finally {
    subscription.remove();
  }
}

/** The label of the update that runs now; empty for the code that the package was built with. */
export const runningLabel = (): string => (available ? labelsOf(Updates.manifest).label : '');

function labelsOf(manifest: object | undefined): {description: string; label: string} {
  const {metadata} = (manifest ?? {}) as {metadata?: {description?: unknown; label?: unknown}};
  return {description: String(metadata?.description ?? ''), label: String(metadata?.label ?? '')};
}
