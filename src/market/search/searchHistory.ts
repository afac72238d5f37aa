import {ExStorage} from '../../core/ExStorage';
import {NIM_APPMODEL} from '../../core/registry';
import {applicationName} from '../../platform/appInfo';

/** Both search screens keep a visitor's texts here in one list. An account's own list has its number behind the key. */
export const KEY_SEARCH_HISTORY = `${applicationName}searchHistory`;

const ownKey = () => `${KEY_SEARCH_HISTORY}${NIM_APPMODEL.AuthState.userInfo?.id || ''}`;

/** The texts searched for, newest first. */
export function readSearchHistory(): string[] {
  try {
    const stored: unknown = JSON.parse(ExStorage.instance.getSSDValue<string>(ownKey()) ?? '[]');
    return Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string') : [];
  } catch {
    return [];
  }
}

const write = (history: string[]) => ExStorage.instance.setSSDValue(ownKey(), JSON.stringify(history));

/** Puts a text that found something to the front. */
export function insertSearch(text: string): void {
  const entry = text.trim();
  if (entry) write([entry, ...readSearchHistory().filter((other) => other !== entry)]);
}

export const clearSearchHistory = (): void => write([]);
