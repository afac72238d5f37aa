import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {useColours} from '../theme/useColours';
import {ActivityIndicator} from './ActivityIndicator';

/** Fills its place while code is loaded. The spinner appears only after a moment, as most of it loads faster. */
export function LateSpinner({isOver = false}: {isOver?: boolean}) {
  const {primary} = useColours();
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), 300);
    return () => clearTimeout(timer);
  }, []);
  return <View style={[styles.place, isOver && styles.over]}>{isLate && <ActivityIndicator color={primary} />}</View>;
}

const styles = StyleSheet.create({
  place: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  over: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
});
