/*
 * Lets the user compose a poster from a strategy, a principal and a running mode, and then share
 * it as a picture. Only the strategy goes to the server; the principal cuts the bots already held,
 * and the mode goes into the text and the link. The held offer names its own strategy, so a choice
 * that fails or brings no bots leaves the poster whole.
 */
import {useEffect, useRef, useState} from 'react';
import {RefreshControl, StyleSheet, View} from 'react-native';

import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {StrategyID, StrategyType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {offerChoice} from '../../ui/offerChoice';
import {KitButton} from '../../ui/kit/KitButton';
import {Layout} from '../../ui/kit/Layout';
import {MainButton} from '../../ui/kit/MainButton';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import {PullScrollView} from '../../ui/lists/PullScrollView';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';
import {useReading} from '../../ui/useReading';
import {Poster} from './Poster';
import {BOTS_COUNT, getStrategyTypeName, posterBots, type PosterStrategy, type RunningMode} from './posterBots';

const FIRST: PosterStrategy = {id: StrategyID.MartinAI, kind: StrategyType.StrategyMartin};
const MODES: RunningMode[] = [1, 2];

/**
 * Asks for the catalogue only while it is empty. The list is read after the wait, so it holds
 * whatever that request brought.
 */
async function aiStrategies(): Promise<PosterStrategy[]> {
  const {HomeState} = NIM_APPMODEL;
  if (HomeState.strategyList.length === 0) await WebInterfaceManager.getStrategies();
  return HomeState.aiStrategyList;
}

/** Makes a picture of an AI strategy's bots, with a code by which others copy them. */
export default function PosterPage({navigation}: ScreenProps<'Poster'>) {
  const info = navigation.getParam('info');
  const first = info ? {id: info.id, kind: info.kind} : FIRST;
  // A poster stays as it was composed, also for whoever comes back from sharing it.
  const {value: offer, query, load, ...reading} = useReading(posterBots, first, true);
  const [principal, setPrincipal] = useState(1000);
  // Any state but 2, a missing one included, starts as mode 1.
  const [mode, setMode] = useState<RunningMode>(info?.state === 2 ? 2 : 1);
  const poster = useRef<View>(null);
  // Fetches the catalogue early, so the list of strategies can usually open at once. The void
  // keeps the promise from being returned, as an effect may return nothing but a cleanup function.
  useEffect(() => void aiStrategies(), []);

  // The query may already be a strategy that is still loading, so the one inside the offer takes
  // precedence; the query only stands in until the first offer has come.
  const strategy = offer?.strategy ?? query;
  // A principal of 1000 shows the first ten bots. The principal has to be a key of the map, since
  // a missing count would make slice return every bot.
  const bots = offer?.bots.slice(0, BOTS_COUNT.get(principal)) ?? [];
  // During a load this repeats the request under way; otherwise it asks for the strategy on show,
  // not for one that has failed.
  const reload = () => load(reading.isLoading ? query : strategy);

  const showTradeType = async () => {
    const choices = await aiStrategies();
    // The user may have left the page while the catalogue was loading, and the list must not open
    // over another screen.
    if (choices.length === 0 || !navigation.isFocused()) return;
    const selected = choices.find(({id}) => id === strategy.id);
    offerChoice({choices, selected, textOf: ({kind}) => getStrategyTypeName(kind), onChoose: load});
  };
  // The buttons above the poster and the pressable parts of the poster share these handlers.
  const choose = {
    showTradeType: () => void showTradeType(),
    showMoney: () =>
      offerChoice({
        choices: [...BOTS_COUNT.keys()],
        selected: principal,
        textOf: (amount) => `${amount} USDT`,
        onChoose: setPrincipal,
      }),
    showTradeState: () =>
      offerChoice({
        choices: MODES,
        selected: mode,
        textOf: (each) => LANAGER_STR(`trade_bot_state_${each}`),
        onChoose: (chosen) => {
          // The held bots get the new mode at once. The load after it fetches bots for the same
          // strategy, as the request carries no mode.
          setMode(chosen);
          reload();
        },
      }),
  };
  // Captures the view behind the ref. The button is disabled while there are no bots, so there is
  // a poster to capture whenever this can be pressed.
  const share = () =>
    void NIM_COMMONMANAGER.screenShot(
      poster,
      (picture) => void NIM_COMMONMANAGER.sharePic(picture),
      () => Toast.show(LANAGER_STR('my_shareScreenShot_fail')),
    );

  const button = {mode: 'outlined', style: styles.choice, labelStyle: styles.choiceLabel} as const;
  return (
    <Layout>
      <PullScrollView
        refreshControl={<RefreshControl refreshing={false} onRefresh={reload} />}
        contentContainerStyle={styles.page}>
        <View style={styles.choices}>
          <KitButton {...button} onPress={choose.showTradeType}>
            {LANAGER_STR('common_strategy_type')}
          </KitButton>
          <KitButton {...button} onPress={choose.showMoney}>
            {LANAGER_STR('trade_bot_poster_principal')}
          </KitButton>
          <KitButton {...button} onPress={choose.showTradeState}>
            {LANAGER_STR('trade_bot_state')}
          </KitButton>
        </View>
        {offer ? (
          <Poster ref={poster} kind={strategy.kind} {...{principal, mode, bots}} {...choose} />
        ) : (
          <NotYetLoaded hasFailed={reading.hasFailed} reload={reload} />
        )}
      </PullScrollView>
      <MainButton disabled={bots.length === 0} onPress={share} style={styles.share}>
        {LANAGER_STR('trade_bot_share')}
      </MainButton>
    </Layout>
  );
}

const styles = StyleSheet.create({
  page: {gap: 12, padding: 15, paddingTop: 6},
  choices: {flexDirection: 'row', gap: 10},
  choice: {flex: 1, minHeight: 32},
  choiceLabel: {fontSize: 12},
  share: {marginTop: 6, marginBottom: 10, marginHorizontal: 15},
});
