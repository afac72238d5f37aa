import {useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {getSetupGlobalStrategy} from '../../bots/robotRequests';
import {ErrorCode} from '../../core/tables/errorCodes';
import {STRATEGY_TYPEACTION} from '../../core/tables/markets';
import {LANAGER_STR} from '../../i18n/lookup';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {loadMissingCatalogue} from '../../signals/factorCatalogue';
import {LaunchBtn} from '../../signals/form/LaunchBtn';
import {HeaderIcon} from '../../ui/kit/HeaderIcon';
import {ExKeyboardAvoidingView} from '../../ui/kit/KeyboardAvoidingView';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import type {GlobalSetting} from './GlobalSetting';
import {StragetyPanel} from './StragetyPanel';

type Side = STRATEGY_TYPEACTION;

const RESET_LIMIT = 1000;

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
  return (
    <ExKeyboardAvoidingView>
      <TabPage
        lazy
        navigationState={{index, routes}}
        onIndexChange={setIndex}
        renderScene={({route}) => <Panel kind={kind} side={route.key} onLoaded={take} />}
      />
      <Bar setting={settings[routes[index]!.key]} />
    </ExKeyboardAvoidingView>
  );
}

interface PanelProps {
  kind: number;
  side: Side;
  onLoaded: (side: Side, setting: GlobalSetting) => void;
}

function Panel({kind, side, onLoaded}: PanelProps) {
  const loaded = useCallback((setting: GlobalSetting) => onLoaded(side, setting), [side, onLoaded]);
  return <StragetyPanel query={{kind, type_action: side}} onLoaded={loaded} />;
}

/** Acts on the side that is shown, once that has been loaded. */
function Bar({setting}: {setting: GlobalSetting | undefined}) {
  const [isSaving, setSaving] = useState(false);
  const [isResetting, setResetting] = useState(false);
  if (useKeyboardShown()) return null;
  const save = async () => {
    const body = setting?.getInfo();
    if (!body) return;
    setSaving(true);
    const result = await resultOfWrite('setting', getSetupGlobalStrategy(body));
    setSaving(false);
    if (result.code === ErrorCode.OK) Toast.show(LANAGER_STR('common_save_succ'));
    else void tellFailure(result);
  };
  const reset = () => {
    const end = () => setResetting(false);
    setResetting(true);
    setTimeout(end, RESET_LIMIT);
    setting?.handleParameters(end);
  };
  return (
    <View style={styles.bar}>
      <LaunchBtn
        confirmText={LANAGER_STR('trade_rebalancing_reset')}
        confirmLoading={isResetting}
        disabled={!setting || isResetting}
        onPress={reset}
        style={styles.button}
      />
      <LaunchBtn
        confirmText={LANAGER_STR('common_save')}
        confirmLoading={isSaving}
        disabled={!setting || isSaving}
        onPress={() => void save()}
        style={styles.button}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 10},
  button: {flex: 1, height: 45},
});
