/*
 * Turns the navigation parameters into one `Conversation`, opens it for as long as the page is
 * mounted, and gives it to both the message list and the input bar. The bar holds nothing but the
 * text being typed: what is sent goes to the conversation, which shows it in the list and keeps it
 * there if sending fails.
 */
import {useEffect, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import {fitted} from '../../model/fitting';
import {growsWithText} from '../../ui/browserInput';
import {SvgImg} from '../../ui/images/SvgImg';
import {AboveKeyboard} from '../../ui/kit/AboveKeyboard';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {TextInput} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {useReturn} from '../../ui/useReturn';
import {Conversation} from './Conversation';
import {MessageList} from './MessageList';
import {offerPicture} from './sendPicture';

/** The conversation with one partner. */
export default function ChatPage({navigation}: ScreenProps<'ChatPage'>) {
  // With a chat id of 0 there is no chat yet: nothing is loaded or polled until the first message
  // has made one.
  const chatId = fitted(0, navigation.getParam('chat_id'));
  const otherId = fitted(0, navigation.getParam('other_id'));
  const title = navigation.getParam('to_player_name') || undefined;
  // `Conversation.of` may build a new object, so it is kept between renders; otherwise each render
  // would close one and open another.
  const conversation = useMemo(() => Conversation.of({chatId, otherId}), [chatId, otherId]);
  // The function that `open` gives is the cleanup. It ends loading and polling, but messages
  // already queued still go out.
  useEffect(() => conversation.open(), [conversation]);
  useReturn(useShown(navigation), conversation.returned);
  useEffect(() => navigation.setOptions({title}), [navigation, title]);
  // The key makes a change of partner start a fresh input bar, so a half-typed text can't go to
  // somebody else.
  return (
    <AboveKeyboard key={otherId}>
      <MessageList conversation={conversation} />
      <Rule />
      <InputBar conversation={conversation} />
    </AboveKeyboard>
  );
}

function InputBar({conversation}: {conversation: Conversation}) {
  const colours = useColours();
  const [typed, setTyped] = useState('');
  // The field keeps the raw text and the trimmed one is sent: "  Hi " goes out as "Hi", and blanks
  // alone leave the button disabled.
  const text = typed.trim();
  const send = () => {
    setTyped('');
    conversation.send({text});
  };
  return (
    <View style={styles.bar}>
      <Touchable
        aria-label={LANAGER_STR('my_feedback_screenshots')}
        onPress={() => offerPicture(conversation)}
        style={styles.button}>
        <SvgImg source="chat_chat_plus" style={styles.icon} />
      </Touchable>
      <TextInput
        multiline
        value={typed}
        onChangeText={setTyped}
        aria-label={LANAGER_STR('home_notice')}
        placeholder={`${LANAGER_STR('home_notice')}...`}
        placeholderTextColor={colours.lv4_title}
        style={[styles.input, growsWithText, {color: colours.lv1_title, backgroundColor: colours.block}]}
      />
      <Touchable
        aria-label={LANAGER_STR('chat_send')}
        disabled={!text}
        onPress={send}
        style={[styles.button, !text && styles.muted]}>
        <SvgImg source="chat_chat_send" svgStyle={text ? {stroke: colours.primary} : undefined} style={styles.icon} />
      </Touchable>
    </View>
  );
}

/**
 * One line of 20 with padding of 10 above and below gives the 40, and margins of 2 bring it to the
 * buttons' 44. At 120 the field holds five lines, with the buttons staying at its foot.
 */
const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'flex-end', gap: 4, padding: 6},
  button: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
  icon: {width: 32, height: 32},
  muted: {opacity: 0.4},
  input: {
    flex: 1,
    minHeight: 40,
    maxHeight: 120,
    marginVertical: 2,
    borderRadius: 20,
    paddingHorizontal: 14,
    paddingVertical: 10,
    fontSize: 16,
    lineHeight: 20,
  },
});
