/*
 * Connects the inputs for an address and its code to one `MailCodeForm`, so that pages only place
 * them. The address tells the form's code request when it is left, and its check decides whether
 * the code button can be pressed.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {CodeField} from './CodeField';
import {MailInput} from './MailInput';
import type {MailCodeForm} from './useMailCodeForm';

interface LabelledProps {
  /**
   * A key, not a text: it is looked up at each render.
   */
  label: TextKey;
  /** Follows the label. */
  detail?: string;
  children: ReactNode;
}

/** A field under its name. */
export function Labelled({label, detail = '', children}: LabelledProps) {
  const {lv2_title} = useColours();
  // The trim removes the blank that an empty `detail` would leave behind the label.
  return (
    <View style={styles.labelled}>
      <Text style={[styles.label, {color: lv2_title}]}>{`${LANAGER_STR(label)} ${detail}`.trim()}</Text>
      {children}
    </View>
  );
}

/** The form's address. */
export const FormMail = ({form, isLocked = false}: {form: MailCodeForm; isLocked?: boolean}) => (
  <MailInput field={form.mail} editable={!isLocked} onBlur={() => form.codeRequest.addressLeft(form.mail.text)} />
);

/** The form's code; `disabled` while no code can be asked for. */
export const FormCode = ({form, disabled = !form.mail.isRight}: {form: MailCodeForm; disabled?: boolean}) => (
  <CodeField field={form.code} request={form.codeRequest} disabled={disabled} onAsk={form.__onGetSMSCode} />
);

const styles = StyleSheet.create({
  labelled: {gap: 8},
  label: {fontSize: 14},
});
