import Storage from 'expo-sqlite/kv-store';

/** Asynchronous text store for settings and the saved state; entries may be larger than 2 MB. */
export const storage = {
  getItem: (key: string): Promise<string | null> => Storage.getItem(key),
  setItem: async (key: string, value: string): Promise<void> => Storage.setItem(key, value),
  removeItem: async (key: string): Promise<void> => {
    await Storage.removeItem(key);
  },
};
