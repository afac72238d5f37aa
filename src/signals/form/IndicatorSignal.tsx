/*
 * Draws the signal form and joins its controls to one `SignalForm`, which holds the rules. The
 * pair and its ticker come from the store; the period, the start values and the followed parts are
 * watched on the form. Edits go back through the callbacks, while the refs let the form read the
 * panel and both editors when it launches or tests. Effects open the form, ask for the pair's
 * defaults and refresh prices. The form is made once per mount, so a fresh one needs another `key`
 * from the parent.
 */
import {useEffect, useRef, useState} from 'react';
import {StyleSheet, type ScrollView as NativeScrollView} from 'react-native';

import {ownExchange} from '../../core/helpers/userExchange';
import {useAppSelector} from '../../core/store/hooks';
import {setIndicatorSelectedSymbolInfo, setIndicatorSymbol} from '../../core/store/slices/signal';
import {TRADE_TYPE} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {SIGNAL_STOPPED} from '../../model/signals/indicatorTables';
import type {SignalLogEntry} from '../../model/signals/SignalLogEntry';
import {ExKeyboardAvoidingView} from '../../ui/kit/KeyboardAvoidingView';
import {Rule} from '../../ui/kit/Rule';
import {ScrollView} from '../../ui/kit/ScrollView';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {TOAST_ROOM} from '../../ui/overlay/PlainToast';
import {useCover, useShown} from '../../ui/screenState';
import {useReturn} from '../../ui/useReturn';
import {useWatched} from '../../ui/Watched';
import {EntryIndicator} from '../editors/EntryIndicator';
import {ExitIndicator} from '../editors/ExitIndicator';
import {loadMissingCatalogue} from '../factorCatalogue';
import {get_v2_nas_auth_market_prices, type SignalRecord} from '../signalLoaders';
import {getIndicatorSelectedSymbolInfo, getIndicatorSymbol} from '../signalSelectors';
import {loggedSignal} from './openSignal';
import {OrdercoutnAndPeriod} from './OrdercoutnAndPeriod';
import {SignalBar} from './SignalBar';
import {SignalForm} from './SignalForm';
import {SymbolInfo} from './SymbolInfo';
import {useChooseSymbols} from './useChooseSymbols';

interface IndicatorSignalProps {
  navigation: ScreenNavigation;
  /** An empty record for a new signal. */
  selected: SignalRecord;
  /** A log entry whose signal was deleted: the form creates it anew. */
  logInfo?: SignalLogEntry;
  /** Puts another form in place of this one, which begins with what the store holds then. */
  startAnew: () => void;
}

/**
 * The id is looked at first, so `stopKind` counts only for a saved signal. The test against
 * SIGNAL_STOPPED is the one by which `onEditOrCreate` resumes a signal instead of saving it; the
 * two must stay alike, or the button would name the wrong action.
 */
function launchKey({selected, logInfo}: IndicatorSignalProps): TextKey {
  if (!selected.id) return logInfo ? 'launch_again' : 'trade_bot_start';
  return selected.stopKind > SIGNAL_STOPPED ? 'trade_strategy_coninue' : 'trade_bot_save_params';
}

/** The signal form: the pair, the order settings, the entry and the exit condition. */
export function IndicatorSignal(props: IndicatorSignalProps) {
  const {navigation, selected, logInfo, startAnew} = props;
  // The initialiser counts only at mount. A reload that puts a newer record in the store changes
  // `selected`, but neither rebuilds the form nor drops its edits.
  const [form] = useState(
    () => new SignalForm(navigation, (logInfo ? loggedSignal(logInfo) : selected).factorConf, startAnew),
  );
  const symbol = useAppSelector(getIndicatorSymbol);
  const ticker = useAppSelector(getIndicatorSelectedSymbolInfo);
  const period = useWatched(form, () => form.period);
  const start = useWatched(form, () => form.start);
  const scroll = useRef<NativeScrollView>(null);
  const {navigationView, choose} = useChooseSymbols({
    navigation,
    setSymbol: setIndicatorSymbol,
    setSelectedSymbolInfo: setIndicatorSelectedSymbolInfo,
  });

  // `open` returns the function that closes the form, and React runs it as the cleanup. That
  // flushes the mirrors, so an edit made just before leaving still reaches the store.
  useEffect(() => form.open(), [form]);
  const followed = useWatched(form, () => form.followed);
  // The form replaces `followed` at each tap that it holds back, so this runs again even when the
  // same parts are named. The exit editor stands last on the page, which is why its parts are
  // brought into view by scrolling to the end.
  useEffect(() => {
    if (followed.some((part) => part.startsWith('exitParams'))) scroll.current?.scrollToEnd();
  }, [followed]);
  const isShown = useShown(navigation);
  // `takeNewest` returns early for a new signal and leaves an edited form as it is, so nothing has
  // to be checked before the call.
  useReturn(isShown, () => void form.takeNewest());
  useCover(navigation, form.setCovered);
  // Runs at mount and again for each other pair. An answer for an earlier pair may come late; the
  // form drops it, as it compares the request with its latest one.
  useEffect(() => void form.get_v2_nas_auth_signal_ind_default(symbol), [form, symbol]);
  useEffect(() => {
    // The stored prices may be days old, or missing.
    if (isShown) void get_v2_nas_auth_market_prices({exchange: ownExchange(), future: true});
  }, [isShown]);
  useEffect(loadMissingCatalogue, []);

  // The stored ticker can still belong to the pair chosen before. With `symbol` ETHUSDT and a
  // ticker whose `s` is BTCUSDT, the editors get undefined instead of another coin's price. They
  // get `market` spread after their start values, so the present pair and period win.
  const market = {symbols: [symbol], period, selectedSymbolInfo: ticker.s === symbol ? ticker : undefined};
  return (
    <ExKeyboardAvoidingView>
      <ScrollView ref={scroll} contentContainerStyle={[styles.content, followed.length > 0 && styles.followed]}>
        <SymbolInfo
          symbol={symbol}
          selectedSymbolInfo={ticker}
          setSelectedSymbolInfo={setIndicatorSelectedSymbolInfo}
          symbolKind={TRADE_TYPE.FUTURES}
          selectedSignal={selected}
          isDelisted={form.isDelisted}
          choose={choose}
        />
        <Rule />
        <OrderSettings form={form} />
        <Rule />
        <EntryIndicator
          ref={form.conditions.entry}
          windowType={form.windowType}
          aiParameters={form.__getAIParameters}
          symbolKind={TRADE_TYPE.FUTURES}
          info={{...start.entry, ...market}}
          callFunction={form.entryChanged}
        />
        <Rule />
        <ExitIndicator
          ref={form.conditions.exit}
          windowType={form.windowType}
          aiParameters={form.__getAIParameters}
          info={{...start.exit, ...market}}
          callBack={form.exitChanged}
          scrollViewRef={scroll}
        />
      </ScrollView>
      <SignalBar form={form} launchText={LANAGER_STR(launchKey(props))} />
      {navigationView}
    </ExKeyboardAvoidingView>
  );
}

/**
 * Watches the entry tree and the defaults here, so that a change of either needn't render the
 * editors. `entryChanged` puts the tree into the form, and from there it reaches the panel, which
 * picks the side's row out of it.
 */
function OrderSettings({form}: {form: SignalForm}) {
  const entryFactorIds = useWatched(form, () => form.entryTree);
  const defaults = useWatched(form, () => form.defaults);
  return (
    <OrdercoutnAndPeriod
      ref={form.panel}
      info={{...form.start.order, entryFactorIds}}
      defaultParams={defaults}
      isDelisted={form.isDelisted}
      callFunction={form.orderChanged}
    />
  );
}

/**
 * `followed` comes second in the style array, so its padding replaces the 24 while parts are being
 * pointed out.
 */
const styles = StyleSheet.create({content: {paddingBottom: 24}, followed: {paddingBottom: TOAST_ROOM}});
