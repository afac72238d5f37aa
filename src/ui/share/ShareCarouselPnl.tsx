import {createRef} from 'react';
import {Platform, Pressable, StyleSheet, View} from 'react-native';
import type {LayoutChangeEvent} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {viewportHeight, wp} from '../../core/helpers/screen';
import {NIM_APPMODEL, NIM_CFG, NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {AppStatusBar} from '../../platform/statusBar';
import {ExView} from '../ExView';
import {getImgDarkByName, getImgThemeName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {Text} from '../Text';
import {coloursOf} from '../theme/colours';
import {ShareBottomPnlII} from './ShareBottomPnlII';

interface ShareCarouselProps {
  /** Accepted, not used: there is one poster. */
  imageName?: string;
  onPress: () => void;
}

interface ShareCarouselState {
  containerHeight: number;
}

/** The invitation poster with the user's own code, to save or to share. */
export class ShareCarouselPnl extends ExView<ShareCarouselProps, ShareCarouselState> {
  private readonly poster = createRef<View>();

  constructor(props: ShareCarouselProps) {
    super(props);
    this.state = {...this.state, containerHeight: 0};
  }

  componentDidMount() {
    super.componentDidMount();
    this.registerHardwareBackPress();
  }

  goBack() {
    this.__cancel();
  }

  __cancel = () => this.props.onPress();

  /** The poster takes its place once, when its height is known. */
  getChildViewPosition = ({nativeEvent}: LayoutChangeEvent) => {
    if (!this.state.containerHeight) this.setState({containerHeight: nativeEvent.layout.height});
  };

  shareScreenShot(share: boolean) {
    void NIM_COMMONMANAGER.screenShot(
      this.poster,
      (picture) => void (share ? NIM_COMMONMANAGER.sharePic(picture) : NIM_COMMONMANAGER.savePic(picture)),
      (error) => this.doShowMsg(Common.format(LANAGER_STR('my_shareScreenShot_fail'), error)),
    );
  }

  private renderButton(text: string, backgroundColor: string, color: string, share: boolean) {
    return (
      <Pressable role="button" onPress={() => this.shareScreenShot(share)} style={[styles.button, {backgroundColor}]}>
        <Text style={[styles.buttonText, {color}]}>{text}</Text>
      </Pressable>
    );
  }

  render() {
    const theme = this.isDark ? 'dark' : 'light';
    const colours = coloursOf(theme);
    const {containerHeight} = this.state;
    const ownInvite: string = NIM_APPMODEL.AuthState.userAllInfo.ownInvite ?? '';
    return (
      <View aria-modal style={[styles.screen, {backgroundColor: colours.background}]}>
        <AppStatusBar light={this.isDark} />
        <View style={{height: Common.STATUSBARHEIGHT()}} />
        <View
          ref={this.poster}
          collapsable={false}
          onLayout={this.getChildViewPosition}
          style={[styles.poster, {marginTop: (viewportHeight - containerHeight - 45) / 2 - Common.STATUSBARHEIGHT()}]}>
          <Picture
            source={getImgThemeName('partner_poster', theme)}
            resizeMode="stretch"
            style={[styles.picture, {opacity: containerHeight ? 1 : 0}]}
          />
          <ShareBottomPnlII
            currentTheme={theme}
            inviteUrl={`${NIM_CFG.pro.inviteUrl}${ownInvite}`}
            ownInvite={ownInvite}
            style={styles.foot}
          />
        </View>
        <Pressable role="button" aria-label={LANAGER_STR('common_back')} onPress={this.__cancel} style={[styles.back, !this.isDark && styles.backOnLight]}>
          <Picture source={getImgDarkByName('goback', true)} style={styles.backPicture} />
        </Pressable>
        <View style={styles.buttons}>
          {this.renderButton(LANAGER_STR('my_save_pic'), colours.button_bottom_bgcolor1, colours.share_color, false)}
          {this.renderButton(LANAGER_STR('trade_bot_share'), colours.searchfor, colours.secondary, true)}
        </View>
      </View>
    );
  }
}

const WIDTH = wp(100) - 10;

const styles = StyleSheet.create({
  screen: {flex: 1},
  poster: {alignSelf: 'center', width: WIDTH},
  picture: {width: WIDTH, height: viewportHeight * 0.66},
  foot: {position: 'absolute', bottom: 4, width: WIDTH},
  back: {position: 'absolute', left: 0, top: Common.STATUSBARHEIGHT(), width: 50, height: 50},
  // The arrow is white in both themes.
  backOnLight: {borderRadius: 25, backgroundColor: 'rgba(0, 0, 0, 0.35)'},
  backPicture: {width: 50, height: 50},
  buttons: {
    position: 'absolute',
    bottom: Platform.OS === 'android' ? 10 : 20,
    width: '100%',
    height: 45,
    flexDirection: 'row',
    justifyContent: 'space-evenly',
  },
  button: {width: '45%', height: 45, borderRadius: 23, alignItems: 'center', justifyContent: 'center'},
  buttonText: {fontSize: 16, fontWeight: 'bold'},
});
