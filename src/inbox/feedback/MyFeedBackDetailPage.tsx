/*
 * Shows one ticket and, while it isn't resolved, the area for replying to it. An `OpenTicket` made
 * from the id does the loading, replying and resolving, and the page watches its fields. Until the
 * details arrive a placeholder stands in, which also offers another try after a failure. The reply
 * area uses the same draft fields as the form for new tickets, since `OpenTicket` serves as their
 * draft.
 */
import {useEffect, useMemo, useRef} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {AboveKeyboard} from '../../ui/kit/AboveKeyboard';
import {KitButton} from '../../ui/kit/KitButton';
import {MainButton} from '../../ui/kit/MainButton';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenProps} from '../../ui/navigationTypes';
import type {TextInputHandle} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {DescInput, FieldLabel, PictureSlots} from './DraftFields';
import {TicketStatus} from './feedbackRecords';
import {OpenTicket} from './OpenTicket';
import {ProgressCard, TicketCard} from './TicketCards';

/** One ticket with its conversation. A notification may turn the page to another ticket. */
export default function MyFeedBackDetailPage({navigation}: ScreenProps<'FeedBackDetailPage'>) {
  // Only the id is used, even where the records page passes the whole item; the content comes from
  // the ticket's own loading.
  const {id} = navigation.getParam('info', {id: 0});
  // Another id makes another ticket object, so text and pictures drafted for the previous one
  // don't carry over.
  const ticket = useMemo(() => new OpenTicket(id, navigation.goBack), [id, navigation]);
  // The function returned by `open` runs as cleanup, both on leaving and before a replacement
  // ticket is opened.
  useEffect(() => ticket.open(), [ticket]);
  const infoDetail = useWatched(ticket, () => ticket.infoDetail);
  const hasFailed = useWatched(ticket, () => ticket.hasFailed);

  // Has to stay below the hooks, which must run in the same order on each render.
  if (!infoDetail) return <NotYetLoaded hasFailed={hasFailed} reload={ticket.loadingData} />;
  return (
    <AboveKeyboard>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
        <TicketCard ticket={infoDetail} />
        <ProgressCard ticket={infoDetail} />
        {infoDetail.status < TicketStatus.resolved && <ReplyArea ticket={ticket} />}
      </ScrollView>
    </AboveKeyboard>
  );
}

/**
 * Mounted just for a status that ranks below `resolved`, so the numeric order of `TicketStatus`
 * matters here. It is also mounted only once the details are there.
 */
function ReplyArea({ticket}: {ticket: OpenTicket}) {
  const colours = useColours();
  const isBusy = useWatched(ticket, () => ticket.btnLoading);
  const input = useRef<TextInputHandle>(null);
  // A reply has one field that can be at fault, so the field's name is ignored. The ref is read
  // when the fault occurs, not when the effect runs.
  useEffect(() => {
    ticket.onFault = () => input.current?.focus();
  }, [ticket]);
  return (
    <>
      <View style={[styles.card, {backgroundColor: colours.block}]}>
        <FieldLabel text="my_feedback_reply_description" />
        <DescInput ref={input} draft={ticket} label="my_feedback_reply_description" style={styles.input} />
        <FieldLabel text="my_feedback_screenshots" />
        <View style={styles.pictureRow}>
          <PictureSlots draft={ticket} width={50} height={50} />
          <MainButton loading={isBusy} onPress={ticket.reply} style={styles.reply}>
            {LANAGER_STR('my_feedback_reply')}
          </MainButton>
        </View>
      </View>
      <KitButton mode="outlined" onPress={ticket.resolve} style={[styles.resolve, {borderColor: colours.primary}]}>
        {LANAGER_STR('my_feedback_end_btn')}
      </KitButton>
    </>
  );
}

const styles = StyleSheet.create({
  page: {padding: 15, paddingTop: 8, paddingBottom: 24, gap: 12},
  card: {borderRadius: 10, padding: 14, gap: 10},
  input: {height: 60},
  pictureRow: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  reply: {minWidth: 110},
  resolve: {minHeight: 44},
});
