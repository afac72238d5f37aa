/*
 * Puts the update panel into a modal card with a heading, and passes it the update's details and
 * the theme's name. `onPress` also serves as `onNotLoaded`, so the caller hears of both in the
 * same way and can't tell them apart. The frame gets no handler for taps beside the card.
 */
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {FeaturePanel} from '../overlay/featurePanels';
import {ModalFrame} from '../overlay/ModalFrame';
import {Text} from '../Text';
import {useColours, useThemeName} from '../theme/useColours';
import type {UpdateInfo} from './UpdateOffer';

/** The card around the download of the whole app. */
export function UpdateCard({info, onPress}: {info: UpdateInfo; onPress: () => void}) {
  const colours = useColours();
  const theme = useThemeName();
  // Used twice: as the visible heading and as the frame's label.
  const title = LANAGER_STR('app_update_title_tips');
  return (
    <ModalFrame label={title}>
      <View style={[styles.card, {backgroundColor: colours.background}]}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {title}
        </Text>
        <FeaturePanel name="UpdateDialogPnl" info={info} currentTheme={theme} onPress={onPress} onNotLoaded={onPress} />
      </View>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  card: {alignSelf: 'stretch', marginHorizontal: 24, borderRadius: 16, paddingTop: 15, alignItems: 'center'},
  title: {fontSize: 16, fontWeight: 'bold', textAlign: 'center', marginHorizontal: 15},
});
