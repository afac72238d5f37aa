/*
 * Draws an input with a frame laid over it, an optional clear button and eye at its end, and an
 * error line and a list of rules below. Both exported inputs are thin covers of one inner
 * component and differ in the frame's width and the colour of the error line. Text, visibility and
 * the state of the rules all stay with the owner.
 */
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {holdsInput} from '../browserInput';
import {useColours} from '../theme/useColours';
import {Chip} from './Chip';
import {ClearButton, type ClearProp} from './ClearButton';
import {Glyph} from './Glyph';
import {IconButton} from './IconButton';
import {ErrorLine, KitTextInput, type KitTextInputProps} from './KitTextInput';

export interface PasswordInputProps extends KitTextInputProps {
  /**
   * Independent of `error`: a message alone doesn't recolour the frame, and `error` alone adds no
   * text.
   */
  errorMsg?: string;
  /** Draws the frame in the error colour. */
  error?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  clearProp?: ClearProp;
  /** The eye. Its owner switches `secureTextEntry` and `isShowPassword` when it is pressed. */
  textSecureEntryProp?: {isShow?: boolean; isShowPassword?: boolean; onPress?: () => void};
  inputHeight?: number;
  /**
   * Meant for the frame, not the input. It is applied last, so a border colour given here also
   * hides the error colour.
   */
  lineStyle?: StyleProp<ViewStyle>;
  /** Rules under the input, each with its state. */
  mutiConditionClip?: {isPass: boolean; msg: string}[];
}

/** The input of the sign-in screens. */
export const PasswordInput = (props: PasswordInputProps) => <FramedInput {...props} frame={0.5} />;

/** The input of authenticator codes. */
export const Googleinputs = (props: PasswordInputProps) => <FramedInput {...props} frame={1} isCode />;

interface FramedInputProps extends PasswordInputProps {
  frame: number;
  /**
   * Changes nothing but the colour of the error line.
   */
  isCode?: boolean;
}

function FramedInput({frame, isCode = false, ...all}: FramedInputProps) {
  // What this component uses itself is taken out in two steps, and only what remains goes on to
  // KitTextInput.
  const {errorMsg, error, containerStyle, clearProp, textSecureEntryProp: eye, lineStyle, style, ...rest} = all;
  // One height serves the input, the eye and the frame, which must match for the frame to fit.
  // Another height given through `style` would reach the input alone.
  const {inputHeight = 45, mutiConditionClip = [], ...props} = rest;
  const colours = useColours();
  // The frame is a view of its own, drawn after the input and so on top of it; it lets presses
  // through, or the input couldn't be reached. Each rule uses its `msg` as key, so two rules can't
  // share a text.
  return (
    <View style={containerStyle}>
      <View {...holdsInput}>
        <KitTextInput
          right={
            <View style={eye?.isShow && styles.besideEye}>
              <ClearButton clearProp={clearProp} />
            </View>
          }
          {...props}
          style={[{height: inputHeight, minHeight: inputHeight}, eye?.isShow && styles.aboveEye, style]}
        />
        {eye?.isShow && (
          <IconButton
            icon={eye.isShowPassword ? 'eye-outline' : 'eye-off-outline'}
            iconColor={colours.lv4_title}
            aria-label={LANAGER_STR('my_api_show_secret', LANAGER_STR('auth_account_pwd'))}
            aria-pressed={Boolean(eye.isShowPassword)}
            onPress={eye.onPress}
            style={[styles.eye, {height: inputHeight}]}
          />
        )}
        <View
          style={[
            styles.frame,
            {height: inputHeight, borderWidth: frame, borderColor: error ? colours.errorcolor : colours.outline_color},
            lineStyle,
          ]}
        />
      </View>
      <ErrorLine text={errorMsg} color={isCode ? colours.errorcolor : colours.error} />
      {mutiConditionClip.map(({isPass, msg}) => (
        <Chip
          key={msg}
          icon={
            <Glyph
              name={isPass ? 'checkbox-marked-circle' : 'checkbox-blank-circle'}
              size={18}
              color={isPass ? '#08DB00' : '#C5C5C5'}
            />
          }
          style={[styles.rule, {backgroundColor: colours.background}]}
          textStyle={styles.ruleText}>
          {msg}
        </Chip>
      ))}
    </View>
  );
}

/**
 * The distances belong together: the clear button is 44 wide and moves 36 aside for the eye, so it
 * reaches 36 + 44 = 80 from the end, which is the padding that keeps the text clear of both.
 */
const styles = StyleSheet.create({
  besideEye: {marginEnd: 36},
  aboveEye: {paddingEnd: 80},
  eye: {position: 'absolute', top: 0, right: 0},
  frame: {position: 'absolute', top: 0, left: 0, width: '100%', borderRadius: 6, pointerEvents: 'none'},
  rule: {width: '100%'},
  ruleText: {fontSize: 12, fontWeight: 'normal'},
});
