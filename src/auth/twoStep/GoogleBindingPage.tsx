/*
 * Shows a new secret as a QR code and as text, then sends two codes to confirm the binding: one
 * from the mail and one from the authenticator app. The secret is read through `newSecret`, while
 * the mail code, its request and the submission belong to `form`. The two parts load
 * independently, so the code fields are there even while the secret is missing. An accepted
 * submission closes the page with a message.
 */
import {useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {store} from '../../core/registry';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {shapedLike} from '../../model/fitting';
import {copyText} from '../../ui/copyText';
import {getImgByName} from '../../ui/images/getImgByName';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenProps} from '../../ui/navigationTypes';
import {QrCode} from '../../ui/share/QrCode';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useReading} from '../../ui/useReading';
import {CodeField} from '../form/CodeField';
import {FormInput} from '../form/FormInput';
import {useCodeField} from '../form/formField';
import {closeWith, FormPage, SubmitButton} from '../form/FormPage';
import {sentPassword} from '../passwords/passwordDigest';
import {PasteButton} from '../../ui/kit/PasteButton';
import {add_google_binding, google_binding} from '../requests';
import {useMailCodeForm} from '../form/useMailCodeForm';
import {useTwoCodes} from '../form/useTwoCodes';

/**
 * Only the length is compared: five characters are too few, six are enough, whatever they are.
 */
const SHORTEST_MAIL = 6;
const NO_SECRET = {playerSecret: '', uri: ''};

/** The new secret that the service and the person's authenticator app will share. */
const newSecret = {
  // Replies with other codes are handed on unchanged. For an account that is already bound, the
  // toast has said everything, so no reply is given.
  async ask() {
    const reply = await add_google_binding({});
    if (reply.code !== ErrorCode.USER_GOOGLE_BINDED) return reply;
    // The table of result codes has no text for this one.
    Toast.showFail(LANAGER_STR('auth_google_bound_already'));
    return undefined;
  },
  read: ({data}: Awaited<ReturnType<typeof add_google_binding>>) => shapedLike(NO_SECRET, data),
};

/** Ties an authenticator app to the account. */
export default function GoogleBindings({navigation}: ScreenProps<'GoogleBinding'>) {
  const colours = useColours();
  // Fixed at the first render, so the code is asked for and submitted with the same mail even if
  // the stored user changes meanwhile. `??` passes over only null and undefined: an empty
  // `userName` stays empty, and `hasMail` is then false.
  const [mail] = useState<string>(() => navigation.getParam('userName') ?? store.getState().user.userInfo?.mail ?? '');
  // `newSecret` stands outside the component, so the hook is given the same object at every
  // render.
  const {value: secret, hasFailed, reload} = useReading(newSecret, undefined, true);
  const form = useMailCodeForm(mail);
  const googleCode = useCodeField();
  // One submission carries both codes, so this gets both fields, and its result goes to
  // `form.submit`.
  const markCode = useTwoCodes(form.code, googleCode);
  const hasMail = mail.length >= SHORTEST_MAIL;
  const hasCodes = form.code.isRight && googleCode.isRight;

  const googleSubmit = () => {
    // The keyboard's submit key calls this too, and the button's `disabled` doesn't hold that
    // back.
    if (!hasMail || !hasCodes) return;
    // The authenticator's code goes through `sentPassword`, the mail's code as it was typed. The
    // request is passed as a function, so that `form.submit` starts it.
    void form.submit(
      () => google_binding({mail, googleCode: sentPassword(googleCode.text), verification: form.code.text}),
      () => closeWith(navigation, 'auth_googleBinding_succ'),
      markCode,
    );
  };

  // The QR code serves an authenticator on another device. Someone whose app is on this same phone
  // can't scan the screen, and so copies the key by a tap. Until there is a secret, `NotYetLoaded`
  // takes the place of both and offers `reload`. Pasted text enters by `googleCode.change`, so the
  // field itself takes it in.
  return (
    <FormPage
      givesWay
      footer={
        <SubmitButton
          label={LANAGER_STR('auth_google_binding_authentication')}
          disabled={!hasCodes}
          loading={form.isBusy}
          onPress={googleSubmit}
        />
      }>
      <Step number={1} text="auth_frist_step" />
      <Step number={2} text="auth_second_step">
        {secret ? (
          <>
            <View style={styles.place}>
              <View style={styles.code}>
                <QrCode value={secret.uri} size={90} logo={getImgByName('icon')} logoSize={30} />
              </View>
            </View>
            <Touchable onPress={() => void copyText(secret.playerSecret)} style={styles.key}>
              <Text style={[styles.keyText, {color: colours.lv1_title}]}>
                {`${LANAGER_STR('my_secretKey')}: ${secret.playerSecret}`}
              </Text>
              <SvgImg source="copy_address" style={styles.copy} />
            </Touchable>
          </>
        ) : (
          <NotYetLoaded hasFailed={hasFailed} reload={reload} style={styles.missing} />
        )}
      </Step>
      <Step number={3} text="auth_third_step">
        <CodeField
          field={form.code}
          request={form.codeRequest}
          placeholder={LANAGER_STR('auth_email_code')}
          disabled={false}
          onFocus={form.code.resume}
          onAsk={() => hasMail && void form.codeRequest.getAuthCode(mail)}
        />
        <View style={styles.row}>
          <FormInput
            field={googleCode}
            placeholder={LANAGER_STR('auth_google_code')}
            keyboardType="numeric"
            onFocus={googleCode.resume}
            onSubmitEditing={googleSubmit}
            containerStyle={styles.input}
          />
          <PasteButton onPaste={googleCode.change} style={styles.paste} />
        </View>
      </Step>
    </FormPage>
  );
}

/**
 * Steps after the first get a line above them, which parts them from the step before. `children`
 * may be left out: step 1 is text alone.
 */
function Step({number, text, children}: {number: number; text: TextKey; children?: ReactNode}) {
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
 * The QR code's 90 points and its rim of 5 on either side make 100, the least height of `place`.
 * `keyText` may shrink, so a long secret wraps and leaves room for the copy icon. `row` aligns at
 * the top, so the paste button stays level with the input if the field grows downwards.
 */
const styles = StyleSheet.create({
  step: {gap: 14},
  later: {borderTopWidth: StyleSheet.hairlineWidth, paddingTop: 16},
  told: {flexDirection: 'row', gap: 12},
  badge: {width: 22, height: 22, borderRadius: 11, alignItems: 'center', justifyContent: 'center'},
  number: {color: '#FFFFFF', fontSize: 12, fontWeight: 'bold'},
  text: {flex: 1, fontSize: 14, lineHeight: 21},
  missing: {paddingVertical: 40},
  place: {minHeight: 100, alignItems: 'center', justifyContent: 'center'},
  // Scanners need the empty rim around the code.
  code: {padding: 5, borderRadius: 6, backgroundColor: '#FFFFFF'},
  key: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: 44},
  keyText: {fontSize: 13, flexShrink: 1},
  copy: {width: 20, height: 20},
  row: {flexDirection: 'row', alignItems: 'flex-start', gap: 12},
  input: {flex: 1},
  paste: {height: 48, alignItems: 'center', paddingHorizontal: 8},
});
