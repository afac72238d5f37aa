import {useSyncExternalStore} from 'react';
import {StyleSheet} from 'react-native';

import {ExEventEmitter} from '../../core/ExEventEmitter';
import {dollars} from '../../core/helpers/amounts';
import {NO_FIGURE} from '../../core/helpers/decimals';
import {KEY_ISSHOWMONEY, SetManager} from '../../core/SetManager';
import {SvgImg} from '../../ui/images/SvgImg';

function watchSwitch(watcher: () => void) {
  const subscription = ExEventEmitter.addListener(KEY_ISSHOWMONEY, watcher);
  return () => subscription.remove();
}

/** Whether amounts are shown: one switch for all pages, kept on the device. */
export const useShowMoney = (): boolean => useSyncExternalStore(watchSwitch, () => SetManager.instance.isShowMoney);

export function flipShowMoney(): void {
  SetManager.instance.isShowMoney = !SetManager.instance.isShowMoney;
}

/** An amount as the switch lets it be seen; `undefined` is one that hasn't been loaded. */
export function useMoneyText(amount: number | undefined): string {
  if (!useShowMoney()) return '******';
  return amount === undefined ? NO_FIGURE : dollars(amount);
}

export const Eye = () => <SvgImg source={useShowMoney() ? 'eye_show' : 'eye_hide'} style={styles.eye} />;

const styles = StyleSheet.create({eye: {width: 18, height: 18}});
