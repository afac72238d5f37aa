/*
 * Lists the tickets page by page and opens the details of the one tapped. The paged list is made
 * once per visit to the screen and told through `useShown` whether the screen is in view.
 * `InboxList` gets the row height in advance, so the cards have a fixed height instead of growing
 * with their text.
 */
import {memo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {UtilTime} from '../../core/helpers/UtilTime';
import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import {IconImg} from '../../ui/images/IconImg';
import {Touchable} from '../../ui/kit/Touchable';
import {usePagedList} from '../../ui/lists/PagedList';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {InboxList} from '../InboxList';
import {TicketStatus, type VOFeedbackItem} from './feedbackRecords';
import {feedbackList} from './MyFeedBackController';
import {ticketKindName, ticketStatusName} from './ticketNames';

/**
 * Together with `GAP` this makes the promised row height: 184 + 16 = 200. A card takes exactly
 * that, since its top margin lies outside its height; change the style and the sum together.
 */
const CARD_HEIGHT = 184;
const GAP = 16;

/**
 * Kept outside the component so that the function stays the same between renders and gives the
 * list no cause to redraw its rows.
 */
const renderItem = ({item}: {item: VOFeedbackItem}) => <FeedbackItem itemInfo={item} />;

/** The person's tickets. */
export default function MyFeedBackRecordsPage({navigation}: ScreenProps<'FeedBackRecordsPage'>) {
  // `feedbackList` is passed, not called: React calls it on the first render only. A list made on
  // each render would lose the pages already loaded.
  const [list] = useState(feedbackList);
  return (
    <InboxList {...usePagedList(list, useShown(navigation))} rowHeight={CARD_HEIGHT + GAP} renderItem={renderItem} />
  );
}

/**
 * `memo` compares `itemInfo` by reference, so a changed ticket needs a new object to be redrawn.
 * In the description each run of spaces and line breaks becomes one space, so that blank lines
 * don't use up the two lines shown: a text of two words with an empty line between them fits on
 * one.
 */
const FeedbackItem = memo(function FeedbackItem({itemInfo}: {itemInfo: VOFeedbackItem}) {
  const colours = useColours();
  const {type, status, time, desc} = itemInfo;
  return (
    <Touchable
      onPress={() => rootNavigate('FeedBackDetailPage', {info: itemInfo})}
      style={[styles.card, {backgroundColor: colours.block}]}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.kind, {color: colours.lv1_title}]}>
          {ticketKindName(type)}
        </Text>
        <StatusTag status={status} />
      </View>
      <View style={styles.line}>
        <IconImg name="notice_icon_time_normal" isSuffix={false} size={15} />
        <Text style={[styles.time, {color: colours.lv3_title}]}>
          {`${LANAGER_STR('my_feedback_feedback_time')}: ${UtilTime.getTimeFullStrByTimeNum(time)}`}
        </Text>
      </View>
      <View style={[styles.box, {backgroundColor: colours.background}]}>
        <Text numberOfLines={2} style={[styles.desc, {color: colours.lv2_title}]}>
          {`${LANAGER_STR('my_feedback_problem_desc')} : ${desc.replace(/\s+/g, ' ')}`}
        </Text>
      </View>
    </Touchable>
  );
});

function StatusTag({status}: {status: number}) {
  const colours = useColours();
  // Only these two states have a colour of their own. For another status the lookup gives
  // `undefined`, and the tag falls back to the card's colour with a visible border and
  // dark-on-card title text.
  const fill = {[TicketStatus.pending]: colours.fail_color, [TicketStatus.answered]: colours.reply_bgcolor}[status];
  return (
    <View style={[styles.tag, {backgroundColor: fill ?? colours.block, borderColor: fill ?? colours.assist_line}]}>
      <Text style={[styles.tagText, {color: fill ? colours.secondary : colours.lv1_title}]}>
        {ticketStatusName(status)}
      </Text>
    </View>
  );
}

/**
 * `box` takes what the two lines above leave of the fixed height, so a short description doesn't
 * shrink the card.
 */
const styles = StyleSheet.create({
  card: {height: CARD_HEIGHT, marginTop: GAP, marginHorizontal: 15, borderRadius: 10, padding: 16, gap: 14},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8},
  kind: {flexShrink: 1, fontSize: 17, fontWeight: 'bold'},
  tag: {borderWidth: 1, borderRadius: 4, paddingHorizontal: 6, paddingVertical: 2},
  tagText: {fontSize: 11},
  time: {fontSize: 13},
  box: {flex: 1, borderRadius: 8, paddingHorizontal: 12, justifyContent: 'center'},
  desc: {fontSize: 14, lineHeight: 21},
});
