/*
 * Draws a strip 30 points high: a bell, one line of notice text at a time, and a button that leads
 * to the notices. The watched scene state supplies the texts, and a timer counts the turns that
 * move TurningPages from one line to the next. A tap passes the index of its line back up, where
 * it picks the notice from the controller's list. Texts and notices are thus matched by index
 * alone, so both lists must keep the same order.
 */
import {StyleSheet, View} from 'react-native';

import {rootNavigate} from '../core/navigation';
import {LANAGER_STR} from '../i18n/lookup';
import {openInformation} from '../inbox/notices/openInformation';
import {TurningPages, useTurns} from '../ui/carousel/TurningPages';
import {SvgImg} from '../ui/images/SvgImg';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {useWatched} from '../ui/Watched';
import type {HomeScene} from './HomeScene';

/**
 * The step, the clipped box and the line height all use this number. If they differed, one turn
 * would leave part of a neighbouring line in sight.
 */
const HEIGHT = 30;
const TURN_TIME = 6000;
/** The next line pushes the last one up and away. */
const STEP = {x: 0, y: HEIGHT};

/** The newest notices, one line at a time. */
export function NoticeStrip({scene, isSeen}: {scene: HomeScene; isSeen: boolean}) {
  const lines = useWatched(scene, () => scene.state.marqueList);
  const open = (index: number) => openInformation(scene.controller.noticeList[index], 'info_notice');
  return (
    <View style={styles.strip}>
      <SvgImg source="notification" style={styles.bell} />
      <View style={styles.lines}>
        {/* Other notices begin with the newest. */}
        <Lines key={lines.join('\n')} lines={lines} isSeen={isSeen} onPress={open} />
      </View>
      <Touchable
        aria-label={LANAGER_STR('info_notice')}
        onPress={() => rootNavigate('HomeNotice', {initialRouteName: 'Notice'})}
        hitSlop={{top: 7, bottom: 7}}
        style={styles.more}>
        <SvgImg source="new_infomation" style={styles.moreIcon} />
      </Touchable>
    </View>
  );
}

interface LinesProps {
  lines: readonly string[];
  isSeen: boolean;
  onPress: (index: number) => void;
}

function Lines({lines, isSeen, onPress}: LinesProps) {
  const colours = useColours();
  // A single line has nothing to turn to, so its timer stays off, as it does while the strip is
  // out of sight.
  const [turn] = useTurns(TURN_TIME, isSeen && lines.length > 1);
  return (
    <TurningPages
      count={lines.length}
      turn={turn}
      step={STEP}
      renderPage={(index) => (
        <Touchable onPress={() => onPress(index)} hitSlop={{top: 7, bottom: 7}}>
          <Text numberOfLines={1} style={[styles.line, {color: colours.lv2_title}]}>
            {lines[index]}
          </Text>
        </Touchable>
      )}
    />
  );
}

const styles = StyleSheet.create({
  strip: {height: HEIGHT, flexDirection: 'row', alignItems: 'center', paddingStart: 10},
  bell: {width: 18, height: 18},
  lines: {flex: 1, height: HEIGHT, marginStart: 8, overflow: 'hidden'},
  line: {height: HEIGHT, lineHeight: HEIGHT, fontSize: 12},
  more: {width: 44, height: HEIGHT, alignItems: 'center', justifyContent: 'center'},
  moreIcon: {width: 12, height: 12},
});
