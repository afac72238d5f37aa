/*
 * Puts text buttons into the navigation header of a key page. The page calls the hook with its
 * navigation and key settings; an effect then hands the finished buttons to the navigator, which
 * draws them outside the page's own tree of elements.
 */
import {useEffect} from 'react';
import {StyleSheet} from 'react-native';

import {NIM_COMMONMANAGER} from '../core/registry';
import type {KeyRoute} from '../core/routeParams';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {Touchable} from '../ui/kit/Touchable';
import {ErrorHandleManager} from '../ui/managers/ErrorHandleManager';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {openGuidePage} from '../ui/openGuidePage';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import type {KeySettings} from './keySettings';

/** The header of a key page: its guides, and for a bound key its deletion. */
export function useKeyHeader(navigation: ScreenNavigation<KeyRoute>, {guide, video}: KeySettings): void {
  // Setting options changes the navigator, so it happens after rendering and is repeated only when
  // the navigation object, guide or video changes. The "api" parameter is read at that moment and
  // decides whether deletion is offered.
  useEffect(() => {
    navigation.setOptions({
      headerRight: (
        <>
          {video && (
            <HeaderButton text="home_guide_videos" onPress={() => void NIM_COMMONMANAGER.playYoutubeVideo(video)} />
          )}
          <HeaderButton
            text="my_api_op_help"
            onPress={() => openGuidePage('my_api_op_guide', NIM_COMMONMANAGER.guideDocs(guide))}
          />
          {navigation.getParam('api') && (
            <HeaderButton
              text="trade_strategy_mutiplie_del"
              onPress={() => void ErrorHandleManager.instance.REQEST_DEL(navigation)}
            />
          )}
        </>
      ),
    });
  }, [navigation, guide, video]);
}

function HeaderButton({text, onPress}: {text: TextKey; onPress: () => void}) {
  // Colours are read inside the button, so the effect above needn't depend on the theme.
  const colours = useColours();
  return (
    <Touchable onPress={onPress} style={styles.button}>
      <Text style={[styles.text, {color: colours.primary}]}>{LANAGER_STR(text)}</Text>
    </Touchable>
  );
}

/**
 * Even a short label keeps a touch area of at least 44 by 44.
 */
const styles = StyleSheet.create({
  button: {minHeight: 44, minWidth: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 6},
  text: {fontSize: 14},
});
