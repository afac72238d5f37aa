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

/** Asks the update service for the newest update of a deployment; null when this app has it already. */
export async function checkForUpdate(deploymentKey: string): Promise<RemoteUpdate | null> {
  if (!available) return null;
  Updates.setUpdateRequestHeadersOverride({
    'deployment-key': deploymentKey,
    ...(Updates.channel ? {'expo-channel-name': Updates.channel} : {}),
  });
  const found = await Updates.checkForUpdateAsync();
  if (!found.isAvailable && !found.isRollBackToEmbedded) return null;
  return {...labelsOf(found.manifest), download};
}

/** The service's hashes, and its signature where the build holds a certificate, are checked on the way. */
async function download(onProgress: (share: number) => void): Promise<DownloadedUpdate | null> {
  const subscription = Updates.addUpdatesStateChangeListener(({context}) => {
    if (context.isDownloading) onProgress(context.downloadProgress);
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
