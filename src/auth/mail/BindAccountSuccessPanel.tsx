/*
 * Confirms that two accounts were linked and offers one button. The button and the back press
 * share openStartTab, which goes to the initial route that SetManager names, so neither returns to
 * the form whose request is already done.
 */
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {openStartTab, PROVIDER} from './accountMail';
import {SubmitButton} from '../form/FormPage';
import {SignPage} from '../form/SignPage';

/** Says that the accounts are linked. Every way from here leads to the start tab. */
export default function BindAccountSuccessPanel() {
  const colours = useColours();
  // It takes the same function as the button, so another target set in openStartTab reaches both.
  useBackPress(openStartTab);
  return (
    <SignPage sign="check-circle" footer={<SubmitButton label={LANAGER_STR('completed')} onPress={openStartTab} />}>
      <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
        {LANAGER_STR('my_link_succ')}
      </Text>
      <Text numberOfLines={2} style={[styles.tip, {color: colours.lv2_title}]}>
        {LANAGER_STR('my_link_succ_tipstr', PROVIDER)}
      </Text>
    </SignPage>
  );
}

const styles = StyleSheet.create({
  title: {fontSize: 20, fontWeight: 'bold', textAlign: 'center'},
  tip: {fontSize: 14, lineHeight: 21, textAlign: 'center'},
});
