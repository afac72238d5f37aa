import {Animated, StyleSheet} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {rootNavigation} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import {Checkbox} from '../../ui/kit/Checkbox';
import {Touchable} from '../../ui/kit/Touchable';
import {useRequiredTick} from '../../ui/kit/useRequiredTick';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';

/** Whether the person accepts the user agreement. */
export const useAgreement = () => useRequiredTick(() => LANAGER_STR('auth_register_privacy_must_read'));

export type Agreement = ReturnType<typeof useAgreement>;

/** The box and the words that open the agreement. */
export function AgreementRow({agreement}: {agreement: Agreement}) {
  const colours = useColours();
  return (
    <Animated.View style={[styles.row, agreement.shakeStyle]}>
      <Checkbox
        status={agreement.isTicked ? 'checked' : 'unchecked'}
        color={colours.searchfor}
        aria-label={LANAGER_STR('auth_register_read_policy')}
        onPress={agreement.toggle}
        style={styles.box}
      />
      <Touchable role="link" onPress={openAgreement} style={styles.words}>
        <Text style={[styles.text, {color: colours.lv2_title}]}>
          {`${LANAGER_STR('auth_register_read_policy')} `}
          <Text style={{color: colours.searchfor}}>{LANAGER_STR('my_about_private')}</Text>
        </Text>
      </Touchable>
    </Animated.View>
  );
}

function openAgreement() {
  const address = NIM_COMMONMANAGER.guideDocs('privacyAgreement');
  if (!address) {
    Toast.show(LANAGER_STR('common_noopen'));
    return;
  }
  rootNavigation()?.push('WebView2', {title: LANAGER_STR('my_about_private'), url: `${address}?time=${Date.now()}`});
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', flexShrink: 1},
  box: {minWidth: 32, alignItems: 'flex-start'},
  words: {minHeight: 44, justifyContent: 'center', flexShrink: 1},
  text: {fontSize: 13},
});
