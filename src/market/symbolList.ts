/** The exchange's symbols are loaded at each sign-in. If that failed, a missing coin may be traded all the same. */
import {shownScreen} from '../core/navigation';
import {NIM_APPMODEL} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import {Toast} from '../ui/Toast';
import {underMask} from '../ui/underMask';

const hasSymbols = () => NIM_APPMODEL.CommonState.allSymbols.length > 0;

/** Loads the list if it is empty, and tells whether there is one then. */
export async function ensureSymbols(): Promise<boolean> {
  if (!hasSymbols()) await NIM_APPMODEL.getSymbols();
  return hasSymbols();
}

/** Does a tap's work that reads the list: at once, or after loading it behind the mask. A failure is told. */
export function withSymbols(work: () => void): void {
  if (hasSymbols()) {
    work();
    return;
  }
  const tappedOn = shownScreen();
  void underMask(ensureSymbols()).then((isLoaded) => {
    if (shownScreen() !== tappedOn) return;
    if (isLoaded) work();
    else Toast.show(LANAGER_STR('common_symbols_not_loaded'));
  });
}
