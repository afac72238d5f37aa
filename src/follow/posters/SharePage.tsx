/*
 * Shows the user's code and link as rows that copy themselves, and a carousel of banners from
 * which a poster is opened. The carousel reports the page in front through onChange, and that
 * index decides which banner the share panel gets. A tap on a banner and the button at the foot
 * share one handler, so both open the same poster.
 */
import {useCallback, useState} from 'react';
import {ScrollView, StyleSheet, useWindowDimensions, View} from 'react-native';

import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {AlertEx} from '../../ui/AlertEx';
import {Carousel} from '../../ui/carousel/Carousel';
import {copyText} from '../../ui/copyText';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Layout} from '../../ui/kit/Layout';
import {MainButton} from '../../ui/kit/MainButton';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {ownInvitation} from './invitation';
import {ShareImageItem, sliderWidth} from './ShareImageItem';

/**
 * Kept outside the component so that each render hands the carousel the same object.
 */
const ROW = {scale: 0.9, offset: 180, isRing: true};

/** What a user needs to invite others: the code, the link, and the posters. */
export default function SharePage() {
  // The carousel gets 40 more than the banner's own 0.45 of the window: at a height of 800 it is
  // 400 high around a banner of 360. Change the share here and in ShareImageItem together.
  const {height} = useWindowDimensions();
  const {ownInvite, inviteUrl} = ownInvitation();
  // The list is read once, when the page mounts, so the active index and the carousel's pages keep
  // pointing into the same array.
  const [banners] = useState(() => NIM_APPMODEL.HomeState.getShareList());
  const [active, setActive] = useState(0);
  const __shareImage = useCallback(() => {
    // With an empty list there is no name at index 0, and a press does nothing.
    const name = banners[active];
    if (name) void AlertEx.ShowCarousePnl(name);
  }, [banners, active]);
  // The handler changes with the active index, and this function with it. Without that dependency
  // a page would keep a handler that opens an earlier banner.
  const renderPage = useCallback(
    (index: number) => (
      <Touchable aria-label={LANAGER_STR('my_agent_invite')} onPress={__shareImage} style={styles.page}>
        <ShareImageItem imageName={banners[index] ?? ''} />
      </Touchable>
    ),
    [banners, __shareImage],
  );
  // The button stands outside the ScrollView, so it stays in sight while the rest scrolls.
  return (
    <Layout>
      <ScrollView contentContainerStyle={styles.content}>
        <Touchable aria-label={LANAGER_STR('my_partner')} onPress={() => rootNavigate('Globalagent')}>
          <Picture source={getImgByName('Globalagent')} resizeMode="cover" style={styles.banner} />
        </Touchable>
        <CopyRow label="my_invatie_code" text={ownInvite} />
        <CopyRow label="my_invatie_url" text={inviteUrl} />
        <Rule />
        <Carousel
          count={banners.length}
          width={sliderWidth}
          height={0.45 * height + 40}
          renderPage={renderPage}
          onChange={setActive}
          row={ROW}
        />
      </ScrollView>
      <MainButton onPress={__shareImage} style={styles.invite}>
        {LANAGER_STR('my_agent_invite')}
      </MainButton>
    </Layout>
  );
}

/** A line that a tap copies. */
function CopyRow({label, text}: {label: TextKey; text: string}) {
  // The line shows at most two rows of the text, but a tap copies the whole of it.
  const colours = useColours();
  return (
    <View style={styles.copied}>
      <Text style={{color: colours.lv2_title}}>{LANAGER_STR(label)}</Text>
      <Touchable
        aria-label={`${LANAGER_STR('common_copy')} ${text}`}
        onPress={() => void copyText(text)}
        style={styles.row}>
        <Text numberOfLines={2} style={[styles.text, {color: colours.lv1_title}]}>
          {text}
        </Text>
        <Picture source={getImgByName('reward_icon_copy_normal')} style={styles.icon} />
      </Touchable>
    </View>
  );
}

/**
 * The text may shrink, so a long link wraps inside its row and does not push the copy icon out.
 */
const styles = StyleSheet.create({
  content: {paddingBottom: 12},
  banner: {width: sliderWidth - 20, height: 130, marginHorizontal: 10, borderRadius: 5, overflow: 'hidden'},
  copied: {marginHorizontal: 15, marginTop: 14},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    paddingVertical: 6,
    gap: 12,
  },
  text: {flexShrink: 1, fontSize: 15, fontWeight: 'bold'},
  icon: {width: 18, height: 18},
  page: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  invite: {marginHorizontal: 15, marginVertical: 10},
});
