import {Logger} from '../../core/helpers/Logger';
import {updateHistoryUserInfos, type HistoryUser} from '../../core/store/slices/user';
import {persistor, store} from '../../core/store/store';
import {secureStore} from '../../platform/secureStore';

const NAME = 'historyUserInfos';

let isKept = false;

/**
 * Keeps the saved passwords of the store in the device's protected storage: loads them at the start and
 * writes them back after each change. The store itself never saves them.
 */
export async function keepSavedPasswords(): Promise<void> {
  if (isKept) return;
  isKept = true;
  try {
    await savedStateLoaded();
    const kept = readList(await secureStore.getItem(NAME));
    // Earlier versions saved the list in the store's plain state. Such a list moves to the protected storage; the
    // next time the store is saved, it is without it.
    const {historyUserInfos: plain} = store.getState().user;
    const list = [...(plain ?? []), ...kept.filter(({id}) => !plain?.some((entry) => entry.id === id))];
    if (plain?.length) await secureStore.setItem(NAME, JSON.stringify(list));
    if (list.length > 0) store.dispatch(updateHistoryUserInfos({historyUserInfos: list}));
    writeChanges();
  } catch (error) {
    // Changes aren't written either: they would overwrite the list that couldn't be read.
    Logger.Warn(`The saved passwords can't be read: ${String(error)}`);
  }
}

function savedStateLoaded(): Promise<void> {
  return new Promise((resolve) => {
    let stop: (() => void) | undefined;
    const look = () => {
      if (!persistor.getState().bootstrapped) return;
      stop?.();
      resolve();
    };
    stop = persistor.subscribe(look);
    look();
  });
}

function readList(text: string | null): HistoryUser[] {
  if (!text) return [];
  const list: unknown = JSON.parse(text);
  return Array.isArray(list) ? (list as HistoryUser[]) : [];
}

function writeChanges(): void {
  let written = store.getState().user.historyUserInfos;
  let writing = Promise.resolve();
  store.subscribe(() => {
    const list = store.getState().user.historyUserInfos;
    if (list === written) return;
    written = list;
    // One after the other, so that the newest list is the last one written.
    writing = writing
      .then(() => (list?.length ? secureStore.setItem(NAME, JSON.stringify(list)) : secureStore.removeItem(NAME)))
      .catch((error: unknown) => Logger.Warn(`The saved passwords can't be written: ${String(error)}`));
  });
}
