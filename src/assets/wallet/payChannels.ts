import {useEffect, useState} from 'react';

import {NIM_APPMODEL} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {CHANNELSTATE} from '../../core/tables/enums';
import {fitted, type ServerObject} from '../../model/fitting';
import type {PayChannel} from '../../model/payChannel';
import type {VOWallet} from '../../model/VOWallet';
import {showFailure} from '../../net/standardCourse';

export const isUsable = ({status}: PayChannel): boolean => status === CHANNELSTATE.CHANNELNORMAL;

/** The network that is chosen at first: the first usable one. If there is only one network, none is chosen. */
export const firstUsable = (channels: PayChannel[]): PayChannel | undefined =>
  channels.length > 1 ? channels.find(isUsable) : undefined;

/** The least that goes out on a network. For one that names none, the service's general minimum holds. */
export const leastWithdrawal = ({minWithdraw}: PayChannel): number =>
  minWithdraw || NIM_APPMODEL.CommonState.withdrawMin;

/** The user's deposit address on the channel's network; empty without one. */
export const addressOn = (channel: PayChannel | undefined, wallet: VOWallet | undefined): string =>
  channel && wallet ? fitted('', (wallet as ServerObject)[channel.channelKey]) : '';

/** The networks of the last configuration. */
export function usePayChannels(): PayChannel[] {
  // The store is only watched for changes. After a start it still holds the list of the last run, unlike the model.
  useAppSelector((state) => state.global.globalConfig);
  return NIM_APPMODEL.CommonState.withdrawList;
}

/** The networks come at the app's start. Where that failed, no money could go in or out until the next one. */
export const loadMissingChannels = (): void => void NIM_APPMODEL.loadMissingConfiguration().catch(showFailure);

/** Their fees and pauses change while the app runs. */
export const renewChannels = (): void => void NIM_APPMODEL.loadConfiguration().catch(showFailure);

/**
 * The network that a page works on. A new list changes it only if it can no longer be used. The list is asked for
 * whenever people come to see the page.
 */
export function useChosenChannel(isShown: boolean) {
  const channels = usePayChannels();
  useEffect(() => {
    if (isShown) renewChannels();
  }, [isShown]);
  const [chosen, setLink] = useState<PayChannel>();
  const isChosen = (channel: PayChannel) => channel.network === chosen?.network && isUsable(channel);
  const selectLikn = channels.find(isChosen) ?? firstUsable(channels);
  if (selectLikn !== chosen) setLink(selectLikn);
  return {channels, selectLikn, setLink};
}
