/*
 * Draws the search input with its clear button and a search button beside it. The text lives with
 * the owner: edits go out through `onChange` and come back as `value`. The keyboard's search key
 * and the button both call `onSearch`.
 */
import type {Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {holdsInput} from '../../ui/browserInput';
import {SvgImg} from '../../ui/images/SvgImg';
import {ClearButton} from '../../ui/kit/ClearButton';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {TextInput, type TextInputHandle} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';

interface SearchFieldProps {
  /**
   * Reaches the input itself, for instance to take the focus away after a search.
   */
  ref?: Ref<TextInputHandle>;
  value: string;
  /**
   * Also gets the empty text when the last letter is deleted; `onClear` is for the clear button
   * only.
   */
  onChange: (text: string) => void;
  /**
   * Carries no text, so the owner searches for the value that it holds. It is called for an empty
   * field too, and the owner has to deal with that.
   */
  onSearch: () => void;
  onClear: () => void;
}

/** The input of the search screens, which has the focus from the start. */
export function SearchField({ref, value, onChange, onSearch, onClear}: SearchFieldProps) {
  const colours = useColours();
  return (
    <View style={styles.row}>
      <View {...holdsInput} style={[styles.field, {backgroundColor: colours.block}]}>
        <SvgImg source="search" style={styles.icon} svgStyle={{fill: colours.lv3_title}} />
        <TextInput
          ref={ref}
          autoFocus
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
          enterKeyHint="search"
          aria-label={LANAGER_STR('common_searching')}
          placeholder={LANAGER_STR('trade_bot_input_symbol_name')}
          placeholderTextColor={colours.lv4_title}
          value={value}
          onChangeText={onChange}
          onSubmitEditing={onSearch}
          style={[styles.input, {color: colours.lv1_title}]}
        />
        <ClearButton clearProp={{isShowClear: value !== '', onClearPress: onClear}} />
      </View>
      <Touchable style={styles.button} onPress={onSearch}>
        <Text style={[styles.label, {color: colours.primary}]}>{LANAGER_STR('common_searching')}</Text>
      </Touchable>
    </View>
  );
}

/**
 * The radius of 22 is half the height of 44, which rounds the ends fully. `minWidth: 0` lets the
 * input shrink below a browser's default width, and the transparent outline hides the browser's
 * focus ring.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingVertical: 8},
  field: {flex: 1, flexDirection: 'row', alignItems: 'center', height: 44, borderRadius: 22, paddingStart: 14},
  icon: {width: 18, height: 18},
  button: {height: 44, justifyContent: 'center'},
  label: {fontSize: 15, fontWeight: 'bold'},
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingHorizontal: 8,
    fontSize: 15,
    outlineStyle: 'solid',
    outlineColor: 'transparent',
  },
});
