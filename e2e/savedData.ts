import type {Page} from 'playwright-core';

/** Writes entries of the app's store, then gives all of them as one text. */
export const savedData = (page: Page, entries: Record<string, string> = {}) =>
  page.evaluate(`new Promise((resolve) => {
    indexedDB.open('app').onsuccess = ({target}) => {
      const work = target.result.transaction('entries', 'readwrite');
      for (const [key, text] of Object.entries(${JSON.stringify(entries)})) work.objectStore('entries').put(text, key);
      const all = work.objectStore('entries').getAll();
      work.oncomplete = () => resolve(all.result.join(' '));
    };
  })`) as Promise<string>;
