/*
 * Draws a screen's top bar from the options that the screen passes in, and keeps no state of its
 * own. Background and line are settled first, with the theme's colours as fallback. Then three
 * slots stand in a row: the left button, the title, which takes the width that remains, and the
 * right-hand buttons.
 */
import {StyleSheet, View} from 'react-native';

import {Common} from '../core/helpers/Common';
import {LANAGER_STR} from '../i18n/lookup';
import {useSafeAreaInsets} from '../platform/safeArea';
import {dimsAtOnce} from '../ui/browserInput';
import {getImgByName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Touchable} from '../ui/kit/Touchable';
import type {HeaderOptions} from '../ui/navigationTypes';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

/**
 * Read once at load. The bar, the back button and the title box share it, which keeps them aligned
 * below the top inset.
 */
const HEIGHT = Common.TAB_BAROPTIONS_HEIGHT();

/** The bar above a screen: a way back, the title and the screen's own buttons. A line parts a titled bar from the page. */
export function ScreenHeader({options, onBack}: {options: HeaderOptions; onBack?: () => void}) {
  const colours = useColours();
  const {top} = useSafeAreaInsets();
  const {title = '', titleElement, headerLeft, headerRight, headerTransparent, backgroundColor} = options;
  // A transparent header ignores the screen's own colour.
  const background = headerTransparent ? 'transparent' : (backgroundColor ?? colours.background);
  // Screens with a title element have a header in colours of its own.
  const hasLine = options.hasLine ?? (title !== '' && !titleElement && !headerTransparent);
  // The height includes the padding, so the inset is in both: with a top of 47 the bar is HEIGHT +
  // 47 tall and its content keeps HEIGHT. A headerLeft of null counts as given: it draws nothing
  // and also keeps the back button away. The title gets its own left padding just when neither
  // stands before it.
  return (
    <View
      style={[
        styles.bar,
        {paddingTop: top, height: HEIGHT + top, backgroundColor: background},
        hasLine && [styles.line, {borderBottomColor: colours.assist_line}],
        headerTransparent && styles.over,
      ]}>
      {headerLeft !== undefined
        ? headerLeft
        : onBack && (
            <Touchable {...dimsAtOnce} aria-label={LANAGER_STR('common_back')} onPress={onBack} style={styles.back}>
              <Picture source={getImgByName('goback')} style={styles.backIcon} />
            </Touchable>
          )}
      <View style={[styles.title, !onBack && headerLeft === undefined && styles.titleAlone]}>
        {titleElement ?? (
          <Text
            role={title ? 'heading' : undefined}
            numberOfLines={2}
            style={[styles.titleText, {color: colours.lv1_title}]}>
            {/* A row of coins may wrap between two of them. */}
            {title.replaceAll('/', '/\u200b')}
          </Text>
        )}
      </View>
      <View style={styles.right}>{headerRight}</View>
    </View>
  );
}

/**
 * The "over" style takes a transparent bar out of the layout, so the page begins beneath it.
 */
const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center'},
  line: {borderBottomWidth: StyleSheet.hairlineWidth},
  over: {position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1},
  back: {width: 50, height: HEIGHT, justifyContent: 'center', paddingLeft: 16},
  backIcon: {width: 20, height: 20},
  title: {flex: 1, height: HEIGHT, justifyContent: 'center'},
  titleAlone: {paddingLeft: 16},
  titleText: {fontSize: 16, lineHeight: 20},
  right: {
    minWidth: 40,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingRight: 15,
  },
});
