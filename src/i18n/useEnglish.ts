import {useEffect, useReducer} from 'react';

import {unattended} from '../core/helpers/unattended';
import {loadLanguage} from './languages';
import {LANAGER_STR_EN} from './lookup';

/** The lookup for pictures that people share. Only they need the English table: it is fetched with the first. */
export function useEnglish(): typeof LANAGER_STR_EN {
  const [, drawAgain] = useReducer(() => true, false);
  useEffect(() => unattended(loadLanguage('en').then(drawAgain)), []);
  return LANAGER_STR_EN;
}
