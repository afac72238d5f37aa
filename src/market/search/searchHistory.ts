import {ExStorage} from '../../core/ExStorage';
import {applicationName} from '../../platform/appInfo';

/** Both search screens keep their texts in one list. */
export const KEY_SEARCH_HISTORY = `${applicationName}searchHistory`;

/** The texts searched for, newest first. */
export function readSearchHistory(): string[] {
  try {
    const stored: unknown = JSON.parse(ExStorage.instance.getSSDValue<string>(KEY_SEARCH_HISTORY) ?? '[]');
    return Array.isArray(stored) ? stored.filter((entry) => typeof entry === 'string') : [];
  } catch {
    return [];
  }
}

const write = (history: string[]) => ExStorage.instance.setSSDValue(KEY_SEARCH_HISTORY, JSON.stringify(history));

/** Puts a text that found something to the front. */
export function insertSearch(text: string): void {
  const entry = text.trim();
  if (entry) write([entry, ...readSearchHistory().filter((other) => other !== entry)]);
}

export const clearSearchHistory = (): void => write([]);
