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

/**
 * For the start of a page. By `localStorage.trouble` the store is "closed" once, as browsers do in the background, "full",
 * or "lost": then WebKit opens it no more in this page.
 */
export const STORE_WITH_TROUBLE = `{
  const {transaction} = IDBDatabase.prototype;
  const {open} = IDBFactory.prototype;
  let isLost = false;
  IDBDatabase.prototype.transaction = function (tables, mode) {
    const {trouble} = localStorage;
    isLost ||= trouble === 'lost';
    if (isLost || trouble === 'closed') this.close(localStorage.removeItem('trouble'));
    if (trouble === 'full' && mode === 'readwrite') throw new DOMException('No space', 'QuotaExceededError');
    return transaction.call(this, tables, mode);
  };
  IDBFactory.prototype.open = function (...name) {
    if (!isLost) return open.apply(this, name);
    const error = new DOMException('Connection to Indexed Database server lost. Refresh the page to try again');
    const request = {error};
    setTimeout(() => request.onerror());
    return request;
  };
}`;
