import {useEffect, useState} from 'react';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {Localization_Change} from '../core/tables/eventNames';

/** Draws the component anew after each change of the language; the value then differs. */
export function useChangLang(): number {
  const [changes, setChanges] = useState(0);
  useEffect(() => {
    const subscription = ExEventEmitter.addListener(Localization_Change, () => setChanges((count) => count + 1));
    return () => ExEventEmitter.removeListener(subscription);
  }, []);
  return changes;
}
