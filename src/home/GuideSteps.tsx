/*
 * Draws the three first steps as a row of arrows and lets a tap through on the current one alone.
 * `STEPS` gives the order, the labels and what each step opens, while `arrow` shapes the outline
 * by its place in the row. The hint above is looked up by the number of the current step. `DONE`
 * is excluded by type, so the parent has to drop the component once that state is reached.
 */
import {StyleSheet, View} from 'react-native';

import {Path, Svg} from '../platform/svg';
import {AccountsManage} from '../core/AccountsManage';
import {viewportWidth} from '../core/helpers/screen';
import {rootNavigate} from '../core/navigation';
import {RouteName} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {GUIDE_STEP_STATUS} from '../market/prices/HomeModeState';
import {Touchable} from '../ui/kit/Touchable';
import {ahead} from '../ui/readingDirection';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';

/**
 * The order here is the order on the screen, and `arrow` rounds the first and the last. Another
 * entry would also need the 3 in `WIDTH` changed.
 */
const STEPS = [
  {step: GUIDE_STEP_STATUS.REG, label: 'home_guide', open: openSignIn},
  {step: GUIDE_STEP_STATUS.BIND_API, label: 'home_guide_1', open: () => rootNavigate('APIManagered')},
  {
    step: GUIDE_STEP_STATUS.START_BOT,
    label: 'home_guide_3',
    open: () => rootNavigate(RouteName.Trades, {initialRouteName: 'strategy_robot'}),
  },
] as const;

/** Saved accounts can be chosen from; without one, people sign in. */
function openSignIn(): void {
  // Either page is told to go on to Home afterwards.
  const page = AccountsManage.getAccounts().length > 0 ? 'Account' : 'Login';
  rootNavigate(page, {nextRouteName: RouteName.Home});
}

/** What a newcomer does first: an account, an exchange, a bot. Only the next step can be taken. */
export function GuideSteps({step: current}: {step: Exclude<GUIDE_STEP_STATUS, GUIDE_STEP_STATUS.DONE>}) {
  const colours = useColours();
  return (
    <View style={[styles.guide, {borderBottomColor: colours.assist_line}]}>
      <Text numberOfLines={2} style={[styles.hint, {color: colours.lv3_title}]}>
        {LANAGER_STR(`home_guide_step${current}`)}
      </Text>
      <View style={styles.steps}>
        {STEPS.map(({step, label, open}, place) => {
          // Decides the colours, the touch and what a screen reader hears. Steps before and after
          // the current one look alike.
          const isCurrent = step === current;
          return (
            <Touchable
              key={step}
              disabled={!isCurrent}
              aria-label={LANAGER_STR(label)}
              aria-current={isCurrent ? 'step' : undefined}
              hitSlop={REACH}
              onPress={open}
              style={styles.step}>
              <Svg width={WIDTH} height={HEIGHT} style={[StyleSheet.absoluteFill, ahead() < 0 && styles.mirrored]}>
                <Path d={arrow(place)} fill={isCurrent ? colours.searchfor : colours.block} />
              </Svg>
              <Text
                numberOfLines={2}
                style={[styles.label, {color: isCurrent ? colours.secondary : colours.lv2_title}]}>
                {LANAGER_STR(label)}
              </Text>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

const MARGIN = 15;
const HEIGHT = 33;
const TIP = 10;
/**
 * The space left between a tip and the next notch. At a viewport of 390 an arrow is (360 + 12) / 3
 * = 124 wide and the next starts 6 earlier, at 118. Its notch reaches 10 inward to 128, 4 beyond
 * the tip, and the three together fill 360.
 */
const GAP = 4;
/**
 * Makes the 33 high arrows easier to hit, 45 in all. The sides aren't widened, because neighbours
 * already overlap there.
 */
const REACH = {top: 6, bottom: 6};
/** Each arrow's tip stands in the notch of the next. */
const WIDTH = (viewportWidth - 2 * MARGIN + 2 * (TIP - GAP)) / 3;

/** An arrow that points to the next step; the row's ends are round. */
function arrow(place: number): string {
  // The outline runs clockwise: along the top, down the front, back along the bottom and up the
  // rear. The first arrow starts 8 inward to leave room for its round corner.
  const start = place === 0 ? `M8 0` : `M0 0`;
  // The first arrow ends in two round corners. The others go to the lower left corner and then to
  // the notch, 10 inward at half the height.
  const back = place === 0 ? `H8 Q0 ${HEIGHT} 0 ${HEIGHT - 8} V8 Q0 0 8 0` : `H0 L${TIP} ${HEIGHT / 2}`;
  const front =
    place === STEPS.length - 1
      ? `H${WIDTH - 8} Q${WIDTH} 0 ${WIDTH} 8 V${HEIGHT - 8} Q${WIDTH} ${HEIGHT} ${WIDTH - 8} ${HEIGHT}`
      : `H${WIDTH - TIP} L${WIDTH} ${HEIGHT / 2} L${WIDTH - TIP} ${HEIGHT}`;
  // `Z` draws the last edge, from the notch to the upper left corner. The shape points right;
  // `GuideSteps` mirrors the drawing, but not the label, when `ahead()` is negative.
  return `${start} ${front} ${back} Z`;
}

const styles = StyleSheet.create({
  guide: {height: 110, justifyContent: 'center', gap: 10, borderBottomWidth: StyleSheet.hairlineWidth},
  hint: {fontSize: 12, lineHeight: 16, marginHorizontal: MARGIN},
  steps: {flexDirection: 'row', marginHorizontal: MARGIN},
  mirrored: {transform: [{scaleX: -1}]},
  step: {width: WIDTH, height: HEIGHT, marginEnd: GAP - TIP, alignItems: 'center', justifyContent: 'center'},
  label: {fontSize: 12, lineHeight: 14, fontWeight: '500', textAlign: 'center', paddingHorizontal: TIP + 2},
});
