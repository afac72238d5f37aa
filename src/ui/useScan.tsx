/*
 * Opens the scanner with a callback in its parameters, passes the result that comes back to
 * `parseScanData`, and gives a spinner to show until that reports its end. The spinner is `false`
 * while nothing is being read, so a screen can put it straight into its JSX.
 */
import {useEffect, useState} from 'react';
import {StyleSheet} from 'react-native';

import {onAccountChange} from '../core/accountGuard';
import {rootNavigate} from '../core/navigation';
import {useSafeAreaInsets} from '../platform/safeArea';
import {ActivityIndicator} from './kit/ActivityIndicator';
import type {ScreenNavigation} from './navigationTypes';
import {parseScanData} from './parseScanData';
import {useColours} from './theme/useColours';

/** Reads an invitation, shared bots or any other link from a code. The screen lays `spinner` over itself. */
export function useScan(navigation: ScreenNavigation) {
  const {primary, background} = useColours();
  const {top} = useSafeAreaInsets();
  const [scanLoading, setLoading] = useState(false);
  // A change of account takes the spinner away too, without waiting for the end of the reading.
  useEffect(() => onAccountChange(() => setLoading(false)), []);
  const setParams = ({result}: {result: string}) => {
    setLoading(true);
    void parseScanData(result, navigation, () => setLoading(false));
  };
  return {
    __scan: () => rootNavigate('Scanner', {setParams}),
    spinner: scanLoading && (
      <ActivityIndicator
        size={28}
        color={primary}
        style={[styles.disc, {top: top + 50, backgroundColor: background}]}
      />
    ),
  };
}

const styles = StyleSheet.create({
  disc: {position: 'absolute', alignSelf: 'center', width: 40, height: 40, borderRadius: 20},
});
