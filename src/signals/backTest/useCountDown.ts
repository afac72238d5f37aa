import {useEffect, useState} from 'react';

import {backTestCountDownNum} from '../../model/signals/indicatorTables';

const STEP = 1200;

/** A number that falls to 0 while something runs, and stays there until it ends. Another `start` begins anew. */
export function useCountDown(isRunning: boolean, start = backTestCountDownNum): number {
  const [steps, setSteps] = useState(0);
  useEffect(() => {
    if (!isRunning) return undefined;
    let done = 0;
    const timer = setInterval(() => {
      done += 1;
      setSteps(done);
      if (done >= start) clearInterval(timer);
    }, STEP);
    return () => {
      clearInterval(timer);
      setSteps(0);
    };
  }, [isRunning, start]);
  return Math.max(0, start - steps);
}
