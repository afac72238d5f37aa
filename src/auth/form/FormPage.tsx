import type {ReactElement, ReactNode} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {dimsAtOnce} from '../../ui/browserInput';
import {AboveKeyboard} from '../../ui/kit/AboveKeyboard';
import {KitActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {Layout} from '../../ui/kit/Layout';
import {Touchable, type TouchableProps} from '../../ui/kit/Touchable';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import {SubmitByEnter} from './submitByEnter';

interface FormPageProps {
  title?: string;
  /** A line under the title, or a view in its place. */
  subtitle?: ReactNode;
  /** Stands beside the title. */
  titleSign?: ReactNode;
  children: ReactNode;
  /** Stays at the lower edge, above the keyboard. */
  footer?: ReactElement<SubmitButtonProps>;
  /** The footer makes room for the fields while the keyboard is open. */
  givesWay?: boolean;
}

/** The look of the account pages: a large title, the fields below each other, and the button at the lower edge. */
export function FormPage({title, subtitle, titleSign, children, footer, givesWay = false}: FormPageProps) {
  const colours = useColours();
  const isKeyboardShown = useKeyboardShown();
  const {onPress, disabled, loading} = footer?.props ?? {};
  return (
    <Layout>
      <AboveKeyboard>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
          {title ? (
            <View style={styles.titleRow}>
              <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
                {title}
              </Text>
              {titleSign}
            </View>
          ) : null}
          {typeof subtitle === 'string' ? (
            <Text style={[styles.subtitle, {color: colours.lv2_title}]}>{subtitle}</Text>
          ) : (
            subtitle
          )}
          <SubmitByEnter value={disabled || loading ? undefined : onPress}>{children}</SubmitByEnter>
        </ScrollView>
        {footer && !(givesWay && isKeyboardShown) && <View style={styles.footer}>{footer}</View>}
      </AboveKeyboard>
    </Layout>
  );
}

/** Tells of a form's success and leaves it. Whoever went back while it was sent stays where they are. */
export function closeWith(navigation: ScreenNavigation, message: TextKey): void {
  Toast.show(LANAGER_STR(message));
  if (navigation.isFocused()) navigation.goBack();
}

export interface SubmitButtonProps extends Omit<TouchableProps, 'children'> {
  onPress: () => void;
  label: string;
  /** A spinner takes the label's place and presses do nothing. */
  loading?: boolean;
}

/** The main button of a form. */
export function SubmitButton({label, loading = false, disabled, style, ...props}: SubmitButtonProps) {
  const colours = useColours();
  const isMuted = Boolean(disabled) && !loading;
  return (
    <Touchable
      {...dimsAtOnce}
      {...props}
      aria-label={label}
      aria-busy={loading}
      disabled={Boolean(disabled) || loading}
      style={[styles.submit, {backgroundColor: isMuted ? colours.block : colours.primary}, style]}>
      {loading ? (
        <KitActivityIndicator color={colours.secondary} />
      ) : (
        <Text style={[styles.submitLabel, {color: isMuted ? colours.lv4_title : colours.secondary}]}>{label}</Text>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  body: {paddingHorizontal: 20, paddingTop: 12, paddingBottom: 24, gap: 16, flexGrow: 1},
  titleRow: {flexDirection: 'row', alignItems: 'center', gap: 8},
  title: {fontSize: 26, fontWeight: '600', flexShrink: 1},
  subtitle: {fontSize: 14, lineHeight: 20},
  footer: {paddingHorizontal: 20, paddingTop: 8, paddingBottom: 20},
  submit: {height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center'},
  submitLabel: {fontSize: 16, fontWeight: 'bold'},
});
