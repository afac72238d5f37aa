/*
 * Stacks the top of the Home tab: the bar, a card with news, the newcomer's steps and the
 * shortcuts. The steps go once the guide is done, and the shortcuts are left out where
 * `isVESPRA()` holds. `scene` is handed down to the bar and the news, and its `isNewsInSight`
 * starts and stops the movement in the card.
 */
import {StyleSheet, useWindowDimensions, View} from 'react-native';

import {isVESPRA} from '../core/config';
import {columnWidth} from '../core/helpers/screen';
import {NIM_APPMODEL} from '../core/registry';
import {GUIDE_STEP_STATUS} from '../market/prices/HomeModeState';
import {BannerCarousel} from '../ui/carousel/BannerCarousel';
import {useColours} from '../ui/theme/useColours';
import {useWatched} from '../ui/Watched';
import {GuideSteps} from './GuideSteps';
import type {HomeScene} from './HomeScene';
import {NoticeStrip} from './NoticeStrip';
import {Shortcuts} from './Shortcuts';
import {TopBar} from './TopBar';

interface HomeHeaderProps {
  scene: HomeScene;
  /**
   * Set from outside and not measured here, so it has to suit the parts that are shown.
   */
  height: number;
  guideStep: GUIDE_STEP_STATUS;
  onOpenMenu: () => void;
  onScan: () => void;
}

/**
 * Left free on both sides of the card: a column of 390 gives a card of 360.
 */
const MARGIN = 15;

/** What stands above the market: the way to everything else, news, and what a newcomer does first. */
export function HomeHeader({scene, height, guideStep, onOpenMenu, onScan}: HomeHeaderProps) {
  return (
    <View style={{height}}>
      <TopBar scene={scene} onOpenMenu={onOpenMenu} onScan={onScan} />
      <News scene={scene} />
      {guideStep !== GUIDE_STEP_STATUS.DONE && <GuideSteps step={guideStep} />}
      {!isVESPRA() && <Shortcuts />}
    </View>
  );
}

/** Banners over notices. They move only while they are in sight. */
function News({scene}: {scene: HomeScene}) {
  const colours = useColours();
  // A browser's window may be turned.
  const width = columnWidth(useWindowDimensions().width) - 2 * MARGIN;
  // Names, titles and notes are all taken from this one list, so the index that the carousel
  // reports finds the banner that was tapped.
  const banners = NIM_APPMODEL.HomeState.getBannerList();
  const isSeen = useWatched(scene, () => scene.isNewsInSight);
  return (
    <View style={[styles.card, {width, backgroundColor: colours.block}]}>
      <BannerCarousel
        data={banners.map(({name}) => name)}
        titles={banners.map(({title}) => title)}
        notes={banners.map(({note}) => note)}
        width={width}
        isFlush
        isShown={isSeen}
        cb={(index) => scene.controller.__bannerClick(banners[index])}
      />
      <NoticeStrip scene={scene} isSeen={isSeen} />
    </View>
  );
}

/**
 * Hiding the overflow cuts the banners to the card's round corners.
 */
const styles = StyleSheet.create({
  card: {alignSelf: 'center', borderRadius: 10, overflow: 'hidden'},
});
