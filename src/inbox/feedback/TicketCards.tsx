/** What a ticket says, and how far it has come. */
import {Fragment, useState} from 'react';
import {Image, StyleSheet, View} from 'react-native';

import {UtilTime} from '../../core/helpers/UtilTime';
import {LANAGER_STR} from '../../i18n/lookup';
import {AlertEx} from '../../ui/AlertEx';
import {IconImg} from '../../ui/images/IconImg';
import {SvgImg} from '../../ui/images/SvgImg';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {TicketStatus, type VOFeedbackChat, type VOFeedbackDetail} from './feedbackRecords';
import {MyFeedBackController} from './MyFeedBackController';
import {ticketKindName} from './ticketNames';

/** In the order of the statuses. */
const STEPS = [
  {label: 'my_feedback_give', icon: 'give_feedback'},
  {label: 'my_feedback_reply_customer', icon: 'customer_reply'},
  {label: 'my_feedback_end_btn', icon: 'solved'},
] as const;

/**
 * Draws the strip of steps, then the kind, the description cut to two lines and the screenshots.
 * The row of screenshots is left out when the ticket has none.
 */
export function TicketCard({ticket}: {ticket: VOFeedbackDetail}) {
  const colours = useColours();
  const label = [styles.text, {color: colours.lv3_title}];
  return (
    <View style={[styles.card, {backgroundColor: colours.block}]}>
      <View style={styles.strip}>
        {STEPS.map((step, status) => {
          // The index in STEPS is compared with the status number, so status 1 lights up the
          // second step. A number outside 0 to 2 lights up none.
          const isCurrent = status === ticket.status;
          return (
            <Fragment key={step.icon}>
              {status > 0 && (
                <Text aria-hidden style={[styles.dots, {color: colours.lv4_title}]}>
                  ┉┉
                </Text>
              )}
              <View style={styles.step}>
                <SvgImg
                  source={isCurrent ? `${step.icon}2` : step.icon}
                  svgStyle={{stroke: isCurrent ? colours.searchfor : colours.lv4_title}}
                  style={styles.stepIcon}
                />
                <Text style={[styles.stepLabel, {color: isCurrent ? colours.lv1_title : colours.lv4_title}]}>
                  {LANAGER_STR(step.label)}
                </Text>
              </View>
            </Fragment>
          );
        })}
      </View>
      <Rule />
      <Text style={[styles.kind, {color: colours.lv1_title}]}>{ticketKindName(ticket.type)}</Text>
      <View style={styles.line}>
        <Text style={label}>{LANAGER_STR('my_feedback_problem_desc')}</Text>
        <Text selectable numberOfLines={2} style={[styles.text, styles.rest, {color: colours.lv1_title}]}>
          {ticket.desc}
        </Text>
      </View>
      {ticket.screenshots.length > 0 && (
        <View style={styles.line}>
          <Text style={label}>{LANAGER_STR('my_feedback_screenshots')}</Text>
          <View style={styles.rest}>
            <Thumbnails names={ticket.screenshots} />
          </View>
        </View>
      )}
    </View>
  );
}

/**
 * Shows the three stages one below the other: when the ticket was filed, what was answered last
 * and when it ended. The heading of the current stage is coloured and the other two are dimmed.
 */
export function ProgressCard({ticket}: {ticket: VOFeedbackDetail}) {
  const colours = useColours();
  // The conversation starts folded. The choice lives as long as the card stays mounted, so new
  // ticket data alone doesn't fold it again.
  const [replyDetail, showReplyDetail] = useState(false);
  // An empty conversation gives undefined here, and the middle stage then shows its heading
  // without text, time or toggle.
  const latest = ticket.chats.at(-1);
  // The enum value doubles as the index into STEPS: answered is 1 and takes the label of the
  // second step. Reordering either one alone would put wrong labels on the stages.
  const heading = (status: TicketStatus) => (
    <Text
      role="heading"
      style={[styles.heading, {color: status === ticket.status ? colours.searchfor : colours.lv4_title}]}>
      {LANAGER_STR(STEPS[status].label)}
    </Text>
  );
  // The comparison matters: it yields false for 0, which React draws as nothing, while a bare 0
  // inside a View is an error in React Native. A ticket with end 0 therefore shows no closing
  // time.
  const time = (moment: number) =>
    moment > 0 && (
      <Text style={[styles.time, {color: colours.lv4_title}]}>{UtilTime.getTimeFullStrByTimeNum(moment)}</Text>
    );
  // The latest message is cut to eight lines. The toggle opens the whole conversation in the order
  // of chats, where that message appears once more as the last entry, this time uncut.
  return (
    <View style={[styles.card, {backgroundColor: colours.block}]}>
      <View style={styles.stage}>
        {heading(TicketStatus.pending)}
        {time(ticket.time)}
      </View>
      <View style={styles.stage}>
        {heading(TicketStatus.answered)}
        {latest && (
          <>
            <Text selectable numberOfLines={8} style={[styles.text, {color: colours.lv1_title}]}>
              {latest.content}
            </Text>
            {time(latest.time)}
            <Touchable aria-expanded={replyDetail} onPress={() => showReplyDetail(!replyDetail)} style={styles.toggle}>
              <Text style={[styles.text, {color: colours.primary}]}>{LANAGER_STR('my_feedback_reply_record')}</Text>
            </Touchable>
          </>
        )}
        {replyDetail && (
          <View role="list" style={[styles.entries, {backgroundColor: colours.background}]}>
            {ticket.chats.map((entry, index) => (
              <Fragment key={index}>
                {index > 0 && <Rule />}
                <Entry entry={entry} />
              </Fragment>
            ))}
          </View>
        )}
      </View>
      <View style={styles.stage}>
        {heading(TicketStatus.resolved)}
        {time(ticket.end)}
      </View>
    </View>
  );
}

/**
 * One message of the opened conversation, with its pictures and a framed time. Unlike the stages
 * above, it prints the time without testing for 0.
 */
function Entry({entry: {content, images, time}}: {entry: VOFeedbackChat}) {
  const colours = useColours();
  // Splitting an empty text gives a list with one empty name, which would draw a blank thumbnail;
  // the filter removes it. In the same way "a.jpg;b.jpg;" ends as two names, not three.
  const names = images.split(';').filter(Boolean);
  return (
    <View role="listitem" style={[styles.line, styles.entry]}>
      <IconImg name="default_avatar" isSuffix={false} size={30} />
      <View style={[styles.rest, styles.stage]}>
        <Text selectable style={[styles.text, {color: colours.lv1_title}]}>
          {content.trim()}
        </Text>
        {names.length > 0 && <Thumbnails names={names} />}
        <Text style={[styles.time, styles.framed, {color: colours.searchfor, borderColor: colours.searchfor}]}>
          {UtilTime.getTimeFullStrByTimeNum(time)}
        </Text>
      </View>
    </View>
  );
}

/**
 * Turns stored names into image sources and draws them as small buttons that wrap onto further
 * rows. Both the ticket's screenshots and the pictures of a message pass through here.
 */
function Thumbnails({names}: {names: string[]}) {
  const colours = useColours();
  // The same list feeds the thumbnails and the viewer. A tap hands over the whole list with the
  // tapped index, so the index has to refer to this very order.
  const pictures = MyFeedBackController.screenshotsImages(names);
  return (
    <View style={styles.thumbnails}>
      {pictures.map((picture, index) => (
        <Touchable
          key={index}
          aria-label={LANAGER_STR('picture_name')}
          onPress={() => void AlertEx.ShowFeedBackPicPnl(pictures, index)}>
          <Image source={picture} style={[styles.thumbnail, {backgroundColor: colours.add_pic_bgcolor}]} />
        </Touchable>
      ))}
    </View>
  );
}

/**
 * Some values belong together. The dots have a line height of 25 to match the icon height of 25,
 * which keeps them level with the icons although labels stand below. The flex of 1 in rest lets a
 * text take the width beside its label or avatar and wrap there.
 */
const styles = StyleSheet.create({
  card: {borderRadius: 10, padding: 14, gap: 14},
  strip: {flexDirection: 'row'},
  step: {flex: 1, alignItems: 'center', gap: 6},
  stepIcon: {width: 25, height: 25},
  stepLabel: {fontSize: 12, textAlign: 'center'},
  dots: {fontSize: 14, lineHeight: 25},
  kind: {fontSize: 18, fontWeight: 'bold'},
  line: {flexDirection: 'row', alignItems: 'flex-start', gap: 12},
  rest: {flex: 1},
  text: {fontSize: 14, lineHeight: 20},
  stage: {gap: 6},
  heading: {fontSize: 15, fontWeight: 'bold'},
  time: {fontSize: 12},
  toggle: {alignSelf: 'flex-start', paddingVertical: 4},
  entries: {borderRadius: 8, paddingHorizontal: 12},
  entry: {paddingVertical: 12},
  framed: {alignSelf: 'flex-start', borderWidth: 1, borderRadius: 4, paddingHorizontal: 6, paddingVertical: 2},
  thumbnails: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
  thumbnail: {width: 50, height: 40, borderRadius: 4},
});
