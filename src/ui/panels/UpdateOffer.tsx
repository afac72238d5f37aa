/*
 * Offers a newer version in a sheet and acts on the button that is pressed. UpdateOffer owns the
 * `visible` state, and the panel inside asks for closing through its own `onPress`, which merely
 * sets that state to false. PopuPanel then reports through `onClosed`, and that is what reaches
 * the caller. The `code` decides which ways of closing exist, while `updatetype` decides how the
 * update is fetched.
 */
import {useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {viewportHeight, viewportWidth} from '../../core/helpers/screen';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {canInstallPackages} from '../../platform/metaData';
import {getImgThemeName} from '../images/getImgByName';
import {Picture} from '../images/Picture';
import {PopuPanel} from '../overlay/PopuPanel';
import {RoundButton} from '../overlay/RoundButton';
import {Text} from '../Text';
import {useColours, useThemeName} from '../theme/useColours';
import {openOutside} from './openOutside';

/** What the install configuration says about an offered version. */
export interface UpdateInfo {
  /** 1 a forced update, 0 one that a pull downwards may close, more an optional one without the pull. */
  code: number;
  /** 1 the app downloads the whole package itself, where it can; anything else opens `url`. */
  updatetype: number;
  /**
   * Has to pass the scheme check in `openOutside`: https or an app store, and http where the build
   * isn't a release. Another address gives a toast instead of a page.
   */
  url: string;
  ver: string;
  /**
   * May be empty; a general message about a new version takes its place then.
   */
  descMsg: string;
}

/**
 * The two components read `onPress` differently: for UpdateOffer it means that the sheet has
 * closed, for AlertUpdatePnl that it should start to close.
 */
interface UpdateProps {
  info: UpdateInfo;
  onPress: () => void;
}

/**
 * Worked out once, when the module loads: a viewport 390 wide gives 342, and a picture 312 wide.
 */
const WIDTH = viewportWidth - 48;

/** The offer in its bottom sheet. `onPress` runs when the sheet is gone, however it was closed. */
export function UpdateOffer({info, onPress}: UpdateProps) {
  const colours = useColours();
  // Nothing sets this back to true, so a further offer needs a newly mounted component.
  const [visible, setVisible] = useState(true);
  return (
    <PopuPanel
      visible={visible}
      onClosed={onPress}
      title={LANAGER_STR('app_update_title_tips')}
      height={0.7}
      isUnClose={info.code === 1}
      isGestureEnable={info.code === 0}
      titleStyle={{backgroundColor: colours.block}}
      containerStyle={{backgroundColor: colours.block}}>
      <AlertUpdatePnl info={info} onPress={() => setVisible(false)} />
    </PopuPanel>
  );
}

/** What the offer says, and its buttons. */
export function AlertUpdatePnl({info, onPress}: UpdateProps) {
  const colours = useColours();
  const theme = useThemeName();
  const update = () => {
    // Both conditions count: an `updatetype` of 1 where packages can't be installed still goes to
    // `url`.
    if (info.updatetype === 1 && canInstallPackages()) {
      NIM_COMMONMANAGER.__SHOW_APP_UPDATE(info as Parameters<typeof NIM_COMMONMANAGER.__SHOW_APP_UPDATE>[0]);
      onPress();
    } else {
      // The sheet stays up here, as `onPress` isn't called, so a forced update still covers the
      // app when the person comes back. The result can be dropped because `openOutside` shows its
      // own toast on failure.
      void openOutside(info.url);
    }
  };
  return (
    <View style={[styles.body, {backgroundColor: colours.block}]}>
      <Picture source={getImgThemeName('update_background', theme)} style={styles.picture} resizeMode="contain" />
      <Text style={[styles.title, {color: colours.lv1_title}]}>
        {`${LANAGER_STR('app_update_title_tips')} ${info.ver}`}
      </Text>
      <ScrollView style={styles.description} showsVerticalScrollIndicator={false}>
        <Text style={[styles.text, {color: colours.lv1_title}]}>
          {info.descMsg || LANAGER_STR('app_update_newversion_message')}
        </Text>
      </ScrollView>
      <View style={styles.buttons}>
        {info.code !== 1 && (
          <RoundButton
            label={LANAGER_STR('common_cancel')}
            color={colours.cancel_fontcolor}
            backgroundColor={colours.cancel_bgcolor}
            labelStyle={styles.label}
            onPress={onPress}
          />
        )}
        <RoundButton
          label={LANAGER_STR('app_update_newversion_updatenow')}
          color={colours.secondary}
          backgroundColor={colours.searchfor}
          labelStyle={styles.label}
          onPress={update}
        />
      </View>
    </View>
  );
}

/**
 * A long description gives way first: it starts at a third of the viewport's height, may shrink
 * and scrolls. The automatic margin above the buttons keeps them at the lower edge when there is
 * room to spare.
 */
const styles = StyleSheet.create({
  body: {flex: 1, borderRadius: 16, alignItems: 'center', paddingVertical: 12},
  picture: {width: WIDTH - 30, height: 150},
  title: {width: WIDTH, fontSize: 16, fontWeight: 'bold', textAlign: 'left', marginVertical: 12},
  description: {width: WIDTH, height: viewportHeight / 3, flexGrow: 0, flexShrink: 1, flexBasis: 'auto'},
  text: {fontSize: 14, lineHeight: 20, textAlign: 'left'},
  buttons: {flexDirection: 'row', width: WIDTH, gap: 16, marginTop: 'auto', paddingTop: 12},
  label: {fontSize: 14, fontWeight: 'bold'},
});
