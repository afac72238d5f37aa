/** Asynchronous text store on IndexedDB: unlike the browser's local storage it has no small limit. */
let opened: Promise<IDBDatabase> | null = null;

function database(): Promise<IDBDatabase> {
  opened ??= new Promise((resolve, reject) => {
    const request = indexedDB.open('app', 1);
    request.onupgradeneeded = () => request.result.createObjectStore('entries');
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
  return opened;
}

type Work<T> = (entries: IDBObjectStore) => Promise<T>;

async function attempt<T>(mode: IDBTransactionMode, work: Work<T>): Promise<T> {
  const transaction = (await database()).transaction('entries', mode);
  // A full disk shows only when the transaction ends.
  const end = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
  const [result] = await Promise.all([work(transaction.objectStore('entries')), end]);
  return result;
}

/** Browsers close the connection of a page in the background, which may show only when it is next used. */
async function run<T>(mode: IDBTransactionMode, work: Work<T>): Promise<T> {
  try {
    return await attempt(mode, work);
  } catch {
    void opened?.then((lost) => lost.close()).catch(() => {});
    opened = null;
    return attempt(mode, work);
  }
}

/** The newest piece of work. Each waits for the one before, so that a repeated write never covers a newer one. */
let last: Promise<unknown> = Promise.resolve();

function inTurn<T>(work: () => Promise<T>): Promise<T> {
  const done = last.then(work);
  last = done.catch(() => {});
  return done;
}

/** What the store refuses lies in the local storage until it is taken: small entries only, as that is small. */
const LONGEST_REFUSED = 200_000;
const spareName = (key: string) => `refused:${key}`;

function refused(key: string): string | null {
  try {
    return localStorage.getItem(spareName(key));
  } catch {
    // A browser may lack it.
    return null;
  }
}

/** The entries as last read or written. */
const latest = new Map<string, string | null>();

async function read(entries: IDBObjectStore, key: string): Promise<string | null> {
  const request = entries.get(key) as IDBRequest<string | undefined>;
  await new Promise<unknown>((resolve, reject) => {
    request.onsuccess = resolve;
    request.onerror = () => reject(request.error);
  });
  const text = refused(key) ?? request.result ?? null;
  latest.set(key, text);
  return text;
}

type Change = (stored: (string | null)[]) => string | undefined;

async function write(keys: string[], change: Change): Promise<void> {
  const [key] = keys as [string];
  const changed = await run('readwrite', async (entries) => {
    const text = change(await Promise.all(keys.map((name) => read(entries, name))));
    if (text !== undefined) entries.put(text, key);
    return text;
  });
  if (changed === undefined) return;
  latest.set(key, changed);
  if (refused(key) !== null) localStorage.removeItem(spareName(key));
}

function writeElsewhere(keys: string[], change: Change, error: unknown): void {
  const [key] = keys as [string];
  // What was never read may hold more than is known here.
  if (!keys.every((name) => latest.has(name))) throw error;
  const changed = change(keys.map((name) => latest.get(name)!));
  if (changed === undefined) return;
  if (changed.length > LONGEST_REFUSED) throw error;
  localStorage.setItem(spareName(key), changed);
  latest.set(key, changed);
}

export const storage = {
  getItem: (key: string): Promise<string | null> => inTurn(() => run('readonly', (entries) => read(entries, key))),
  setItem: (key: string, value: string): Promise<void> => storage.changeItem([key], () => value),
  /**
   * Replaces the first of these entries by what `change` makes of them, or leaves it when that gives nothing. No other
   * tab writes meanwhile.
   */
  changeItem: (keys: string[], change: Change): Promise<void> =>
    inTurn(() => write(keys, change).catch((error: unknown) => writeElsewhere(keys, change, error))),
  removeItem: (key: string): Promise<void> =>
    inTurn(async () => {
      await run('readwrite', async (entries) => void entries.delete(key));
      if (refused(key) !== null) localStorage.removeItem(spareName(key));
    }),
};
