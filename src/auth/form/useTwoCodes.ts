import {useRef} from 'react';

import {showRefusal} from '../signIn/signInCompletion';
import type {Field} from './formField';

/** The service's answer to a wrong code, as to an old one. */
const CODE_REFUSED = 20010;

/**
 * Takes the refusals of a form that sends two codes, and marks the one that was meant. The service doesn't tell, so
 * both are marked, until only one of them has been typed anew: if that didn't help, it is the other. Gives whether it
 * was a code at all.
 */
export function useTwoCodes(...codes: [Field, Field]) {
  const refused = useRef<string[]>([]);
  return (result: number): boolean => {
    if (result !== CODE_REFUSED) {
      showRefusal(result);
      return false;
    }
    const kept = codes.filter(({text}, place) => text === refused.current[place]);
    refused.current = codes.map(({text}) => text);
    (kept.length > 0 ? kept : codes).forEach((field) => field.doubt());
    return true;
  };
}
