/*
 * Shows a full-screen dialog with the invitation poster, a back arrow and two buttons that save or
 * share a picture of it. The poster is laid out once unseen: its measured height goes into the
 * state, and the next drawing centres it and lets its picture appear. A button hands a boolean up
 * to `shareScreenShot`, which captures the view behind the `poster` ref and passes the result on.
 * Closing is left to the owner, through `onPress`.
 */
import {createRef} from 'react';
import {Platform, StyleSheet, View} from 'react-native';
import type {LayoutChangeEvent} from 'react-native';

import {EDITION_CFG, NIM_CFG} from '../../core/config';
import {Common} from '../../core/helpers/Common';
import {viewportHeight, wp} from '../../core/helpers/screen';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {AppStatusBar} from '../../platform/statusBar';
import {ExView} from '../ExView';
import {getImgByName, getImgDarkByName, getImgThemeName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {Touchable} from '../kit/Touchable';
import {DialogView} from '../overlay/DialogView';
import {RoundButton} from '../overlay/RoundButton';
import {Text} from '../Text';
import {coloursOf} from '../theme/colours';
import {useColours} from '../theme/useColours';
import {ShareBottomPnlII} from './ShareBottomPnlII';

interface ShareCarouselProps {
  /** Accepted, not used: there is one poster. */
  imageName?: string;
  /**
   * Called without arguments when the dialog is to close, not when the poster is saved or shared.
   */
  onPress: () => void;
}

interface ShareCarouselState {
  /**
   * 0 means that the poster hasn't been measured yet.
   */
  containerHeight: number;
}

/** The invitation poster with the user's own code, to save or to share. */
export class ShareCarouselPnl extends ExView<ShareCarouselProps, ShareCarouselState> {
  /**
   * Marks what gets into the picture: the poster with its foot, but neither the arrow nor the
   * buttons. Its view has `collapsable={false}`, as Android may otherwise drop a view that only
   * does layout, and there would be nothing to capture.
   */
  private readonly poster = createRef<View>();

  constructor(props: ShareCarouselProps) {
    super(props);
    // The spread keeps whatever `ExView` has already put into the state.
    this.state = {...this.state, containerHeight: 0};
  }

  componentDidMount() {
    super.componentDidMount();
    this.registerHardwareBackPress();
  }

  goBack() {
    this.__cancel();
  }

  /**
   * An arrow function, so that it can be handed to the back arrow as it is and still find `this`.
   * The touch event isn't passed on.
   */
  __cancel = () => this.props.onPress();

  /** The poster takes its place once, when its height is known. */
  getChildViewPosition = ({nativeEvent}: LayoutChangeEvent) => {
    // Later layouts are ignored, among them the one that the new margin itself brings about.
    if (!this.state.containerHeight) this.setState({containerHeight: nativeEvent.layout.height});
  };

  shareScreenShot(share: boolean) {
    // `share` is looked at only once the picture is there, so both buttons go through the same
    // capture. A failed capture is told to the user with its error.
    void NIM_COMMONMANAGER.screenShot(
      this.poster,
      (picture) => void (share ? NIM_COMMONMANAGER.sharePic(picture) : NIM_COMMONMANAGER.savePic(picture)),
      (error) => this.doShowMsg(Common.format(LANAGER_STR('my_shareScreenShot_fail'), error)),
    );
  }

  render() {
    const theme = this.isDark ? 'dark' : 'light';
    const colours = coloursOf(theme);
    // With a viewport of 800 and a poster of 528, the top margin is (800 - 528 - 45) / 2 = 113.5,
    // counted from below the status bar's spacer.
    const {containerHeight} = this.state;
    // Without a code, the link is just its configured start, and the foot shows an empty text.
    const ownInvite: string = NIM_APPMODEL.AuthState.userAllInfo.ownInvite ?? '';
    return (
      <DialogView style={[styles.screen, {backgroundColor: colours.background}]}>
        <AppStatusBar light={this.isDark} />
        <View style={{height: Common.STATUSBARHEIGHT()}} />
        <View
          ref={this.poster}
          collapsable={false}
          onLayout={this.getChildViewPosition}
          style={[styles.poster, {marginTop: (viewportHeight - containerHeight - 45) / 2}]}>
          <Picture
            source={getImgThemeName('partner_poster', theme)}
            resizeMode="stretch"
            style={[styles.picture, {opacity: containerHeight ? 1 : 0}]}>
            <View style={styles.brand}>
              <Picture source={getImgByName('icon')} style={styles.mark} />
              <Text style={styles.name}>{EDITION_CFG.DISPLAY_NAME}</Text>
            </View>
          </Picture>
          <ShareBottomPnlII
            currentTheme={theme}
            inviteUrl={`${NIM_CFG.pro.inviteUrl}${ownInvite}`}
            ownInvite={ownInvite}
            style={styles.foot}
          />
        </View>
        <Touchable
          aria-label={LANAGER_STR('common_back')}
          onPress={this.__cancel}
          style={[styles.back, !this.isDark && styles.backOnLight]}>
          <Picture source={getImgDarkByName('goback', true)} style={styles.backPicture} />
        </Touchable>
        <PosterButtons onPress={(share) => this.shareScreenShot(share)} />
      </DialogView>
    );
  }
}

/**
 * A function component of its own because it needs hooks, which the class above can't call.
 */
function PosterButtons({onPress}: {onPress: (share: boolean) => void}) {
  const colours = useColours();
  const {bottom} = useSafeAreaInsets();
  const button = (label: TextKey, backgroundColor: string, color: string, share: boolean) => (
    <RoundButton
      {...{label: LANAGER_STR(label), backgroundColor, color}}
      style={styles.button}
      labelStyle={styles.buttonText}
      onPress={() => onPress(share)}
    />
  );
  // The buttons keep clear of the safe area: an inset of 34 on an iPhone puts them at 54, an inset
  // of 0 on Android at 10.
  return (
    <View style={[styles.buttons, {bottom: bottom + (Platform.OS === 'android' ? 10 : 20)}]}>
      {button('my_save_pic', colours.button_bottom_bgcolor1, colours.share_color, false)}
      {button('trade_bot_share', colours.searchfor, colours.secondary, true)}
    </View>
  );
}

/**
 * Worked out once as the module loads, so a window resized later doesn't change it. The picture
 * and the foot share it to stay equally wide.
 */
const WIDTH = wp(100) - 10;

/**
 * The foot lies over the picture and adds nothing to the measured height.
 */
const styles = StyleSheet.create({
  screen: {flex: 1},
  poster: {alignSelf: 'center', width: WIDTH},
  picture: {width: WIDTH, height: viewportHeight * 0.66},
  foot: {position: 'absolute', bottom: 4, width: WIDTH},
  back: {position: 'absolute', left: 0, top: Common.STATUSBARHEIGHT(), width: 50, height: 50},
  // The arrow is white in both themes.
  backOnLight: {borderRadius: 25, backgroundColor: 'rgba(0, 0, 0, 0.35)'},
  backPicture: {width: 50, height: 50},
  buttons: {position: 'absolute', width: '100%', flexDirection: 'row', gap: 12, paddingHorizontal: 12},
  button: {height: 45},
  buttonText: {fontWeight: 'bold'},
  brand: {flexDirection: 'row', alignItems: 'center', gap: 10, margin: 22},
  mark: {width: 30, height: 30},
  name: {fontSize: 18, fontWeight: 'bold', color: '#FFFFFF'},
});
