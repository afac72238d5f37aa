import {useEffect, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {useWatched} from '../../ui/Watched';
import {KitButton} from '../../ui/kit/KitButton';
import {ModalFrame} from '../../ui/overlay/ModalFrame';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Unread} from '../../ui/Unread';
import type {BatchRun} from './BatchRun';

export interface RunTexts<Bot> {
  working: string;
  /** How many of how many went well. */
  result: 'trade_launch_result' | 'trade_batch_result';
  /** Stands over a list that holds a refusal. */
  advice?: TextKey;
  nameOf(bot: Bot): string;
  /** Of the bots that nothing was asked for. */
  left(bots: readonly Bot[]): string;
  /** Goes on with the bots of which the person has now read what becomes of them. */
  agree?(bots: readonly Bot[]): void;
}

interface ModalProgressProps<Bot> {
  run: BatchRun<Bot>;
  texts: RunTexts<Bot>;
  onClose: () => void;
}

/** How far a run over several bots has come. When part of it failed, it stays and tells which bots and why. */
export function ModalProgress<Bot>({run, texts, onClose}: ModalProgressProps<Bot>) {
  const colours = useColours();
  const done = useWatched(run, () => run.done);
  const isOver = useWatched(run, () => run.isOver);
  const isStopping = useWatched(run, () => run.isStopping);
  const total = run.bots.length;
  const [unread] = useState(() => new Unread<boolean, 'end'>((before, now) => (before === now ? [] : ['end'])));
  useEffect(() => unread.note(false, isOver), [unread, isOver]);
  const agree = () => {
    unread.tapped();
    // A tap meant for the run's own button can arrive when the list has just come.
    if (unread.keys(true).length > 0) return;
    onClose();
    texts.agree?.(run.unread);
  };
  // The way back leads out only when nothing is under way any more.
  useBackPress(() => isOver && onClose());

  return (
    <ModalFrame label={texts.working}>
      <View style={[styles.box, {backgroundColor: colours.background}]}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {isOver ? titleOf(run, texts) : `${texts.working}...`}
        </Text>
        {isOver ? (
          <Failures run={run} texts={texts} />
        ) : (
          <>
            <View style={[styles.bar, {backgroundColor: colours.assist_line}]}>
              <View style={{width: `${(done * 100) / total}%`, height: 8, backgroundColor: colours.searchfor}} />
            </View>
            <Text style={[styles.count, {color: colours.lv2_title}]}>{`${done}/${total}`}</Text>
          </>
        )}
        {isOver && run.unread.length > 0 && (
          <KitButton mode="contained" onPress={agree} style={styles.button}>
            {LANAGER_STR('trade_bot_save_params')}
          </KitButton>
        )}
        <KitButton
          mode={isOver && run.unread.length === 0 ? 'contained' : 'text'}
          disabled={isStopping && !isOver}
          onPress={isOver ? onClose : run.stop}
          style={styles.button}>
          {LANAGER_STR(endText(run))}
        </KitButton>
      </View>
    </ModalFrame>
  );
}

const unreadText = () => LANAGER_STR('trade_batch_unread', LANAGER_STR('trade_bot_save_params'));

/** While all changes wait for the person, none has failed. */
const isWaiting = <Bot,>({unread, done}: BatchRun<Bot>): boolean => unread.length > 0 && unread.length === done;

const titleOf = <Bot,>(run: BatchRun<Bot>, {result}: RunTexts<Bot>): string =>
  isWaiting(run) ? unreadText() : LANAGER_STR(result, run.done - run.failures.length, run.bots.length);

function endText<Bot>({isOver, unread}: BatchRun<Bot>): TextKey {
  if (!isOver) return 'trade_batch_stop';
  return unread.length > 0 ? 'common_cancel' : 'common_iknow';
}

function Failures<Bot>({run, texts: {advice, nameOf, left}}: Omit<ModalProgressProps<Bot>, 'onClose'>) {
  const colours = useColours();
  // They may have started or changed, too.
  const lost = run.failures.filter(({kind}) => kind === 'lost').length;
  return (
    <>
      {lost > 0 && (
        <Text style={[styles.advice, {color: colours.lv1_title}]}>{`${LANAGER_STR('unanswered_title')}: ${lost}`}</Text>
      )}
      {advice && run.failures.some(({kind}) => kind === 'refused') ? (
        <Text style={[styles.advice, {color: colours.lv2_title}]}>{LANAGER_STR(advice)}</Text>
      ) : null}
      {run.unread.length > 0 && !isWaiting(run) && (
        <Text style={[styles.advice, {color: colours.lv1_title}]}>{unreadText()}</Text>
      )}
      <ScrollView style={styles.failures} contentContainerStyle={styles.list}>
        {run.failures.map(({bot, reason, kind}, place) => (
          <View key={place}>
            <Text style={[styles.bot, {color: colours.lv1_title}]}>{nameOf(bot)}</Text>
            <Text style={{color: kind === 'unread' ? colours.lv1_title : colours.warm_prompt}}>{reason}</Text>
          </View>
        ))}
        {run.left > 0 && <Text style={{color: colours.lv2_title}}>{left(run.bots.slice(run.done))}</Text>}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({
  box: {
    width: '80%',
    maxHeight: '70%',
    borderRadius: 16,
    paddingVertical: 20,
    paddingHorizontal: 16,
    alignItems: 'center',
  },
  title: {fontSize: 16, fontWeight: 'bold', textAlign: 'center', marginBottom: 16},
  bar: {width: '80%', height: 8, borderRadius: 4, overflow: 'hidden'},
  count: {marginTop: 10},
  advice: {textAlign: 'center', marginBottom: 16},
  failures: {flexGrow: 0, flexShrink: 1, alignSelf: 'stretch'},
  list: {gap: 12},
  bot: {fontWeight: 'bold', marginBottom: 2},
  button: {marginTop: 16, minWidth: 160, minHeight: 44},
});
