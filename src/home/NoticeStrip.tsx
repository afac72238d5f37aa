import {useEffect, useState} from 'react';
import {Animated, StyleSheet, View} from 'react-native';

import {useWatched} from '../bots/Watched';
import {rootNavigate} from '../core/navigation';
import {LANAGER_STR} from '../core/registry';
import {SvgImg} from '../ui/images/SvgImg';
import {Touchable} from '../ui/kit/Touchable';
import {glide} from '../ui/overlay/motion';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import type {HomeScene} from './HomeScene';

const HEIGHT = 30;
const TURN_TIME = 6000;
const MOVE_TIME = 400;

/** The newest notices, one line at a time. */
export function NoticeStrip({scene, isShown}: {scene: HomeScene; isShown: boolean}) {
  const lines = useWatched(scene, () => scene.state.marqueList);
  return (
    <View style={styles.strip}>
      <SvgImg source="notification" style={styles.bell} />
      <View style={styles.lines}>
        {lines.length > 0 && (
          <TurningLines
            key={lines.join('\n')}
            lines={lines}
            isTurning={isShown}
            onPress={(index) => openNotice(scene, index)}
          />
        )}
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

function openNotice({controller}: HomeScene, index: number): void {
  const notice = controller.noticeList[index];
  if (!notice) return;
  const {title, content, time} = notice;
  rootNavigate('InfoNewsDetail', {
    isHtml: true,
    contentTitle: title,
    formatContent: content,
    content,
    time,
    title: LANAGER_STR('info_notice'),
  });
}

interface TurningLinesProps {
  lines: readonly string[];
  isTurning: boolean;
  onPress: (index: number) => void;
}

/** The next line pushes the last one up and away. */
function TurningLines({lines, isTurning, onPress}: TurningLinesProps) {
  const colours = useColours();
  const [first, setFirst] = useState(0);
  const [shift] = useState(() => new Animated.Value(0));
  const count = lines.length;

  useEffect(() => {
    shift.setValue(0);
    if (!isTurning || count < 2) return undefined;
    const timer = setTimeout(() => glide(shift, 1, MOVE_TIME, () => setFirst((first + 1) % count)), TURN_TIME);
    return () => {
      clearTimeout(timer);
      shift.stopAnimation();
    };
  }, [first, isTurning, count, shift]);

  const translateY = shift.interpolate({inputRange: [0, 1], outputRange: [0, -HEIGHT]});
  return (
    <Touchable onPress={() => onPress(first)} hitSlop={{top: 7, bottom: 7}}>
      <Animated.View style={{transform: [{translateY}]}}>
        {[first, (first + 1) % count].slice(0, count).map((index, place) => (
          <Text key={index} numberOfLines={1} aria-hidden={place > 0} style={[styles.line, {color: colours.lv2_title}]}>
            {lines[index]}
          </Text>
        ))}
      </Animated.View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  strip: {height: HEIGHT, flexDirection: 'row', alignItems: 'center', paddingStart: 10},
  bell: {width: 18, height: 18},
  lines: {flex: 1, height: HEIGHT, marginStart: 8, overflow: 'hidden'},
  line: {height: HEIGHT, lineHeight: HEIGHT, fontSize: 12},
  more: {width: 44, height: HEIGHT, alignItems: 'center', justifyContent: 'center'},
  moreIcon: {width: 14, height: 14},
});
