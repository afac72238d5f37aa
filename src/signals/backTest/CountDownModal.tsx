import {useImperativeHandle, useState, type Ref} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {backTestCountDownNum} from '../../model/signals/indicatorTables';
import {Pressable} from '../../ui/kit/Pressable';
import {DialogView} from '../../ui/overlay/DialogView';
import {OverlayPortal} from '../../ui/overlay/OverlayPortal';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useCountDown} from './useCountDown';

export enum COUNTDOWN_TYPE {
  BACK_TEST = 'BackTest',
  ANALISIS_AI = 'AnalisisAI',
}

export interface CountDownHandle {
  showLoading(): void;
  hideLoading(): void;
}

interface CountDownModalProps {
  ref?: Ref<CountDownHandle>;
  kind?: COUNTDOWN_TYPE;
  /** The number to count down from. */
  delayNum?: number;
  /** Hears a long press above or below the count. */
  callBack?: () => void;
  /** The person doesn't want to wait any longer. */
  onBack?: () => void;
}

/** Covers the screen while a back-test or its analysis runs. It stays at 0 until its owner or the back button hides it. */
export function CountDownModal({ref, kind, delayNum, callBack, onBack}: CountDownModalProps) {
  const colours = useColours();
  const [isShown, setShown] = useState(false);
  const count = useCountDown(isShown, delayNum || backTestCountDownNum);
  useImperativeHandle(ref, () => ({showLoading: () => setShown(true), hideLoading: () => setShown(false)}), []);
  useBackPress(() => {
    setShown(false);
    onBack?.();
  }, isShown);
  if (!isShown) return null;

  const text = LANAGER_STR(kind === COUNTDOWN_TYPE.ANALISIS_AI ? 'backtest_ai_analysising' : 'on_backtesting');
  const beside = (
    <Pressable testID="beside-count" accessible={false} tabIndex={-1} onLongPress={callBack} style={styles.beside} />
  );
  return (
    <OverlayPortal>
      <DialogView label={text} style={styles.cover}>
        {beside}
        <View role="progressbar" aria-busy style={styles.centre}>
          <ActivityIndicator size="large" color={colours.searchfor} />
          {/* One of the texts brings its own dots. */}
          <Text style={styles.text}>{`${text.replace(/(\.{3}|…)$/, '')}...`}</Text>
          <Text style={[styles.text, styles.count]}>{`(${count})`}</Text>
        </View>
        {beside}
      </DialogView>
    </OverlayPortal>
  );
}

const styles = StyleSheet.create({
  cover: {flex: 1, backgroundColor: 'rgba(0,0,0,0.6)'},
  beside: {flex: 1},
  centre: {alignItems: 'center', gap: 8, paddingHorizontal: 24},
  text: {color: '#FFFFFF', fontSize: 16, textAlign: 'center'},
  count: {fontSize: 12},
});
