/** What the form of a new ticket and the reply to one share. */
import type {Ref} from 'react';
import {Image, StyleSheet, View, type StyleProp, type TextStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {AlertEx} from '../../ui/AlertEx';
import {IconImg} from '../../ui/images/IconImg';
import {KitActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {Glyph} from '../../ui/kit/Glyph';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {TextInput, type TextInputHandle, type TextInputProps} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {LONGEST_TEXT, type TicketDraft} from './TicketDraft';

/**
 * Shared with the ticket form, which subtracts two of these gaps when it works out how wide three
 * slots in a row may be.
 */
export const SLOT_GAP = 8;

export function FieldLabel({text}: {text: TextKey}) {
  const colours = useColours();
  return <Text style={[styles.label, {color: colours.lv1_title}]}>{LANAGER_STR(text)}</Text>;
}

/** The frame of an input, or of a field that opens a sheet. */
export function useFieldStyle() {
  // A hook, since the colours come from the theme: call it unconditionally while rendering.
  // Callers put their own styles after it in the array to override the frame.
  const colours = useColours();
  return [styles.field, {backgroundColor: colours.background, borderColor: colours.input_border}];
}

/**
 * Defaults stand before the spread, so a caller can replace them. `style` is taken out and merged
 * last instead; left in the spread, it would be lost to the `style` set below it.
 */
export function FieldInput({style, ...props}: TextInputProps) {
  const colours = useColours();
  return (
    <TextInput
      autoCorrect={false}
      placeholderTextColor={colours.lv4_title}
      {...props}
      style={[useFieldStyle(), styles.input, {color: colours.lv1_title}, style]}
    />
  );
}

interface DescInputProps {
  /**
   * Travels with the rest props through `FieldInput` to the real input, which is how a page can
   * focus the description.
   */
  ref: Ref<TextInputHandle>;
  draft: TicketDraft;
  label: TextKey;
  placeholder?: string;
  style: StyleProp<TextStyle>;
}

/**
 * The draft owns the text: typing goes to `setDesc`, and the field shows what the draft then
 * holds. `maxLength` stops the input at the same constant that the draft's module exports.
 * `setDesc` is handed over without its object, so it has to stay callable that way.
 */
export const DescInput = ({draft, label, style, ...props}: DescInputProps) => (
  <FieldInput
    {...props}
    multiline
    maxLength={LONGEST_TEXT}
    returnKeyType="done"
    aria-label={LANAGER_STR(label)}
    value={useWatched(draft, () => draft.descValue)}
    onChangeText={draft.setDesc}
    style={[styles.desc, style]}
  />
);

/** The draft's pictures, and a slot for the next while there is room. */
export function PictureSlots({draft, width, height}: {draft: TicketDraft; width: number; height: number}) {
  const colours = useColours();
  const images = useWatched(draft, () => draft.images);
  // Sending a new ticket raises this same flag, so the add slot shows the spinner then too, not
  // just the button.
  const isBusy = useWatched(draft, () => draft.btnLoading);
  // Pictures and the add slot share this style, so the grid keeps its shape when a picture takes
  // the slot's place.
  const slot = [styles.slot, {width, height, backgroundColor: colours.add_pic_bgcolor}];
  // Hands over the whole set with the tapped position, so the viewer knows the neighbours as well.
  const enlarge = (index: number) =>
    void AlertEx.ShowFeedBackPicPnl(
      images.map(({uri}) => ({uri})),
      index,
    );
  // `respuri` is the key, so it has to differ between the pictures of one draft. The add slot
  // follows the last picture and disappears at the limit: with `mostPictures` at 9, eight pictures
  // still leave a slot and nine leave none.
  return (
    <View style={styles.slots}>
      {images.map((picture, index) => (
        <View key={picture.respuri}>
          <Touchable aria-label={LANAGER_STR('picture_name')} onPress={() => enlarge(index)}>
            <Image source={{uri: picture.uri}} style={slot} />
          </Touchable>
          <Touchable
            aria-label={LANAGER_STR('trade_strategy_mutiplie_del')}
            onPress={() => draft.removePicture(picture)}
            style={styles.remove}>
            <Glyph name="close" size={14} color="white" />
          </Touchable>
        </View>
      ))}
      {images.length < draft.mostPictures && (
        <Touchable aria-label={LANAGER_STR('my_feedback_screenshots')} onPress={draft.addPicture} style={slot}>
          {isBusy ? (
            <KitActivityIndicator color={colours.primary} />
          ) : (
            <IconImg name="ic_calculate_add" isSuffix={false} size={20} />
          )}
        </Touchable>
      )}
    </View>
  );
}

/**
 * The remove button sticks out 5 beyond the picture's corner, which fits into the gap of 8 between
 * slots. `end` rather than `right` keeps it at the trailing corner in right-to-left languages.
 */
const styles = StyleSheet.create({
  label: {fontSize: 14, fontWeight: 'bold'},
  field: {minHeight: 44, borderWidth: 1, borderRadius: 8, paddingHorizontal: 12},
  input: {fontSize: 14},
  desc: {paddingVertical: 10, textAlignVertical: 'top'},
  slots: {flexDirection: 'row', flexWrap: 'wrap', gap: SLOT_GAP},
  slot: {borderRadius: 8, alignItems: 'center', justifyContent: 'center'},
  remove: {
    position: 'absolute',
    top: -5,
    end: -5,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.75)',
  },
});
