/*
 * Shows the current language and lets the person change it. A press opens an action sheet built
 * from one table of names and codes, and the chosen index leads back to a code. That code goes to
 * switchLanguage, and only a truthy result is announced through Localization_Change. The button
 * keeps no language state of its own: it reads SetManager at each render.
 */
import {StyleSheet} from 'react-native';

import {GET_LANG_ACTIONSHEETS, UTILS} from '../../ui/choiceSheets';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {SetManager} from '../../core/SetManager';
import {Localization_Change} from '../../core/tables/eventNames';
import {LANAGER_STR} from '../../i18n/lookup';
import {languageName} from '../../i18n/names';
import {switchLanguage} from '../../i18n/prepareLanguage';
import {ActionSheet} from '../../ui/ActionSheet';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/** Lets the person choose the app's language; the whole app follows. */
function openLanguageSheet(): void {
  const {name, value: codes} = GET_LANG_ACTIONSHEETS;
  // The cancel index is one past the last code. With three codes, rows 0 to 2 are languages and 3
  // cancels.
  ActionSheet.showActionSheetWithOptions(
    {
      title: LANAGER_STR('my_set_currLanguage'),
      options: name,
      cancelButtonIndex: codes.length,
      selectButtonIndex: UTILS.GET_SELECT_LANG(codes),
    },
    async (index: number) => {
      // Cancelling yields an index without a code, so undefined ends the work here. The event
      // waits for the switch to finish, so listeners that draw their texts anew find the new
      // language in place.
      const code = codes[index];
      if (code && (await switchLanguage(code))) ExEventEmitter.emit(Localization_Change, code);
    },
  );
}

/** Names the current language and opens the choice. */
export function LanguageButton() {
  const colours = useColours();
  return (
    <Touchable onPress={openLanguageSheet} style={styles.button}>
      <SvgImg source="language" style={styles.sign} />
      <Text numberOfLines={1} style={[styles.label, {color: colours.lv2_title}]}>
        {languageName(SetManager.instance.lang)}
      </Text>
      <Picture source={getImgByName('icon_message_down')} tintColor={colours.lv2_title} style={styles.arrow} />
    </Touchable>
  );
}

/**
 * The label may shrink, and numberOfLines cuts it, so a long language name leaves room for the
 * agreement beside it.
 */
const styles = StyleSheet.create({
  button: {minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6},
  sign: {width: 18, height: 18},
  label: {fontSize: 13, flexShrink: 1},
  arrow: {width: 14, height: 14},
});
