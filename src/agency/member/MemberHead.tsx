/*
 * Draws the head of a member's page: picture, name, id and a button that opens the chat. The
 * corner of the button carries a dot if the member's chat has something unread, and the NewTag
 * otherwise. Whether it has is asked from the service for this one player, and the answer is kept
 * in the head's own state.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {unattended} from '../../core/helpers/unattended';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {otherNickName} from '../../inbox/chat/chatPartners';
import {req_v2_chats_new} from '../../inbox/chat/chatRequests';
import {Avatar} from '../../personal/Avatar';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {IconButton} from '../../ui/kit/IconButton';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {NewTag} from '../NewTag';
import {shortened, type MemberDetails} from './memberDetails';

/** Asked whenever the page comes into sight. A failure isn't told. */
function useUnreadChat(playerId: number, navigation: ScreenNavigation): boolean {
  // Until the first answer the chat counts as read, so the NewTag's place is filled before a dot
  // can appear.
  const [isUnread, setUnread] = useState(false);
  const isShown = useShown(navigation);
  useEffect(() => {
    // The effect also runs when the page goes out of sight, and then there is nothing to ask.
    // Coming back from the chat asks again, which can clear the dot.
    if (!isShown) return;
    unattended(
      req_v2_chats_new({playerIds: [playerId]}).then((reply) => {
        // The request names one player, so one id or more in the reply means unread and an empty
        // list sets it back to false. A missing reply or another code leaves the last known state.
        if (reply?.code === ErrorCode.OK) setUnread(reply.data.ids.length > 0);
      }),
    );
  }, [playerId, isShown]);
  return isUnread;
}

/** Who the member is, and the way to the chat. */
export function MemberHead({member, navigation}: {member: MemberDetails; navigation: ScreenNavigation}) {
  const colours = useColours();
  // The member has two names and two ids. The head shows defaultNickname and ownInvite, while the
  // chat is opened with id and a name made from nickname and ownInvite.
  const {id, photo, isUrlPhoto, nickname, defaultNickname, ownInvite} = member.userinfo;
  const isUnread = useUnreadChat(id, navigation);
  const openChat = () =>
    navigation.navigate('ChatPage', {
      other_id: id,
      chat_id: member.chatId,
      to_player_name: otherNickName({name: nickname, inviteCode: ownInvite}),
    });
  return (
    <View style={styles.head}>
      <Avatar source={Common.getAvatar(photo, isUrlPhoto)} fallback={getImgByName('icon')} size={60} />
      <View style={styles.names}>
        <Text style={[styles.name, {color: colours.lv1_title}]}>{shortened(defaultNickname, 28)}</Text>
        <Text style={{color: colours.lv2_title}}>{`ID: ${ownInvite}`}</Text>
      </View>
      <View>
        <IconButton
          icon="chat-processing"
          size={28}
          iconColor={colours.primary}
          aria-label={LANAGER_STR('my_chat')}
          onPress={openChat}
        />
        {isUnread ? (
          <Picture source={getImgByName('dot')} testID="unread" style={[styles.corner, styles.dot]} />
        ) : (
          <NewTag style={styles.corner} />
        )}
      </View>
    </View>
  );
}

/**
 * The corner lies over the chat button and takes no touches, so a tap on the dot still reaches the
 * button. The dot and the tag share it, as only one of them is drawn at a time.
 */
const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 12, paddingBottom: 8},
  names: {flex: 1, gap: 6},
  name: {fontSize: 17, fontWeight: 'bold'},
  corner: {position: 'absolute', top: 1, end: 0, pointerEvents: 'none'},
  dot: {width: 18, height: 18},
});
