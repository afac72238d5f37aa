/** What the pages of the wallet, of energy and of the exchange account read. */
import {useEffect} from 'react';

import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import {ExEventEmitter} from '../core/ExEventEmitter';
import {add} from '../core/helpers/decimals';
import {NIM_APPMODEL} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {EVENT_WALLET_CHANGED} from '../core/tables/eventNames';
import type {VOMyAssets} from '../model/VOMyAssets';
import type {VOWallet} from '../model/VOWallet';
import {getPostions, type Position} from '../net/positions';
import type {RespEnergy, RespWallet} from '../net/replies';
import {WebInterfaceManager} from '../net/WebInterfaceManager';
import {useReading, type ReadingSource} from '../ui/useReading';

/** The load failed, and there is no earlier value to show. */
export const isMissing = ({value, hasFailed}: {value?: unknown; hasFailed: boolean}): boolean =>
  hasFailed && value === undefined;

/** A page that closes ignores its answer, but leaves the request alone: another page may wait for the same one. */
function ownCall<Answer>(request: (isWanted: () => boolean) => Promise<Answer | undefined>) {
  let isWanted = true;
  return {answer: request(() => isWanted), end: () => void (isWanted = false)};
}

/** A refused request counts as no answer. The manager has already shown why. */
const ifOk = <Answer extends {code: number}>(answer: Answer) => (answer.code === ErrorCode.OK ? answer : undefined);

export const walletSource: ReadingSource<void, RespWallet, VOWallet> = {
  ask: () => ownCall((isWanted) => WebInterfaceManager.getWallet(isWanted).then(ifOk)),
  read: ({wallet}) => wallet,
};

/**
 * The newest wallet that any page has read for this account. It is read anew whenever the page comes into sight, and
 * when money leaves it meanwhile.
 */
export function useWallet(isShown: boolean) {
  const reading = useReading(walletSource, undefined, isShown);
  const {reload} = reading;
  useEffect(() => {
    const changes = ExEventEmitter.addListener(EVENT_WALLET_CHANGED, reload);
    return () => changes.remove();
  }, [reload]);
  const {hasWallet, myWallet} = NIM_APPMODEL.AuthState;
  return {...reading, value: hasWallet ? myWallet : undefined};
}

export const energySource: ReadingSource<void, RespEnergy, number> = {
  ask: () =>
    ownCall(async (isWanted) => {
      const answer = await WebInterfaceManager.getEnergy(isWanted);
      return answer.energy === undefined ? undefined : answer;
    }),
  // Other screens read the balance from the user's record.
  read: ({energy = 0}) => (NIM_APPMODEL.AuthState.userInfo.energy = energy),
};

const askForAssets = () => ownCall((isWanted) => WebInterfaceManager.getAssets(isWanted).then(ifOk));

export const assetsSource: ReadingSource<void, VOMyAssets, VOMyAssets> = {ask: askForAssets, read: (assets) => assets};

/** What one market of the exchange account is worth, and how much of it is free. */
export interface Funds {
  equity: number;
  available: number;
}

export const spotFunds = ({balance, usdt}: VOMyAssets): Funds => ({equity: balance, available: usdt});

export const futuresFunds = ({marginBalance, totalUnrealized, available}: VOMyAssets): Funds => ({
  equity: add(marginBalance, totalUnrealized),
  available,
});

/** The funds of the spot or the futures account. If an answer has no balance, the last known equity stays. */
export const fundsSource: ReadingSource<{isFuture: boolean}, VOMyAssets, Funds> = {
  ask: askForAssets,
  read(assets, {isFuture}, held) {
    const funds = isFuture ? futuresFunds(assets) : spotFunds(assets);
    const hasBalance = (isFuture ? assets.marginBalance : assets.balance) > 0;
    return hasBalance ? funds : {...funds, equity: held?.equity ?? 0};
  },
};

/** The largest first. */
export const positionsSource: ReadingSource<{isFuture: boolean}, {code: number; Positions: Position[]}, Position[]> = {
  ask: ({isFuture}) =>
    ownCall(async (isWanted) => {
      const reply = await getPostions(true, isFuture);
      if (reply.code !== ErrorCode.INVALID_API_BINDING) return reply;
      if (isWanted()) void ErrorHandleManager.showInvalidAPIBinding();
      return undefined;
    }),
  read: ({Positions}) => Positions.sort((one, other) => other.amount - one.amount),
};
