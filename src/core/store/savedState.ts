import {hasOtherTabs} from '../../platform/otherTabs';
import {storage} from '../../platform/storage';
import {ExStorage, SETTINGS_ENTRY} from '../ExStorage';

/** Each slice as its own text. */
type Slices = Record<string, string | undefined>;

const parse = (text: string | null): Slices => (JSON.parse(text || '{}') as Slices | undefined) ?? {};

/** The slices as this tab last read or wrote them. */
let known: Slices = {};
/** Slices that the next write takes along, changed or not. */
let due: string[] = [];
/** Slices that other tabs still need as they are. */
let left: string[] = [];

/**
 * Where the store's state is saved. The tabs of a browser share it: each writes only the slices that have changed in
 * it, over what is stored by then, and none once another tab has signed out or in.
 */
export const savedState = {
  ...storage,

  async getItem(key: string): Promise<string | null> {
    const text = await storage.getItem(key);
    if (hasOtherTabs) known = parse(text);
    return text;
  },

  async setItem(key: string, text: string): Promise<void> {
    if (!hasOtherTabs) return storage.setItem(key, text);
    const slices = parse(text);
    const isDue = new Set(due);
    due = [];
    try {
      await storage.changeItem([key, SETTINGS_ENTRY], ([stored, settings]) => {
        if (!ExStorage.instance.isOwn(settings!)) return undefined;
        const changed = Object.entries(slices).filter(
          ([name, slice]) => !left.includes(name) && (slice !== known[name] || isDue.has(name)),
        );
        return JSON.stringify({...parse(stored!), ...Object.fromEntries(changed)});
      });
    } catch (error) {
      savedState.writeAnew([...isDue]);
      throw error;
    }
    known = slices;
  },

  /** Has these slices written the next time, even if nothing has changed them here. */
  writeAnew(names: string[]): void {
    due = [...due, ...names];
  },

  /** Leaves these slices to the other tabs from here on, and takes back what was left before. */
  leave(names: string[]): void {
    left = names;
  },
};
