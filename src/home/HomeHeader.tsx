import {useCallback} from 'react';
import {StyleSheet, View} from 'react-native';

import {useWatched} from '../bots/Watched';
import {isVESPRA} from '../core/config';
import {viewportWidth} from '../core/helpers/screen';
import {NIM_APPMODEL} from '../core/registry';
import {GUIDE_STEP_STATUS, type HomeBanner} from '../market/HomeModeState';
import {useColours} from '../ui/theme/useColours';
import {Banners} from './Banners';
import {GuideSteps} from './GuideSteps';
import type {HomeScene} from './HomeScene';
import {NoticeStrip} from './NoticeStrip';
import {Shortcuts} from './Shortcuts';
import {TopBar} from './TopBar';

interface HomeHeaderProps {
  scene: HomeScene;
  height: number;
  guideStep: GUIDE_STEP_STATUS;
  isShown: boolean;
  onOpenMenu: () => void;
}

const MARGIN = 15;
const CARD_WIDTH = viewportWidth - 2 * MARGIN;

/** What stands above the market: the way to everything else, news, and what a newcomer does first. */
export function HomeHeader({scene, height, guideStep, isShown, onOpenMenu}: HomeHeaderProps) {
  const colours = useColours();
  const banners = NIM_APPMODEL.HomeState.getBannerList();
  const isSeen = useWatched(scene, () => scene.isNewsInSight) && isShown;
  const open = useCallback((banner: HomeBanner) => void scene.controller.__bannerClick(banner), [scene]);
  return (
    <View style={{height}}>
      <TopBar scene={scene} onOpenMenu={onOpenMenu} />
      <View style={[styles.card, {backgroundColor: colours.block}]}>
        <Banners banners={banners} width={CARD_WIDTH} isSeen={isSeen} onPress={open} />
        <NoticeStrip scene={scene} isSeen={isSeen} />
      </View>
      {guideStep > GUIDE_STEP_STATUS.DONE && <GuideSteps step={guideStep} />}
      {!isVESPRA() && <Shortcuts />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {width: CARD_WIDTH, alignSelf: 'center', borderRadius: 10, overflow: 'hidden'},
});
