/*
 * Shows a notice in a modal frame: an optional heading, a scrolling body and a single button. The
 * caller chooses whether the body is drawn as plain text or as markup. The button and the back
 * button both run `__cancel`, which tells the caller first and then, if asked, ends the app. The
 * caller has to remove the notice, as it keeps no open or closed state.
 */
import {Appearance, Keyboard, ScrollView, StyleSheet, View} from 'react-native';

import {wp} from '../../core/helpers/screen';
import {LANAGER_STR} from '../../i18n/lookup';
import {closeApp} from '../../platform/closeApp';
import {ExView} from '../ExView';
import {HtmlView} from '../html/HtmlView';
import {Touchable} from '../kit/Touchable';
import {ModalFrame} from '../overlay/ModalFrame';
import {Text} from '../Text';
import {coloursOf} from '../theme/colours';
import {hairlines} from '../theme/hairlines';

/**
 * Worked out once at load. Header, body and markup share it so that their edges line up; the
 * content and the button are 30 narrower, which leaves 15 on each side.
 */
const WIDTH = wp(100) - 24;

interface NoticePopupProps {
  /** Formatted text, or plain text when `isNormalText` is true. */
  htmlContent: string;
  /**
   * Left out or empty, no heading is drawn.
   */
  showTitle?: string;
  /**
   * Only `true` selects plain text; when it is left out, the content goes through the markup view.
   */
  isNormalText?: boolean;
  /** Dismissing the notice ends the app too: there is nothing to do in it. */
  autoClose?: boolean;
  /**
   * An empty name counts as none, and the button then gets the general text.
   */
  btnName?: string;
  onPress: () => void;
}

/** A notice that only its button and the back button dismiss. */
export class NoticePopupPnl extends ExView<NoticePopupProps> {
  componentDidMount() {
    super.componentDidMount();
    this.registerHardwareBackPress();
    // A keyboard still open from the page beneath would otherwise stay up along with the notice.
    Keyboard.dismiss();
  }

  goBack() {
    this.__cancel();
  }

  __cancel = () => {
    this.props.onPress();
    // This comes after `onPress`, so that the caller has done its part before the app goes away.
    if (this.props.autoClose === true) closeApp();
  };

  render() {
    const {htmlContent, showTitle, isNormalText, btnName} = this.props;
    const colours = coloursOf(this.isDark ? 'dark' : 'light');
    const background = {backgroundColor: colours.background};
    const corners = Appearance.getColorScheme() === 'dark' ? 19 : 0;
    // Without a title the header has no content and so no height. The body then takes the header's
    // style as well, which gives it the rounded top corners.
    return (
      <ModalFrame label={showTitle}>
        <View style={[styles.header, background]}>
          {Boolean(showTitle) && (
            <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
              {showTitle}
            </Text>
          )}
        </View>
        <View style={[styles.body, !showTitle && styles.header, background]}>
          <ScrollView showsVerticalScrollIndicator={false} style={background}>
            <View style={[styles.content, background, {borderRadius: corners}]}>
              {isNormalText === true ? (
                <Text style={[styles.plain, {color: colours.lv1_title}]}>{htmlContent}</Text>
              ) : (
                <HtmlView html={htmlContent} contentWidth={WIDTH} textStyle={{color: colours.lv2_title}} />
              )}
            </View>
          </ScrollView>
          <Touchable
            onPress={this.__cancel}
            style={[styles.button, {backgroundColor: colours.primary, borderColor: colours.primary}]}>
            <Text style={[styles.buttonText, {color: colours.secondary}]}>
              {btnName || LANAGER_STR('common_iknow')}
            </Text>
          </Touchable>
        </View>
      </ModalFrame>
    );
  }
}

const styles = StyleSheet.create({
  header: {width: WIDTH, borderTopLeftRadius: 16, borderTopRightRadius: 16},
  title: {fontSize: 16, fontWeight: 'bold', lineHeight: 26, marginTop: 15, marginHorizontal: 15},
  body: {width: WIDTH, height: '80%', paddingTop: 15, borderBottomLeftRadius: 16, borderBottomRightRadius: 16},
  content: {width: WIDTH - 30, marginHorizontal: 15},
  plain: {fontSize: 14, lineHeight: 20, letterSpacing: 0.37},
  button: {
    width: WIDTH - 30,
    height: 45,
    marginTop: 5,
    marginBottom: 24,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    borderWidth: hairlines(2),
  },
  buttonText: {fontSize: 14, fontWeight: 'bold', textAlign: 'center'},
});
