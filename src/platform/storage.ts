import Storage from 'expo-sqlite/kv-store';

/** Whether only a restart opens the store again. */
export const isLostForPage = (_error: unknown): boolean => false;

/** Asynchronous text store for settings and the saved state; entries may be larger than 2 MB. */
export const storage = {
  getItem: (key: string): Promise<string | null> => Storage.getItem(key),
  setItem: async (key: string, value: string): Promise<void> => Storage.setItem(key, value),
  /** Replaces the first of these entries by what `change` makes of them, or leaves it when that gives nothing. */
  async changeItem(keys: string[], change: (stored: (string | null)[]) => string | undefined): Promise<void> {
    const changed = change(await Promise.all(keys.map((key) => Storage.getItem(key))));
    if (changed !== undefined) await Storage.setItem(keys[0]!, changed);
  },
  removeItem: async (key: string): Promise<void> => {
    await Storage.removeItem(key);
  },
};
