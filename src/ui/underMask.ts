import {onAccountChange} from '../core/accountGuard';
import {shownScreen} from '../core/navigation';
import {addBackListener} from './overlay/backButton';
import {Toast} from './Toast';

/** What lifts the masks that are needed. */
const lifts = new Set<() => void>();
onAccountChange(() => lifts.forEach((lift) => lift()));

/**
 * Covers the screen until the request ends, or until the person leaves the screen by the back button, which works
 * under the mask. The next screen keeps a mask of its own then. The request itself goes on. It has a time limit of its
 * own; `timeOut` is for what may never end.
 */
export function underMask<T>(request: Promise<T>, timeOut = 0): Promise<T> {
  const screen = shownScreen();
  const lift = () => {
    stopWatching();
    if (lifts.delete(lift) && lifts.size === 0) Toast.hidden();
  };
  const stopWatching = addBackListener(() => {
    // Those who answer the press come after this.
    setTimeout(() => shownScreen() !== screen && lift());
  });
  lifts.add(lift);
  void Toast.showLoading('', timeOut);
  return request.finally(lift);
}
