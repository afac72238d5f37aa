import {useEffect, useReducer, type ComponentType} from 'react';

import {loadOrTell} from '../../core/helpers/loadOrTell';
import {LateSpinner} from '../kit/LateSpinner';
import {useLatest} from '../useLatest';

export interface LazyPopupProps {
  /** Takes the popup away. The person has been told why. */
  onNotLoaded: () => void;
}

/** A popup whose code is loaded when it first opens. React's `lazy` won't do: it remembers a failure for good. */
export function lazyPopup<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  let Loaded: ComponentType<Props> | undefined;
  return function LazyPopup(props: Props & LazyPopupProps) {
    const [, drawAgain] = useReducer((count: number) => count + 1, 0);
    const onNotLoaded = useLatest(props.onNotLoaded);
    const isMissing = !Loaded;
    useEffect(() => {
      if (!isMissing) return undefined;
      let isOpen = true;
      void loadOrTell(load()).then((Popup) => {
        Loaded ??= Popup;
        if (!isOpen) return;
        if (Loaded) drawAgain();
        else onNotLoaded.current();
      });
      return () => {
        isOpen = false;
      };
    }, [isMissing, onNotLoaded]);
    return Loaded ? <Loaded {...props} /> : <LateSpinner isOver />;
  };
}
