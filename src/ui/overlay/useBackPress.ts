import {useEffect} from 'react';

import {useLatest} from '../useLatest';
import {addBackListener} from './backButton';

/** While the component is mounted and `isAnswering`, a press of the back button runs `answer` and goes no further. */
export function useBackPress(answer: () => void, isAnswering = true) {
  const latest = useLatest(answer);
  useEffect(() => {
    if (!isAnswering) return undefined;
    return addBackListener(() => {
      latest.current();
      return true;
    });
  }, [isAnswering, latest]);
}
