/** Asynchronous text store on IndexedDB: unlike the browser's local storage it has no small limit. */
let opened: Promise<IDBDatabase> | null = null;

function database(): Promise<IDBDatabase> {
  opened ??= new Promise((resolve, reject) => {
    const request = indexedDB.open('app', 1);
    request.onupgradeneeded = () => request.result.createObjectStore('entries');
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => {
      // There may be room the next time.
      opened = null;
      reject(request.error);
    };
  });
  return opened;
}

type Work<T> = (store: IDBObjectStore) => IDBRequest<T>;

async function attempt<T>(connection: Promise<IDBDatabase>, mode: IDBTransactionMode, work: Work<T>): Promise<T> {
  const db = await connection;
  return new Promise((resolve, reject) => {
    const transaction = db.transaction('entries', mode);
    const request = work(transaction.objectStore('entries'));
    // A full disk shows only when the transaction ends.
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  });
}

/** Browsers close the connection of a page in the background, which may show only when it is next used. */
async function run<T>(mode: IDBTransactionMode, work: Work<T>): Promise<T> {
  const connection = database();
  try {
    return await attempt(connection, mode, work);
  } catch (error) {
    // A full store keeps its connection, and a newer write may have found room since.
    if ((error as Error | null)?.name === 'QuotaExceededError') throw error;
    if (opened === connection) opened = null;
    return attempt(database(), mode, work);
  }
}

/** WebKit can lose its database for the rest of a page's life. Only the words of the error tell so. */
export const isLostForPage = (error: unknown): boolean => /server lost/.test(String(error));

export const storage = {
  getItem: async (key: string): Promise<string | null> =>
    ((await run('readonly', (store) => store.get(key))) as string | undefined) ?? null,
  setItem: async (key: string, value: string): Promise<void> => {
    await run('readwrite', (store) => store.put(value, key));
  },
  /**
   * Replaces the first of these entries by what `change` makes of them, or leaves it when that gives nothing. No other
   * tab writes meanwhile.
   */
  async changeItem(keys: string[], change: (stored: (string | null)[]) => string | undefined): Promise<void> {
    await run('readwrite', (entries) => {
      const reading = keys.map((key) => entries.get(key) as IDBRequest<string | undefined>);
      const last = reading.at(-1)!;
      last.onsuccess = () => {
        const changed = change(reading.map(({result}) => result ?? null));
        if (changed !== undefined) entries.put(changed, keys[0]);
      };
      return last;
    });
  },
  removeItem: async (key: string): Promise<void> => {
    await run('readwrite', (store) => store.delete(key));
  },
};
