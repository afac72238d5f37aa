/*
 * Lets a person pick one factor and returns it to the screen that opened this one. The route's
 * parameters carry everything in and out: the scene, the rows already used and the `setParams`
 * callback. Until the store has a catalogue, `AwaitedCatalogue` requests it; afterwards the global
 * scene shows a single list, and other scenes show indicators and patterns on two tabs. A tap
 * calls the callback and then goes back.
 */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {isNarrow} from '../../core/helpers/screen';
import {useAppSelector} from '../../core/store/hooks';
import {getIndicatorFactors} from '../../core/store/slices/indicatorFactor';
import {LANAGER_STR} from '../../i18n/lookup';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {TabPage} from '../../ui/kit/TabPage';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useColours} from '../../ui/theme/useColours';
import {OpenCloseType} from '../conditionTree';
import {IndicatorChip} from '../editors/IndicatorChip';
import {loadCatalogue} from '../factorCatalogue';
import {FACTOR_KIND, type Factor} from '../factors';
import {FactorIndShapePanel} from './FactorIndShapePanel';

/**
 * Each `key` is at once the route's key for `jumpTo` and the text key of its tab, and `kind` tells
 * `renderScene` which list to draw. The order here fixes what `index` means.
 */
const TABS = [
  {key: 'indicator_signal' as const, kind: FACTOR_KIND.INDICATOR},
  {key: 'pattern_signal' as const, kind: FACTOR_KIND.SHAPE},
];

/** Where a condition editor gets its next indicator or pattern. */
export default function IndicatorMenuPanel({navigation}: ScreenProps<'IndicatorMenuPanel'>) {
  const colours = useColours();
  const {bottom} = useSafeAreaInsets();
  // A caller that names no scene gets the entry factors.
  const scene: OpenCloseType = navigation.getParam('openClose') ?? OpenCloseType.OPEN;
  const hasCatalogue = useAppSelector((state) => getIndicatorFactors(state).length > 0);
  const [index, setIndex] = useState(0);
  // The screen still takes taps while it slides away.
  const hasChosen = useRef(false);
  // The flag is a ref because it changes at once: a second tap before the next render already sees
  // it, so neither the callback nor `goBack` runs twice. Without a callback the screen still
  // closes.
  const __onSelect = (factor: Factor) => {
    if (hasChosen.current) return;
    hasChosen.current = true;
    navigation.getParam('setParams')?.(factor);
    navigation.goBack();
  };
  // Shared by the tabs and the global scene, so both read the same used rows and the same guarded
  // handler.
  const list = (kind: FACTOR_KIND) => (
    <FactorIndShapePanel kind={kind} scene={scene} rows={navigation.getParam('factorIds')} onSelect={__onSelect} />
  );
  return (
    <View style={[styles.page, {backgroundColor: colours.background, paddingBottom: bottom}]}>
      {!hasCatalogue ? (
        <AwaitedCatalogue />
      ) : scene === OpenCloseType.GLOBAL ? (
        list(FACTOR_KIND.INDICATOR)
      ) : (
        <TabPage
          navigationState={{index, routes: TABS}}
          onIndexChange={setIndex}
          renderScene={({route}) => list(route.kind)}
          tabBarPosition="bottom"
          renderTabBar={({jumpTo}) => (
            <View role="tablist" style={styles.bar}>
              {TABS.map(({key}, place) => (
                <IndicatorChip
                  key={key}
                  role="tab"
                  name={LANAGER_STR(key)}
                  isSelected={place === index}
                  points="up"
                  fontSize={isNarrow ? 14 : 17}
                  onPress={() => jumpTo(key)}
                  style={styles.tab}
                />
              ))}
            </View>
          )}
        />
      )}
    </View>
  );
}

/** Asks for the catalogue, as the request of the screen below may have failed. It is gone once that has come. */
function AwaitedCatalogue() {
  const [hasFailed, setFailed] = useState(false);
  // Runs on mount and again when `reload` sets the flag back to false; while the flag is true it
  // does nothing. The flag is set whenever the request ends, which is right because a catalogue
  // that has arrived makes the parent stop drawing this component.
  useEffect(() => {
    if (!hasFailed) void loadCatalogue().then(() => setFailed(true));
  }, [hasFailed]);
  return <NotYetLoaded hasFailed={hasFailed} reload={() => setFailed(false)} />;
}

const styles = StyleSheet.create({
  page: {flex: 1},
  bar: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 12},
  tab: {flex: 1, height: 37, paddingHorizontal: 4},
});
