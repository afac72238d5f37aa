import {useEffect, useState} from 'react';

import {NIM_APPMODEL} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {CHANNELSTATE} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {fitted, type ServerObject} from '../../model/fitting';
import type {PayChannel} from '../../model/payChannel';
import type {VOWallet} from '../../model/VOWallet';
import {showFailure} from '../../net/standardCourse';

export const isUsable = ({status}: PayChannel): boolean => status === CHANNELSTATE.CHANNELNORMAL;

/** The network that is chosen at first: the first usable one. If there is only one network, none is chosen. */
export const firstUsable = (channels: PayChannel[]): PayChannel | undefined =>
  channels.length > 1 ? channels.find(isUsable) : undefined;

/** Why no money can come or go on the chosen network; empty where it can, and while no networks are known. */
export function networkProblem(chosen: PayChannel | undefined, channels: PayChannel[]): string {
  if (chosen && isUsable(chosen)) return '';
  if (channels.length > 0 && !channels.some(isUsable)) return LANAGER_STR('my_network_none');
  if (chosen) return LANAGER_STR('polygon_not_available', chosen.label);
  return channels.length > 0 ? LANAGER_STR('my_withdraw_no_network') : '';
}

/** The least that goes out on a network. For one that names none, the service's general minimum holds. */
export const leastWithdrawal = ({minWithdraw}: PayChannel): number =>
  minWithdraw || NIM_APPMODEL.CommonState.withdrawMin;

/** The user's deposit address on the channel's network; empty without one, and while nothing can be sent there. */
export const addressOn = (channel: PayChannel | undefined, wallet: VOWallet | undefined): string =>
  channel && isUsable(channel) && wallet ? fitted('', (wallet as ServerObject)[channel.channelKey]) : '';

/** The networks' fees and pauses change while the app runs. */
export const renewChannels = (): void => void NIM_APPMODEL.loadConfiguration().catch(showFailure);

/** The networks, asked for whenever people come to see them: an address of a paused one must not stay. */
export function usePayChannels(isShown: boolean): PayChannel[] {
  useEffect(() => {
    if (isShown) renewChannels();
  }, [isShown]);
  // The store is only watched for changes. After a start it still holds the list of the last run, unlike the model.
  useAppSelector((state) => state.global.globalConfig);
  return NIM_APPMODEL.CommonState.withdrawList;
}

/** The chosen network as a new list has it. Coins sent on another one are lost, so none takes its place unasked. */
function renewed(chosen: PayChannel, channels: PayChannel[]): PayChannel {
  const {CHANNELABORT, CHANNELPAUSE} = CHANNELSTATE;
  const found = channels.find(({network, status}) => network === chosen.network && status !== CHANNELABORT);
  return found ?? (isUsable(chosen) ? {...chosen, status: CHANNELPAUSE} : chosen);
}

/** The network that a page works on, until people choose another. */
export function useChosenChannel(isShown: boolean) {
  const channels = usePayChannels(isShown);
  const [chosen, setLink] = useState<PayChannel>();
  const selectLikn = chosen ? renewed(chosen, channels) : firstUsable(channels);
  if (selectLikn !== chosen) setLink(selectLikn);
  return {channels, selectLikn, setLink};
}
