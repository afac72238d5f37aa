import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {Text} from '../Text';
import {useColours} from '../theme/useColours';
import {Touchable} from './Touchable';

/** Stands beside a single figure that couldn't be loaded, and asks for it again. */
export function AskAgain({onPress}: {onPress: () => void}) {
  const {searchfor} = useColours();
  return (
    <Touchable onPress={onPress} hitSlop={12}>
      <Text style={[styles.text, {color: searchfor}]}>{LANAGER_STR('common_try_again')}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({text: {fontSize: 13, lineHeight: 19}});
