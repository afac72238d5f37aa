/*
 * Shows the mail list and, in batch mode, a bar beneath it for marking all, quitting or acting on
 * the marked mails. One Mailbox lives as long as the page and is handed to the rows and the bar,
 * which call it directly and watch it for changes. Leaving the tab ends the mode but keeps the
 * marks, while quitting also clears them.
 */
import {useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {VOMessage} from '../../model/infoRecords';
import {ActionSheet} from '../../ui/ActionSheet';
import {IconImg} from '../../ui/images/IconImg';
import {MainButton} from '../../ui/kit/MainButton';
import {Touchable} from '../../ui/kit/Touchable';
import {usePagedList} from '../../ui/lists/PagedList';
import {useKeptPlace} from '../../ui/lists/useKeptPlace';
import {SelectionMark} from '../../ui/lists/Selection';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {useInFront} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import {InboxList} from '../InboxList';
import {Mailbox} from './Mailbox';
import {MAIL_HEIGHT, MessageItem} from './MessageItem';

/** The member's mails. */
export function MessagePage({isFocused}: {isFocused: boolean}) {
  const [box] = useState(() => new Mailbox());
  const isMutiplie = useWatched(box, () => box.isMutiplie);
  // useInFront stands first because && would skip it while isFocused is false, and React needs the
  // same hooks in each render.
  const paging = usePagedList(box.list, useInFront() && isFocused);
  const place = useKeptPlace(paging.data);
  useEffect(() => {
    if (!isFocused) box.setMutiplie(false);
  }, [box, isFocused]);
  useBackPress(box.quit, isMutiplie);
  // The box is created once, so the list gets the same function in each render.
  const renderItem = useCallback(({item}: {item: VOMessage}) => <MessageItem itemInfo={item} box={box} />, [box]);
  return (
    <>
      <InboxList {...paging} {...place} rowHeight={MAIL_HEIGHT} renderItem={renderItem} />
      {isMutiplie && <BatchBar box={box} />}
    </>
  );
}

function offerActions(box: Mailbox): void {
  // deleteSelected doesn't check for an empty selection itself: without this line it would ask for
  // confirmation and then send an empty list of ids.
  if (box.mutiplieState === SelectionMark.NONE) return Toast.show(LANAGER_STR('info_choose_email'));
  // The order is tied to the indexes below: 0 reads, 1 deletes, and 2 is the cancel button, for
  // which no branch runs.
  const options = [LANAGER_STR('info_all_read_email'), LANAGER_STR('common_all_del'), LANAGER_STR('common_cancel')];
  ActionSheet.showActionSheetWithOptions({options, cancelButtonIndex: 2}, (index) => {
    if (index === 0) void box.readSelected();
    if (index === 1) void box.deleteSelected();
  });
}

const SELECT_ALL = {
  [SelectionMark.NONE]: {icon: 'radioUncheck', checked: false},
  [SelectionMark.SOME]: {icon: 'toggleOn', checked: 'mixed'},
  [SelectionMark.ALL]: {icon: 'radioAllCheck', checked: true},
} as const;

function BatchBar({box}: {box: Mailbox}) {
  const colours = useColours();
  // Watching the box is enough: it passes on the selection's changes, and it also reports when the
  // rows themselves change.
  const {icon, checked} = SELECT_ALL[useWatched(box, () => box.mutiplieState)];
  const label = [styles.label, {color: colours.lv1_title}];
  return (
    <View style={[styles.bar, {backgroundColor: colours.block}]}>
      <Touchable role="checkbox" aria-checked={checked} onPress={box.selection.toggleAll} style={styles.control}>
        <IconImg name={icon} isSuffix={false} size={22} />
        <Text style={label}>{LANAGER_STR('common_all')}</Text>
      </Touchable>
      <Touchable onPress={box.quit} style={styles.control}>
        <IconImg name="delete" isSuffix={false} size={20} />
        <Text style={label}>{LANAGER_STR('common_quit')}</Text>
      </Touchable>
      <MainButton onPress={() => offerActions(box)} style={styles.settings}>
        {LANAGER_STR('trade_strategy_mutiplie_set')}
      </MainButton>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', gap: 20, paddingHorizontal: 15, paddingVertical: 8},
  control: {minHeight: 44, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6},
  label: {fontSize: 14, flexShrink: 1},
  settings: {marginStart: 'auto', paddingHorizontal: 8},
});
