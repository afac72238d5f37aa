/** A browser has no protected store: these texts live in memory and are gone with the page. */
const entries = new Map<string, string>();

export const secureStore = {
  getItem: async (name: string): Promise<string | null> => entries.get(name) ?? null,
  setItem: async (name: string, value: string): Promise<void> => {
    entries.set(name, value);
  },
  removeItem: async (name: string): Promise<void> => {
    entries.delete(name);
  },
};
