import {useState} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../core/registry';
import {KitActivityIndicator} from '../ui/kit/ActivityIndicator';
import {KitButton} from '../ui/kit/KitButton';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

interface PricesLoadingProps {
  isLoading: boolean;
  /** A request has failed, and there are no older prices to show. */
  hasFailed: boolean;
  /** Settles when the new request has ended. */
  onAskAgain: () => Promise<unknown>;
  style: StyleProp<ViewStyle>;
}

/** Stands over a list that has no prices yet: they are on their way, or can be asked for again. */
export function PricesLoading({isLoading, hasFailed, onAskAgain, style}: PricesLoadingProps) {
  const colours = useColours();
  const [isAsking, setAsking] = useState(false);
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
        <>
          <Text role="alert" style={[styles.text, {color: colours.lv2_title}]}>
            {LANAGER_STR('home_webview_loading_fail')}
          </Text>
          <KitButton onPress={askAgain} labelStyle={{color: colours.primary}}>
            {LANAGER_STR('common_try_again')}
          </KitButton>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // The list beneath can still be pulled and swiped.
  place: {position: 'absolute', left: 32, right: 32, alignItems: 'center', gap: 4, pointerEvents: 'box-none'},
  text: {fontSize: 14, textAlign: 'center'},
});
