import {useEffect} from 'react';

import {useLatest} from '../useLatest';
import {addBackListener} from './backButton';

/** While the component is mounted, a press of the back button runs `answer` and goes no further. */
export function useBackPress(answer: () => void) {
  const latest = useLatest(answer);
  useEffect(
    () =>
      addBackListener(() => {
        latest.current();
        return true;
      }),
    [latest],
  );
}
