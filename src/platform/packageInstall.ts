import {File, Paths} from 'expo-file-system';
// Only this older interface tells the status of the answer.
import {createDownloadResumable} from 'expo-file-system/legacy';
import * as IntentLauncher from 'expo-intent-launcher';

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

const PACKAGE_FILE = 'update_tmp_nim2.apk';

/** Loads a full package into the app's own cache folder, over an earlier one. Any refusal is a failure. */
export function downloadFile(url: string, {onBegin, onProgress}: PackageProgress): PackageDownload {
  if (!/^https:\/\//i.test(url)) {
    return {finished: Promise.reject(new Error('A package is only taken from an https address')), stop() {}};
  }
  let begun = false;
  const task = createDownloadResumable(url, new File(Paths.cache, PACKAGE_FILE).uri, {}, (progress) => {
    const total = Math.max(progress.totalBytesExpectedToWrite, 0);
    if (!begun) onBegin(total);
    begun = true;
    onProgress(progress.totalBytesWritten, total);
  });
  const finished = task.downloadAsync().then((result) => {
    if (result?.status === 200) return result.uri;
    throw new Error(result ? `HTTP ${result.status}` : 'The download was stopped');
  });
  // Stopping what has ended already is refused, and needs no more.
  return {finished, stop: () => void task.cancelAsync().catch(() => {})};
}

/** Hands a stored package to the system's installer, which asks the person. */
export async function installApp(fileUri: string): Promise<void> {
  const FLAG_GRANT_READ_URI_PERMISSION = 1;
  await IntentLauncher.startActivityAsync('android.intent.action.VIEW', {
    data: new File(fileUri).contentUri,
    type: 'application/vnd.android.package-archive',
    flags: FLAG_GRANT_READ_URI_PERMISSION,
  });
}
