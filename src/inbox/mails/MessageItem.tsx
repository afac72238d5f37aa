/*
 * Draws one mail as a row of fixed height. A press opens the mail, or in batch mode toggles its
 * mark. A long press measures the row, shows the bubble at its lower end and passes the chosen
 * action to the mailbox. The row keeps no state of its own: mode and mark are watched on the
 * mailbox and its selection, and a mail that was read comes back as a new record.
 */
import {memo, useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilTime} from '../../core/helpers/UtilTime';
import type {VOMessage} from '../../model/infoRecords';
import {IconImg} from '../../ui/images/IconImg';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useLongPress} from '../../ui/useLongPress';
import {useWatched} from '../../ui/Watched';
import {previewOf} from '../notices/InfoController';
import {UnreadDot} from '../UnreadDot';
import {showToolBars} from './BotToolsBarTips';
import type {Mailbox} from './Mailbox';

/**
 * The list gets this same number as its row height, so the row's style and the list must keep
 * sharing it.
 */
export const MAIL_HEIGHT = 134;

export const MessageItem = memo(function MessageItem({itemInfo, box}: {itemInfo: VOMessage; box: Mailbox}) {
  const colours = useColours();
  const isMutiplie = useWatched(box, () => box.isMutiplie);
  const selected = useWatched(box.selection, ({keys}) => keys.has(itemInfo.id));
  // Needs collapsable={false} on its view: Android may otherwise flatten the view away and leave
  // nothing to measure.
  const row = useRef<View>(null);
  // Measured at the press, since scrolling moves the row: at y 200 the bubble gets 200 + 134 = 334
  // as the row's end.
  const longPress = useLongPress(() =>
    row.current?.measureInWindow(async (_x, y, _width, height) => {
      // A dismissed bubble answers '', which matches neither branch.
      const action = await showToolBars(y + height);
      if (action === 'del') void box.delete(itemInfo);
      if (action === 'mutiplie') box.setMutiplie(true);
    }),
  );
  const isUnread = itemInfo.readed === 0;
  return (
    <View ref={row} collapsable={false} style={styles.row}>
      <Touchable
        {...longPress}
        role={isMutiplie ? 'checkbox' : 'button'}
        aria-checked={isMutiplie ? selected : undefined}
        onPress={() => (isMutiplie ? box.selection.toggle(itemInfo.id) : box.open(itemInfo))}
        style={styles.touch}>
        {isMutiplie && <IconImg name={selected ? 'radioAllCheck' : 'radioUncheck'} isSuffix={false} size={22} />}
        <View style={styles.mail}>
          <View style={styles.head}>
            {isUnread && <UnreadDot />}
            <Text numberOfLines={1} style={[styles.title, {color: isUnread ? colours.lv1_title : colours.lv4_title}]}>
              {itemInfo.title}
            </Text>
          </View>
          <Text numberOfLines={3} style={[styles.preview, {color: colours.lv3_title}]}>
            {previewOf(itemInfo.content)}
          </Text>
          <Text style={[styles.time, {color: colours.lv4_title}]}>
            {UtilTime.getTimeFullStrByTimeNum(itemInfo.time)}
          </Text>
        </View>
      </Touchable>
      <Rule />
    </View>
  );
});

/**
 * Title, three preview lines, time, two gaps and the padding take 22 + 57 + 17 + 10 + 24 = 130 of
 * the 134.
 */
const styles = StyleSheet.create({
  row: {height: MAIL_HEIGHT, marginHorizontal: 15},
  touch: {flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, userSelect: 'none'},
  mail: {flex: 1, alignSelf: 'stretch', paddingVertical: 12, gap: 5},
  head: {flexDirection: 'row', alignItems: 'center', gap: 4},
  title: {flex: 1, fontSize: 16, lineHeight: 22, fontWeight: 'bold'},
  preview: {fontSize: 14, lineHeight: 19},
  time: {marginTop: 'auto', fontSize: 12, lineHeight: 17},
});
