/*
 * Shows a dialog that first takes an investment amount and its split across shared bots, then
 * follows the run that launches or updates them. A `TradeBatch` holds the state and the rules; the
 * components here only read it through `useWatched` and pass taps back to it. While `batch.view`
 * is 'form' the form is shown, and once the batch moves on, the progress part takes its place.
 * Closing goes through one `close` callback and never stops a run, so the batch can outlive the
 * dialog and be picked up again when it reopens.
 */
import {useEffect, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {commissionOf} from '../../bots/following';
import {FieldLabel} from '../../bots/form/FieldLabel';
import {CommissionRow} from '../../bots/form/FollowTerms';
import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {watchNetwork} from '../../platform/network';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {KitButton} from '../../ui/kit/KitButton';
import {KitTextInput} from '../../ui/kit/KitTextInput';
import {MainButton} from '../../ui/kit/MainButton';
import {Touchable} from '../../ui/kit/Touchable';
import {launchPopup} from '../../ui/overlay/launchPopup';
import {ModalFrame} from '../../ui/overlay/ModalFrame';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {useInFront} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {commaTip} from '../../ui/typedComma';
import {useRenewal} from '../../ui/useRenewal';
import {useWatched} from '../../ui/Watched';
import type {Res_Data_V1_Follow} from '../market/records';
import {FundSplitMode} from './BatchAmounts';
import {BatchResultStatus, TradeBatch, type ResultRow} from './TradeBatch';

/**
 * `minMoney` is only a starting value: the batch takes the larger of it and its own least amount,
 * so 200 passed against 240 computed opens with 240. Each later price renewal replaces it with the
 * computed one.
 */
interface CreateTradeProps {
  /** The least investment for all bots, in whole dollars. */
  minMoney: number;
  infos: readonly Res_Data_V1_Follow[];
  /** The new bots follow the shared ones; else they are copies. */
  isFollow: boolean;
}

/** Lets the user launch shared bots all at once. Resolves when the dialog closes; a run may still go on then. */
export const showCreateTradeDialog = (props: CreateTradeProps): Promise<void> =>
  launchPopup((close) => <CreateTradeDialog {...props} close={() => close()} />);

interface PartProps {
  batch: TradeBatch;
  close: () => void;
}

export function CreateTradeDialog({minMoney, infos, isFollow, close}: CreateTradeProps & {close: () => void}) {
  const colours = useColours();
  // The initializer runs once, so later props don't change the batch. If a run under way shares a
  // bot with `infos`, that batch is returned instead: opening for B and C during a run of A and B
  // shows the progress of A and B, and C is not launched.
  const [batch] = useState(() => TradeBatch.for(infos, minMoney, isFollow));
  const isForm = useWatched(batch, () => batch.view === 'form');
  useEffect(() => {
    // A batch picked up from a run under way was marked closed when its earlier dialog went.
    // Without this reset it would still tell its result in a toast, although its rows are visible
    // again.
    batch.isClosed = false;
    const stopWatching = watchNetwork(({connected}) => batch.setConnected(connected));
    return () => {
      // From here on `connected` keeps its last value for a run that continues without the dialog.
      stopWatching();
      // Marks the batch as closed and, during a launch, says that it goes on. It cancels nothing.
      batch.leave();
    };
  }, [batch]);
  // The list below may have been open for hours, too.
  useEffect(() => batch.renew(), [batch]);
  // May fire in any view: `renew` does nothing once the form is left or while a confirmation is
  // being checked, so a run keeps the prices it began with.
  useRenewal(useInFront(), () => batch.renew());
  useBackPress(close);
  return (
    <ModalFrame label={LANAGER_STR('create_trade_money')} onPressOutside={close}>
      <View style={[styles.card, {backgroundColor: colours.background}]}>
        {isForm ? <InvestmentForm batch={batch} close={close} /> : <Progress batch={batch} close={close} />}
      </View>
    </ModalFrame>
  );
}

const Title = ({children}: {children: string}) => (
  <Text role="heading" style={[styles.title, {color: useColours().lv1_title}]}>
    {children}
  </Text>
);

/**
 * The order here is the order of the radio buttons, and a mode without an entry can't be chosen.
 */
const MODES: readonly [FundSplitMode, TextKey][] = [
  [FundSplitMode.SCALE, 'assets_scale'],
  [FundSplitMode.AVERAGE, 'assets_average'],
  [FundSplitMode.ATR, 'assets_atr'],
];

function InvestmentForm({batch, close}: PartProps) {
  const colours = useColours();
  // This is the typed text, not a number. A price renewal can change it under the user: with a
  // least amount of 300 that rises to 340, an untouched "300" becomes "340", while a typed "500"
  // stays.
  const amount = useWatched(batch, () => batch.amount);
  const isEnough = useWatched(batch, () => batch.isEnough);
  // Locks the field and the split modes. `begin` divides the amount only after waiting for prices,
  // so an edit in between would alter what is launched.
  const isChecking = useWatched(batch, () => batch.isChecking);
  const border = isEnough ? colours.assist_line : colours.warm_prompt;
  // `openTrades` returns true even when it starts nothing, for instance when a check is already
  // under way. Only false, meaning no network, closes the dialog. In the hint, the comma tip takes
  // precedence over the least amount.
  return (
    <>
      <Title>{LANAGER_STR('create_trade_money')}</Title>
      <View style={[styles.amount, {borderColor: border, backgroundColor: colours.block}]}>
        <Text style={[styles.dollar, {color: colours.lv1_title}]}>$</Text>
        <View style={styles.fill}>
          <KitTextInput
            autoFocus
            aria-label={LANAGER_STR('create_trade_money')}
            aria-invalid={!isEnough}
            keyboardType="decimal-pad"
            editable={!isChecking}
            value={amount}
            // Nobody types thousandths of a dollar.
            most={Infinity}
            onChangeText={(text) => batch.setAmount(text)}
            style={[styles.input, {color: colours.lv1_title}]}
          />
        </View>
      </View>
      <Text role="alert" style={[styles.hint, {color: colours.warm_prompt}]}>
        {commaTip(amount) || (isEnough ? '' : `${LANAGER_STR('min_tour_money')}$${batch.minMoney}`)}
      </Text>
      <FundSplit batch={batch} />
      {batch.isFollow && (
        <View style={styles.commission}>
          <CommissionRow rates={batch.infos.map(({strategy}) => commissionOf(strategy))} />
        </View>
      )}
      <MainButton
        disabled={!isEnough}
        loading={isChecking}
        onPress={() => !batch.openTrades() && close()}
        style={styles.wide}>
        {LANAGER_STR('confirmations')}
      </MainButton>
    </>
  );
}

function FundSplit({batch}: {batch: TradeBatch}) {
  const colours = useColours();
  // The mode lives in `batch.amounts`, so that object is watched. Changes still go through
  // `batch.setMode`, which also lifts a too small amount to the least one.
  const chosen = useWatched(batch.amounts, () => batch.amounts.mode);
  const isChecking = useWatched(batch, () => batch.isChecking);
  return (
    <View style={styles.split}>
      <View style={styles.caption}>
        <FieldLabel label="assets_smooth" help="assets_smooth_help" />
      </View>
      <View role="radiogroup" aria-label={LANAGER_STR('assets_smooth')} style={styles.modes}>
        {MODES.map(([mode, label]) => (
          <Touchable
            key={mode}
            role="radio"
            aria-checked={mode === chosen}
            disabled={isChecking}
            onPress={() => batch.setMode(mode)}
            style={styles.mode}>
            <Picture source={getImgByName(mode === chosen ? 'toggleOn' : 'toggleOff')} style={styles.toggle} />
            <Text style={[styles.modeLabel, {color: mode === chosen ? colours.searchfor : colours.lv1_title}]}>
              {LANAGER_STR(label)}
            </Text>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

/** The words of the two runs: under way, over, and how many failed. */
const WORDS = {
  launch: ['my_trade_createing', 'my_trade_created', 'my_trade_created_fail'],
  update: ['trade_copying', 'trade_copyed', 'trade_copyed_fail'],
} as const;

function Progress({batch, close}: PartProps) {
  const colours = useColours();
  // Narrows the view to the two keys of `WORDS`, so the lookup below can't miss.
  const view = useWatched(batch, () => (batch.view === 'update' ? 'update' : 'launch'));
  // Counts answered bots, not rows. If the network is lost after 3 of 5 answers, the list has a
  // fourth row but the bar stays at 60%.
  const progress = useWatched(batch, () => batch.progress);
  const successes = useWatched(batch, () => batch.successes);
  const failures = useWatched(batch, () => batch.failures);
  const results = useWatched(batch, () => batch.results);
  // Counted from the rows because the batch adds these bots to neither `successes` nor `failures`.
  const unanswered = results.filter(({status}) => status === BatchResultStatus.UNANSWERED).length;
  // Stays true for a moment after the last answer, while the list of started bots is fetched, so a
  // full bar can still stand under the "working" title.
  const isRunning = useWatched(batch, () => batch.isRunning);
  const canUpdate = useWatched(batch, () => batch.canUpdate);
  // What a tap on "Update" changes is read first.
  const isTwin = ({info}: ResultRow) => info !== undefined && batch.duplicates.includes(info);
  // Rows are reordered only after the run, so they don't jump while it adds to them. With B
  // refused as a duplicate, A, B, C becomes B, A, C; the order within both groups is kept.
  const rows =
    canUpdate && !isRunning ? [...results.filter(isTwin), ...results.filter((row) => !isTwin(row))] : results;
  const [working, done, failed] = WORDS[view];
  // The left-out bots are named for a launch only, since `unlaunched` cuts `infos` at `progress`,
  // while an update counts through `duplicates`. After 3 of 5, it names the last two.
  return (
    <>
      <Title>{LANAGER_STR(isRunning ? working : done)}</Title>
      <View style={[styles.bar, {backgroundColor: colours.assist_line}]}>
        <View
          style={[styles.filled, {width: `${(progress * 100) / batch.total}%`, backgroundColor: colours.searchfor}]}
        />
      </View>
      <Text style={[styles.figures, {color: colours.lv1_title}]}>{`${progress}/${batch.total}`}</Text>
      {successes > 0 && <Text style={{color: colours.lv1_title}}>{`${LANAGER_STR(done)}: ${successes}`}</Text>}
      {failures > 0 && <Text style={{color: colours.lv1_title}}>{`${LANAGER_STR(failed)}: ${failures}`}</Text>}
      {unanswered > 0 && (
        <Text style={{color: colours.lv1_title}}>{`${LANAGER_STR('unanswered_title')}: ${unanswered}`}</Text>
      )}
      <ScrollView style={styles.results} contentContainerStyle={styles.rows}>
        {rows.map((row, place) => (
          <Result key={place} batch={batch} row={row} />
        ))}
      </ScrollView>
      {!isRunning && view === 'launch' && progress < batch.total && (
        <Text style={[styles.left, {color: colours.lv2_title}]}>
          {LANAGER_STR('trade_launch_left', batch.unlaunched.join(', '))}
        </Text>
      )}
      <EndButtons batch={batch} close={close} />
    </>
  );
}

function Result({batch, row}: {batch: TradeBatch; row: ResultRow}) {
  const {text, name, symbol, status, info} = row;
  const colours = useColours();
  // The note says what an update would change, so it is dropped once the update runs. It arrives
  // after the row itself, hence the watch on `batch.updates`. A lost-network row has no `info` and
  // gets no note.
  const note = useWatched(batch.updates, () => (info && batch.view === 'launch' ? batch.updates.of(info)?.note : ''));
  // Each status needs an entry here, or its text has no colour.
  const color = {
    [BatchResultStatus.SUCCESS]: colours.lv1_title,
    [BatchResultStatus.FAIL]: colours.warm_prompt,
    [BatchResultStatus.UNANSWERED]: colours.warm_prompt,
    [BatchResultStatus.FAIL_NETWORK]: colours.cancel_fontcolor,
  }[status];
  // An empty name marks the lost-network row, which belongs to no bot and so gets no heading.
  return (
    <View>
      {name !== '' && <Text style={[styles.bot, {color: colours.lv1_title}]}>{`${name} ${symbol}:`}</Text>}
      <Text style={{color}}>{text}</Text>
      {note ? <Text style={{color: colours.lv1_title}}>{note}</Text> : null}
    </View>
  );
}

function EndButtons({batch, close}: PartProps) {
  const colours = useColours();
  const isRunning = useWatched(batch, () => batch.isRunning);
  const connected = useWatched(batch, () => batch.connected);
  const canUpdate = useWatched(batch, () => batch.canUpdate);
  const isPreparing = useWatched(batch.updates, () => batch.updates.isBusy);
  // All hooks must stay above the early return below, because React needs the same hooks on every
  // render.
  const hasUpdates = useWatched(batch.updates, () => batch.updates.hasAny);
  // Without a network the bot at hand can take long to fail.
  if (isRunning && connected) return <Text style={[styles.waiting, {color: colours.lv1_title}]}>...</Text>;
  // Reads `batch.connected` at the moment of the tap, so a network lost since the last render
  // still leads to 'Home'.
  const goOn = () => {
    close();
    rootNavigate(batch.connected ? 'Trades' : 'Home');
  };
  // The update button waits for the end of the run, while the other one also appears during an
  // offline run. It shows a spinner while updates are prepared and vanishes if there are none. As
  // in the form, only a false result, no network, closes the dialog.
  return (
    <View style={styles.buttons}>
      {canUpdate && !isRunning && (isPreparing || hasUpdates) && (
        <KitButton
          mode="outlined"
          loading={isPreparing}
          style={styles.fill}
          onPress={() => !batch.copyParamters() && close()}>
          {LANAGER_STR('trade_bot_save_params')}
        </KitButton>
      )}
      <MainButton style={styles.fill} onPress={goOn}>
        {LANAGER_STR('common_goto')}
      </MainButton>
    </View>
  );
}

/**
 * `results` may shrink but not grow, so within the card's `maxHeight` a long list scrolls while
 * the bar and buttons stay visible. The `minHeight` of `hint` reserves its line, so the form
 * doesn't jump when a message appears.
 */
const styles = StyleSheet.create({
  card: {width: '88%', maxWidth: 400, maxHeight: '85%', borderRadius: 16, padding: 20},
  title: {fontSize: 17, fontWeight: 'bold', textAlign: 'center', marginBottom: 16},
  amount: {flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: 8, paddingStart: 12},
  dollar: {fontSize: 18, fontWeight: 'bold'},
  fill: {flex: 1},
  input: {backgroundColor: 'transparent', fontSize: 18},
  hint: {minHeight: 18, marginTop: 4, fontSize: 12},
  split: {marginTop: 12, marginBottom: 20},
  caption: {flexDirection: 'row', minHeight: 32},
  modes: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between'},
  mode: {flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 40},
  toggle: {width: 18, height: 18},
  modeLabel: {fontSize: 13},
  commission: {alignSelf: 'stretch', marginBottom: 16},
  wide: {alignSelf: 'stretch'},
  bar: {height: 8, borderRadius: 4, overflow: 'hidden'},
  filled: {height: 8},
  figures: {textAlign: 'center', marginVertical: 8},
  results: {flexGrow: 0, flexShrink: 1, marginTop: 12},
  rows: {gap: 10},
  bot: {fontWeight: 'bold'},
  left: {marginTop: 12, fontSize: 12},
  waiting: {textAlign: 'center', marginTop: 16, minHeight: 44},
  buttons: {flexDirection: 'row', gap: 12, marginTop: 16},
});
