import {useEffect, useState} from 'react';

import {isPrivateCopy} from '../../bots/detail/privateCopy';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VOStrategy} from '../../model/VOStrategy';
import {Toast} from '../../ui/Toast';

/** Without copies of bots whose publisher keeps the parameters private: a link would show them to everybody. */
export const shareableOf = <Bot extends {strategy: VOStrategy}>(bots: readonly Bot[]): Bot[] =>
  bots.filter(({strategy}) => !isPrivateCopy(strategy));

/** The bots that the page was opened for, as far as they may be shared. Says so when some may not. */
export function useShareable<Bot extends {strategy: VOStrategy}>(bots: readonly Bot[]): Bot[] {
  const [shareable] = useState(() => shareableOf(bots));
  const isLacking = shareable.length < bots.length;
  useEffect(() => {
    if (isLacking) Toast.show(LANAGER_STR('share_private_copy'));
  }, [isLacking]);
  return shareable;
}
