/*
 * Shows the global strategy page of one robot kind: a tab for each side and a bar below that
 * resets or saves the side in view. Each tab's panel loads its own GlobalSetting and hands it up,
 * and the page keeps these by side so that the bar can reach them. Until the setting of the shown
 * side has come, the bar has disabled buttons. Saving also gets the other side, so that the person
 * can be told about changes left there.
 */
import {useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {STRATEGY_TYPEACTION} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import {loadMissingCatalogue} from '../../signals/factorCatalogue';
import {LaunchBtn} from '../../signals/form/LaunchBtn';
import {HeaderIcon} from '../../ui/kit/HeaderIcon';
import {ExKeyboardAvoidingView} from '../../ui/kit/KeyboardAvoidingView';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import {useWatched} from '../../ui/Watched';
import type {GlobalSetting, OtherSide} from './GlobalSetting';
import {StragetyPanel} from './StragetyPanel';

type Side = STRATEGY_TYPEACTION;

const ACTIONS = ['trade_rebalancing_reset', 'common_save'] as const;

/**
 * A function rather than a constant, so the titles are looked up when the page opens and not when
 * the module loads.
 */
const sides = () => [
  {key: STRATEGY_TYPEACTION.SAME, title: LANAGER_STR('signal_same_side')},
  {key: STRATEGY_TYPEACTION.OPPOSITE, title: LANAGER_STR('signal_opposite_side')},
];

/** What all signal robots of a kind do once a condition on BTC holds: a page for each side of their signals. */
export default function GlobalStrategyPage({navigation}: ScreenProps<'GlobalStrategyPage'>) {
  const {kind = 0, name = ''} = navigation.getParam('info') ?? {};
  const [index, setIndex] = useState(0);
  const [routes] = useState(sides);
  const [settings, setSettings] = useState<Partial<Record<Side, GlobalSetting>>>({});
  const take = useCallback((side: Side, setting: GlobalSetting) => {
    // Built on the latest state, since both panels report here. Spreading a captured `settings`
    // could drop the side that was reported just before.
    setSettings((known) => ({...known, [side]: setting}));
  }, []);
  useEffect(loadMissingCatalogue, []);
  useEffect(() => {
    navigation.setOptions({
      title: `${LANAGER_STR('signal_global_title')}(${name})`,
      headerRight: (
        <HeaderIcon
          icon="description"
          label="trade_strategy_help"
          onPress={() => navigation.navigate('MarkdownViewerPanel', {key: 'signal_global_guide'})}
        />
      ),
    });
  }, [navigation, name]);
  // Works for exactly two routes: index 0 gives 1, and index 1 gives 0.
  const other = routes[1 - index]!;
  return (
    <ExKeyboardAvoidingView>
      <TabPage
        lazy
        navigationState={{index, routes}}
        onIndexChange={setIndex}
        renderScene={({route}) => <Panel kind={kind} side={route.key} onLoaded={take} />}
      />
      <Bar setting={settings[routes[index]!.key]} other={{title: other.title, setting: settings[other.key]}} />
    </ExKeyboardAvoidingView>
  );
}

interface PanelProps {
  kind: number;
  side: Side;
  onLoaded: (side: Side, setting: GlobalSetting) => void;
}

function Panel({kind, side, onLoaded}: PanelProps) {
  // Has to stay the same function between renders. StragetyPanel reports from an effect that
  // depends on it, and each report sets new state here, so a fresh function per render would
  // repeat that without end.
  const loaded = useCallback((setting: GlobalSetting) => onLoaded(side, setting), [side, onLoaded]);
  return <StragetyPanel query={{kind, type_action: side}} onLoaded={loaded} />;
}

interface BarProps {
  setting: GlobalSetting | undefined;
  other: OtherSide;
}

/** Acts on the side that is shown, once that has been loaded. */
function Bar({setting, other}: BarProps) {
  // Leaves the room above the keyboard to the inputs.
  if (useKeyboardShown()) return null;
  return (
    <View style={styles.bar}>
      {setting ? (
        <Actions setting={setting} other={other} />
      ) : (
        ACTIONS.map((label) => (
          <LaunchBtn key={label} confirmText={LANAGER_STR(label)} disabled style={styles.waiting} />
        ))
      )}
    </View>
  );
}

/**
 * Apart from Bar because the hooks need a setting, which Bar may not have yet. Watching both flags
 * draws the buttons again when saving or resetting begins and ends.
 */
function Actions({setting, other}: {setting: GlobalSetting; other: OtherSide}) {
  const isResetting = useWatched(setting, () => setting.isResetting);
  const isSaving = useWatched(setting, () => setting.isSaving);
  const [reset, save] = ACTIONS;
  return (
    <>
      <LaunchBtn
        confirmText={LANAGER_STR(reset)}
        confirmLoading={isResetting}
        disabled={isResetting}
        onPress={setting.handleParameters}
        style={styles.button}
      />
      <LaunchBtn
        confirmText={LANAGER_STR(save)}
        confirmLoading={isSaving}
        disabled={isSaving}
        onPress={() => void setting.save(other)}
        style={styles.button}
      />
    </>
  );
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 10},
  button: {flex: 1, height: 45},
  waiting: {flex: 1, height: 45, opacity: 0.5},
});
