import {listenToHardwareBack} from '../../platform/hardwareBack';

/** Answers a press of the back button; true ends the press here. */
type BackHandler = () => boolean | null | undefined | void;

interface Entry {
  handler: BackHandler;
}

let entries: readonly Entry[] = [];
let stopListening: (() => void) | undefined;

/** Asks the handlers, newest first, until one takes the press. */
export function pressBack(): boolean {
  for (const entry of [...entries].reverse()) {
    // An earlier answer may have taken this one off the list.
    if (entries.includes(entry) && entry.handler() === true) {
      return true;
    }
  }
  return false;
}

/** Starts listening to the button, or moves ahead of whoever began to listen since: navigators do so too. */
export function listenToBackButton() {
  stopListening?.();
  stopListening = listenToHardwareBack(pressBack);
}

/** Adds `handler` as the newest one. Gives the function that takes it away again; calling that twice does no harm. */
export function addBackListener(handler: BackHandler): () => void {
  const entry = {handler};
  entries = [...entries, entry];
  listenToBackButton();
  return () => {
    entries = entries.filter((other) => other !== entry);
  };
}

/** One place in the list: registering again leaves the earlier place and becomes the newest handler. */
export class BackSlot {
  private release: (() => void) | undefined;

  register(handler: BackHandler) {
    this.remove();
    this.release = addBackListener(handler);
  }

  remove() {
    this.release?.();
    this.release = undefined;
  }
}
