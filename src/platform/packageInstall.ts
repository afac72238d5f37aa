import {File, Paths} from 'expo-file-system';
import * as IntentLauncher from 'expo-intent-launcher';

import {isAndroid} from './appInfo';

export interface PackageDownload {
  /** The address of the stored file; rejects when the download fails or is stopped. */
  finished: Promise<string>;
  stop(): void;
}

export interface PackageProgress {
  /** Told once, with the size in bytes (0 when the server doesn't say it). */
  onBegin(totalBytes: number): void;
  onProgress(receivedBytes: number, totalBytes: number): void;
}

/** Only Android lets an app bring its own successor. */
export const canInstallPackages = isAndroid;

/** Loads a full package into the app's own cache folder, over an earlier one. Any refusal is a failure. */
export function downloadPackage(url: string, {onBegin, onProgress}: PackageProgress): PackageDownload {
  const control = new AbortController();
  let begun = false;
  const load = async () => {
    if (!/^https:\/\//i.test(url)) throw new Error('A package is only taken from an https address.');
    const target = new File(Paths.cache, 'update.apk');
    const file = await File.downloadFileAsync(url, target, {
      idempotent: true,
      signal: control.signal,
      onProgress({bytesWritten, totalBytes}) {
        if (control.signal.aborted) return;
        const total = Math.max(totalBytes, 0);
        if (!begun) onBegin(total);
        begun = true;
        onProgress(bytesWritten, total);
      },
    });
    return file.uri;
  };
  return {finished: load(), stop: () => control.abort()};
}

/** Hands a stored package to the system's installer, which asks the person. */
export async function installPackage(fileUri: string): Promise<void> {
  const FLAG_GRANT_READ_URI_PERMISSION = 1;
  await IntentLauncher.startActivityAsync('android.intent.action.VIEW', {
    data: new File(fileUri).contentUri,
    type: 'application/vnd.android.package-archive',
    flags: FLAG_GRANT_READ_URI_PERMISSION,
  });
}
