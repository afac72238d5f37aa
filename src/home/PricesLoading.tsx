import {useEffect, useState} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {onAccountChange} from '../core/accountGuard';
import {KitActivityIndicator} from '../ui/kit/ActivityIndicator';
import {LoadFailure} from '../ui/lists/LoadFailure';
import {useColours} from '../ui/theme/useColours';

interface PricesLoadingProps {
  isLoading: boolean;
  /** A request has failed, and there are no older prices to show. */
  hasFailed: boolean;
  /** Loads again. The promise settles when the request has ended. */
  onAskAgain: () => Promise<unknown>;
  style: StyleProp<ViewStyle>;
}

/** Stands over a list that has no prices yet: they are on their way, or can be asked for again. */
export function PricesLoading({isLoading, hasFailed, onAskAgain, style}: PricesLoadingProps) {
  const colours = useColours();
  const [isAsking, setAsking] = useState(false);
  useEffect(() => onAccountChange(() => setAsking(false)), []);
  const askAgain = async () => {
    setAsking(true);
    await onAskAgain();
    setAsking(false);
  };
  if (!isLoading && !hasFailed) return null;
  return (
    <View style={[styles.place, style]}>
      {isLoading || isAsking ? (
        <KitActivityIndicator size={28} color={colours.primary} />
      ) : (
        <LoadFailure onRetry={() => void askAgain()} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // The list beneath can still be pulled and swiped.
  place: {position: 'absolute', left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none'},
});
