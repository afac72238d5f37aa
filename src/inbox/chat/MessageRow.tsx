import {memo} from 'react';
import {Image, Keyboard, StyleSheet, View} from 'react-native';

import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {ActionSheet} from '../../ui/ActionSheet';
import {copyText} from '../../ui/copyText';
import {Glyph} from '../../ui/kit/Glyph';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useLongPress} from '../../ui/useLongPress';
import {showPicture} from '../../ui/zoom/PictureViewer';
import {ChatAvatar} from './ChatAvatar';
import {isSelf} from './chatPartners';
import type {ChatMessageRecord} from './chatRecords';
import type {Conversation} from './Conversation';
import {avatarAddress} from './readChats';

/** A message as it is drawn. Lists and the saved copy hold the records, so that no address is made twice. */
const genMessage = ({user, image, status, created_at}: ChatMessageRecord) => ({
  avatar: avatarAddress(user.avatar),
  image: image ? NIM_COMMONMANAGER.parseImagePath(image, 'chat') : '',
  sent: isSelf(user._id ?? 0),
  received: status === 1,
  time: UtilTimeEx.getDateToStringShort(created_at * 1000, '', 'HH:mm'),
});

const dayOf = ({created_at}: ChatMessageRecord): string =>
  UtilTimeEx.getTimeFullStrByTimeNum(created_at * 1000, '', 'YYYY/MM/DD');

function offerActions({_id, text}: ChatMessageRecord, conversation: Conversation): void {
  const actions: [TextKey, () => void][] = [['trade_strategy_mutiplie_del', () => conversation.delete(_id)]];
  if (text) actions.unshift(['common_copy', () => void copyText(text)]);
  const options = [...actions.map(([label]) => LANAGER_STR(label)), LANAGER_STR('common_cancel')];
  Keyboard.dismiss();
  ActionSheet.showActionSheetWithOptions({options, cancelButtonIndex: actions.length}, (index: number) =>
    actions[index]?.[1](),
  );
}

interface MessageRowProps {
  message: ChatMessageRecord;
  /** The message before it was written on another day. */
  beginsDay: boolean;
  conversation: Conversation;
}

export const MessageRow = memo(function MessageRow({message, beginsDay, conversation}: MessageRowProps) {
  const colours = useColours();
  const {avatar, image, sent, received, time} = genMessage(message);
  const longPress = useLongPress(() => offerActions(message, conversation));
  const ink = sent ? colours.secondary : colours.lv1_title;
  const {text, delivery} = message;
  return (
    <View role="listitem">
      {beginsDay && <Text style={[styles.day, {color: colours.lv4_title}]}>{dayOf(message)}</Text>}
      <View style={[styles.row, sent && styles.ownRow]}>
        <ChatAvatar uri={avatar} size={36} />
        <View style={[styles.column, sent && styles.ownColumn]}>
          <Touchable
            {...longPress}
            activeOpacity={0.8}
            onPress={() => (image ? showPicture(image) : Keyboard.dismiss())}
            style={[styles.bubble, {backgroundColor: sent ? colours.primary : colours.block}]}>
            {image !== '' && (
              <Image source={{uri: image}} accessibilityLabel={LANAGER_STR('picture_name')} style={styles.picture} />
            )}
            {Boolean(text) && <Text style={[styles.text, {color: ink}]}>{text}</Text>}
            <View style={styles.foot}>
              <Text style={[styles.time, {color: ink}]}>{time}</Text>
              {sent && delivery !== 'unsent' && (
                <Progress state={delivery ?? (received ? 'received' : 'sent')} color={ink} />
              )}
            </View>
          </Touchable>
          {delivery === 'unsent' && (
            <Touchable onPress={() => conversation.resend(message._id)} style={styles.unsent}>
              <Text style={[styles.small, {color: colours.fail_color}]}>{LANAGER_STR('chat_unsent')}</Text>
              <Text style={[styles.small, styles.again, {color: colours.lv1_title}]}>
                {LANAGER_STR('common_again_send')}
              </Text>
            </Touchable>
          )}
        </View>
      </View>
    </View>
  );
});

/** A clock while the message is on its way, a tick when the service has it, two when the partner has. */
const Progress = ({state, color}: {state: 'sending' | 'sent' | 'received'; color: string}) => (
  <View role="img" aria-label={LANAGER_STR(`chat_${state}`)} style={styles.ticks}>
    <Glyph name={state === 'sending' ? 'clock' : 'check'} size={12} color={color} />
    {state === 'received' && (
      <View style={styles.secondTick}>
        <Glyph name="check" size={12} color={color} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  day: {marginVertical: 8, fontSize: 12, textAlign: 'center'},
  row: {flexDirection: 'row', alignItems: 'flex-start', gap: 8, paddingHorizontal: 12, paddingVertical: 5},
  ownRow: {flexDirection: 'row-reverse'},
  column: {maxWidth: '74%', alignItems: 'flex-start'},
  ownColumn: {alignItems: 'flex-end'},
  bubble: {maxWidth: '100%', borderRadius: 14, padding: 4, userSelect: 'none'},
  picture: {width: 150, height: 100, borderRadius: 11, pointerEvents: 'none'},
  text: {paddingHorizontal: 7, paddingTop: 3, fontSize: 15, lineHeight: 21},
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 3,
    paddingHorizontal: 7,
    opacity: 0.75,
  },
  time: {fontSize: 10, lineHeight: 16},
  ticks: {flexDirection: 'row'},
  secondTick: {marginStart: -7},
  unsent: {minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 8},
  small: {fontSize: 12},
  again: {fontWeight: 'bold', textDecorationLine: 'underline'},
});
