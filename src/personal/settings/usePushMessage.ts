import {useRef, useState} from 'react';

import {push_subscribe, push_subscribelist, push_unsubscribe} from '../../core/commonRequests';
import {isRecord} from '../../model/fitting';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {useLoadingMask} from '../../ui/useLoadingMask';
import {useReading} from '../../ui/useReading';

/** The kinds that have a label, in every language in the order of the lengths of their English labels. */
export const PUSH_KINDS = [5, 3, 7, 2, 9, 4, 1, 10, 8] as const;
export type PushKind = (typeof PUSH_KINDS)[number];

interface PushSwitch {
  kind: PushKind;
  isOn: boolean;
}

const subscriptions = {
  ask: () => push_subscribelist(),
  read({data}: {code: number; data: unknown}): PushSwitch[] {
    if (!isRecord(data)) throw new Error('The subscriptions are missing');
    // The service marks what is switched off.
    return PUSH_KINDS.filter((kind) => kind in data).map((kind) => ({kind, isOn: Number(data[kind]) === 0}));
  },
};

const MASK_LIMIT = 5000;
/** Taps are ignored this long after a change, while the new list is on its way. */
const REST = 500;

/** The switches as the service holds them. A tap moves one only after the service has sent the new list. */
export function usePushMessage(isShown: boolean) {
  const {value: switches, hasFailed, reload} = useReading(subscriptions, undefined, isShown);
  const [isMasked, setMasked] = useState(false);
  const isBusy = useRef(false);
  useLoadingMask(isMasked, MASK_LIMIT);

  const toggle = async ({kind, isOn}: PushSwitch) => {
    if (isBusy.current) return;
    isBusy.current = true;
    setMasked(true);
    const result = await resultOfWrite('setting', (isOn ? push_unsubscribe : push_subscribe)({kind}));
    void tellFailure(result);
    if (!result.failure || result.isUnanswered) reload();
    setTimeout(() => {
      isBusy.current = false;
      setMasked(false);
    }, REST);
  };
  return {switches, hasFailed, reload, toggle};
}
