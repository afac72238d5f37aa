import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../core/registry';
import {KitActivityIndicator} from '../ui/kit/ActivityIndicator';
import {KitButton} from '../ui/kit/KitButton';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

interface PricesLoadingProps {
  isLoading: boolean;
  hasPrices: boolean;
  onAskAgain: () => void;
  style: StyleProp<ViewStyle>;
}

/** Stands over a list that has no prices yet: they are on their way, or can be asked for again. */
export function PricesLoading({isLoading, hasPrices, onAskAgain, style}: PricesLoadingProps) {
  const colours = useColours();
  if (isLoading) return <KitActivityIndicator size={28} color={colours.primary} style={[styles.place, style]} />;
  if (hasPrices) return null;
  return (
    <View role="alert" style={[styles.place, style]}>
      <Text style={[styles.text, {color: colours.lv2_title}]}>{LANAGER_STR('home_webview_loading_fail')}</Text>
      <KitButton onPress={onAskAgain} labelStyle={{color: colours.primary}}>
        {LANAGER_STR('trade_bot_suggestion_again')}
      </KitButton>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: 0, right: 0, alignItems: 'center'},
  text: {fontSize: 14, textAlign: 'center'},
});
