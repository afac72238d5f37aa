/** What the filters of the logs share. */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {KitButton} from '../kit/KitButton';
import {MainButton} from '../kit/MainButton';
import {TextButton} from '../kit/TextButton';
import {useColours} from '../theme/useColours';

interface ChoiceProps {
  label: string;
  isChosen: boolean;
  isFixed?: boolean;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** A chip that takes half of a row. */
export function Choice({label, isChosen, isFixed, style, onPress}: ChoiceProps) {
  const {secondary} = useColours();
  return (
    <TextButton
      textName={label}
      selector={isChosen}
      disable={isFixed}
      size={13}
      textPressColor={secondary}
      onPress={onPress}
      btnStyle={[styles.choice, style]}
    />
  );
}

export function FilterButtons({onReset, onSearch}: {onReset: () => void; onSearch: () => void}) {
  const colours = useColours();
  return (
    <View style={[styles.buttons, {borderTopColor: colours.assist_line}]}>
      <KitButton
        onPress={onReset}
        labelStyle={{color: colours.lv1_title}}
        style={[styles.button, {backgroundColor: colours.block}]}>
        {LANAGER_STR('trade_rebalancing_reset')}
      </KitButton>
      <MainButton onPress={onSearch} style={styles.button}>
        {LANAGER_STR('common_searching')}
      </MainButton>
    </View>
  );
}

const styles = StyleSheet.create({
  choice: {width: '48%', minHeight: 40, borderRadius: 6, paddingHorizontal: 4},
  buttons: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  button: {flex: 1, minHeight: 44},
});
