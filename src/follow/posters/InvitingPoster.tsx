/*
 * Frames any content as a poster that can be saved or shared. Only the inner view carries the
 * poster ref, so the buttons and the way back lie outside the captured view, and both are also
 * hidden while a picture is being made.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {useSafeAreaInsets} from '../../platform/safeArea';
import {AppStatusBar} from '../../platform/statusBar';
import {Rule} from '../../ui/kit/Rule';
import {useColours, useThemeName} from '../../ui/theme/useColours';
import {ownInvitation} from './invitation';
import {PosterBack, PosterButtons} from './PosterButtons';
import {ShareBottomPnl} from './ShareBottomPnl';
import {usePoster} from './usePoster';

interface InvitingPosterProps {
  goBack: () => void;
  children: ReactNode;
}

/** A poster that fills the screen down to its buttons, with the user's invitation at its foot. */
export function InvitingPoster({goBack, children}: InvitingPosterProps) {
  const colours = useColours();
  const {bottom} = useSafeAreaInsets();
  const isLight = useThemeName() === 'light';
  const {poster, isMaking, make} = usePoster();
  // The inner view needs collapsable={false}, or Android may drop it from the native tree and
  // leave nothing to capture. The box around the buttons keeps its height of 45 when they vanish,
  // so the poster doesn't change size during a capture. Its margin adds the inset: 34 gives 44.
  return (
    <View style={[styles.screen, {backgroundColor: colours.background}]}>
      <AppStatusBar light={!isLight} />
      <View ref={poster} collapsable={false} style={[styles.screen, {backgroundColor: colours.background}]}>
        <View style={styles.content}>{children}</View>
        <Rule />
        <ShareBottomPnl {...ownInvitation()} style={styles.foot} />
      </View>
      <View style={[styles.buttons, {marginBottom: 10 + bottom}]}>{!isMaking && <PosterButtons onPress={make} />}</View>
      {!isMaking && <PosterBack onPress={goBack} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  content: {flex: 1, overflow: 'hidden'},
  foot: {marginHorizontal: 15, marginVertical: 10},
  buttons: {height: 45, marginHorizontal: 15},
});
