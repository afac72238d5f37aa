/*
 * Fetches a new authenticator secret, shows it as a QR code and as text to copy, and sends the
 * authenticator's code together with a mailed code to bind the two. The secret is requested once
 * when the page mounts and stays in local state. The mail code, its request and the busy state
 * belong to the shared mail form, while the authenticator code is a field of its own beside it.
 * Submitting needs a mail and two valid codes, and success leads back to the previous page.
 */
import {useEffect, useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {Common} from '../core/helpers/Common';
import {Logger} from '../core/helpers/Logger';
import {store} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import {LANAGER_STR} from '../i18n/lookup';
import {failureText} from '../net/NetFailure';
import {readClipboard} from '../platform/clipboard';
import {getImgByName} from '../ui/images/getImgByName';
import {SvgImg} from '../ui/images/SvgImg';
import {Touchable} from '../ui/kit/Touchable';
import type {ScreenProps} from '../ui/navigationTypes';
import {QrCode} from '../ui/share/QrCode';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {Toast} from '../ui/Toast';
import {CodeField} from './CodeField';
import {FormInput} from './FormInput';
import {checkCode, CODE_LENGTH, useField} from './formField';
import {FormPage, SubmitButton} from './FormPage';
import {Labelled} from './MailCodeFields';
import {sentPassword} from './passwordDigest';
import {add_google_binding, google_binding} from './requests';
import {showRefusal} from './signInCompletion';
import {useMailCodeForm} from './useMailCodeForm';

/**
 * Empty strings mean that no secret is there: an empty uri keeps the QR code away, and an empty
 * playerSecret disables the copy row.
 */
const NO_SECRET = {playerSecret: '', uri: ''};

/** The secret that the person's authenticator app is to know. */
function useNewSecret() {
  const [secret, setSecret] = useState(NO_SECRET);
  // The empty dependency list ties the request to the mount. Asking again on a later render could
  // replace the secret after the person has scanned the first one.
  useEffect(() => {
    add_google_binding({}).then(
      ({code, data}) => {
        // The defaults come first, so a key that the reply leaves out keeps its empty string, and
        // a reply without data changes nothing. After a refusal or a failed request the state
        // stays at NO_SECRET.
        if (code === ErrorCode.OK) setSecret({...NO_SECRET, ...data});
        else showRefusal(code);
      },
      (error: unknown) => Logger.Warn(`No authenticator secret: ${failureText(error)}`),
    );
  }, []);
  return secret;
}

/** Ties an authenticator app to the account. */
export default function GoogleBindingPage({navigation}: ScreenProps) {
  const colours = useColours();
  // The initialiser runs once, so the mail stays the same while the page is open, even if the
  // store changes. The route's userName wins, then the stored user's mail, then an empty string.
  // Only null or undefined falls through to the next one.
  const [mail] = useState<string>(() => navigation.getParam('userName') ?? store.getState().user.userInfo?.mail ?? '');
  const {playerSecret, uri} = useNewSecret();
  const form = useMailCodeForm(mail);
  const googleCode = useField(checkCode);
  // Without a mail the length is 0, which disables the request for a mail code and stops submit.
  const hasMail = mail.length >= CODE_LENGTH;

  // Pasting goes through the field's own change function and replaces what was typed. An empty
  // clipboard leaves the field as it is.
  const paste = async () => {
    const text = await readClipboard();
    if (text) googleCode.change(text);
  };
  const copyKey = () => {
    Common.copyToClipBoard(playerSecret);
    Toast.show(LANAGER_STR('common_copy_succ'));
  };
  const submit = () => {
    // Both validators run before the results are looked at. Joined with && the second would be
    // skipped whenever the first fails.
    const areRight = [form.code.validate(), googleCode.validate()];
    // The button's disabled state looks at the two codes but not at the mail, so the mail is
    // tested here.
    if (!hasMail || areRight.includes(false)) return;
    const typed = Common.removeEmpty(googleCode.text);
    // The first function builds the request only when the form calls it, so sentCode() is read at
    // that moment, while the authenticator code was taken just before. The second function holds
    // what follows a success.
    void form.submit(
      () => google_binding({mail, googleCode: sentPassword(typed), verification: form.sentCode()}),
      () => {
        Toast.show(LANAGER_STR('auth_googleBinding_succ'));
        navigation.goBack();
      },
    );
  };

  return (
    <FormPage
      givesWay
      footer={
        <SubmitButton
          label={LANAGER_STR('auth_google_binding_authentication')}
          disabled={!form.code.isRight || !googleCode.isRight}
          loading={form.isBusy}
          onPress={submit}
        />
      }>
      <Step number={1} text="auth_frist_step" />
      <Step number={2} text="auth_second_step">
        <View style={styles.place}>
          {uri !== '' && (
            <View style={styles.code}>
              <QrCode value={uri} size={120} logo={getImgByName('icon')} logoSize={26} logoMargin={4} />
            </View>
          )}
        </View>
        <Touchable disabled={!playerSecret} onPress={copyKey} style={styles.key}>
          <Text style={[styles.keyText, {color: colours.lv1_title}]}>
            {`${LANAGER_STR('my_secretKey')}: ${playerSecret}`}
          </Text>
          <SvgImg source="copy_address" style={styles.copy} />
        </Touchable>
      </Step>
      <Step number={3} text="auth_third_step">
        <Labelled label="auth_email_code">
          <CodeField
            field={form.code}
            request={form.codeRequest}
            disabled={!hasMail}
            onAsk={() => void form.codeRequest.getAuthCode(mail)}
          />
        </Labelled>
        <Labelled label="auth_google_code">
          <View style={styles.row}>
            <FormInput
              field={googleCode}
              placeholder={LANAGER_STR('auth_code')}
              aria-label={LANAGER_STR('auth_google_code')}
              keyboardType="numeric"
              maxLength={CODE_LENGTH}
              containerStyle={styles.input}
            />
            <Touchable onPress={() => void paste()} style={styles.paste}>
              <Text style={{color: colours.searchfor}}>{LANAGER_STR('my_paste')}</Text>
            </Touchable>
          </View>
        </Labelled>
      </Step>
    </FormPage>
  );
}

/**
 * From the second step on, a hairline and extra padding set a step apart from the one above, so
 * the first has no line at its top. The text is a key for the lookup, and a step without children
 * is just its instruction.
 */
function Step({number, text, children}: {number: number; text: string; children?: ReactNode}) {
  const colours = useColours();
  return (
    <View style={[styles.step, number > 1 && [styles.later, {borderTopColor: colours.assist_line}]]}>
      <View style={styles.told}>
        <View style={[styles.badge, {backgroundColor: colours.primary}]}>
          <Text style={styles.number}>{number}</Text>
        </View>
        <Text style={[styles.text, {color: colours.lv1_title}]}>{LANAGER_STR(text)}</Text>
      </View>
      {children}
    </View>
  );
}

/**
 * The place for the QR code keeps its height while the secret is still on its way: 120 for the
 * code plus a rim of 10 above and below makes 140, so the steps underneath don't jump when it
 * appears.
 */
const styles = StyleSheet.create({
  step: {gap: 14},
  later: {borderTopWidth: StyleSheet.hairlineWidth, paddingTop: 16},
  told: {flexDirection: 'row', gap: 12},
  badge: {width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center'},
  number: {color: '#FFFFFF', fontSize: 12, fontWeight: 'bold'},
  text: {flex: 1, fontSize: 14, lineHeight: 21},
  place: {minHeight: 140, alignItems: 'center', justifyContent: 'center'},
  // Scanners need the empty rim around the code.
  code: {padding: 10, borderRadius: 6, backgroundColor: '#FFFFFF'},
  key: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: 44},
  keyText: {fontSize: 13, flexShrink: 1},
  copy: {width: 20, height: 20},
  row: {flexDirection: 'row', alignItems: 'flex-start', gap: 12},
  input: {flex: 1},
  paste: {width: 115, height: 48, alignItems: 'center', justifyContent: 'center'},
});
