/*
 * Shows the form for one new ticket and passes what is entered to a `NewTicket`, which holds the
 * values, checks them and sends them. Exchange and strategy are picked from action sheets, while
 * pair and description are typed; the first three fields appear just for a trading ticket. Changes
 * flow one way: a field calls the ticket, and the watched values bring the result back into the
 * page. When a check fails, the ticket calls `onFault` and the page focuses the field concerned.
 */
import {useEffect, useRef, useState} from 'react';
import {Keyboard, ScrollView, StyleSheet, View} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {exchangeName, strategyName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {ActionSheet} from '../../ui/ActionSheet';
import {IconImg} from '../../ui/images/IconImg';
import {AboveKeyboard} from '../../ui/kit/AboveKeyboard';
import {MainButton} from '../../ui/kit/MainButton';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import type {TextInputHandle} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {DescInput, FieldInput, FieldLabel, PictureSlots, SLOT_GAP, useFieldStyle} from './DraftFields';
import {FeedBackType} from './feedbackRecords';
import {MyFeedBackController, type PickerList} from './MyFeedBackController';
import {NewTicket} from './NewTicket';
import {ticketKindName} from './ticketNames';

const MARGIN = 15;
const PADDING = 12;
/**
 * Takes off the page margin and card padding on both sides and the two gaps between three slots.
 * At a width of 390 that is 390 - 70 = 320, a third of which rounds down to 106. Rounding up to
 * 107 would need 337 of the 336 available and push the third slot onto the next line.
 */
const SLOT_WIDTH = Math.floor((viewportWidth - 2 * (MARGIN + PADDING + SLOT_GAP)) / 3);

/**
 * One instance is enough, because its getters work out the lists at each access and so follow the
 * current catalogue.
 */
const choices = new MyFeedBackController();

/** The catalogue is empty at a start and after a change of account. */
async function loadCatalogue(): Promise<void> {
  // A filled list is used as it is, so calling this before each opening of the sheet costs no
  // further request.
  if (NIM_APPMODEL.HomeState.strategyList.length === 0) await WebInterfaceManager.getStrategies();
}

/** The form in which a ticket is filed. */
export default function FeedBackTradingPage({navigation}: ScreenProps<'FeedBackTrading'>) {
  const colours = useColours();
  // The initialiser runs once per mounted page, so typing and re-rendering keep the same ticket.
  // Without a `type` parameter the form is about trading.
  const [ticket] = useState(() => new NewTicket(navigation.getParam('type', FeedBackType.trading), navigation.goBack));
  // The empty default keeps the pair input controlled before anything is typed.
  const {platform, tradeType, symbolValue = ''} = useWatched(ticket, () => ticket.subject);
  const isBusy = useWatched(ticket, () => ticket.btnLoading);
  const symbol = useRef<TextInputHandle>(null);
  const desc = useRef<TextInputHandle>(null);
  useEffect(() => {
    // Loads early so that the strategy sheet can usually open without a wait.
    if (ticket.isAboutTrading) void loadCatalogue();
    // The names are those the ticket gives to a refusal. The refs are read at the time of the
    // fault, when the inputs are mounted.
    ticket.onFault = (field) => ({symbol, desc})[field].current?.focus();
    // What `open` returns becomes the effect's cleanup, so the ticket learns when the page goes
    // away.
    return ticket.open();
  }, [ticket]);

  // The catalogue must be there before the getter is read, or the sheet could offer too little.
  // The person may have moved on during the wait, and the focus check keeps the sheet from opening
  // over another screen.
  const chooseStrategy = async () => {
    await loadCatalogue();
    if (navigation.isFocused())
      offer(choices.tradeTypeActionSheets, tradeType, (id) => ticket.setSubject({tradeType: id}));
  };
  const card = [styles.card, {backgroundColor: colours.block}];
  // With `handled`, a tap on a button or field works at once while the keyboard is up, instead of
  // just closing it.
  return (
    <AboveKeyboard>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.page}>
        <View style={[card, styles.kind]}>
          <FieldLabel text="my_feedback_type" />
          <Text style={[styles.text, {color: colours.lv2_title}]}>{ticketKindName(ticket.type)}</Text>
        </View>
        <View style={card}>
          {ticket.isAboutTrading && (
            <>
              <Select
                label="my_feedback_exchange"
                placeholder="my_feedback_exchange_placeholder"
                value={platform && exchangeName(platform)}
                onPress={() => offer(choices.platformActionSheets, platform, (id) => ticket.setSubject({platform: id}))}
              />
              <Select
                label="my_feedback_trading_type"
                placeholder="my_feedback_trading_type_placeholder"
                value={tradeType ? strategyName(tradeType) : ''}
                onPress={chooseStrategy}
              />
              <FieldLabel text="my_feedback_trading_pair" />
              <FieldInput
                ref={symbol}
                aria-label={LANAGER_STR('my_feedback_trading_pair')}
                placeholder={LANAGER_STR('my_feedback_trading_pair_placeholder')}
                returnKeyType="next"
                submitBehavior="submit"
                value={symbolValue}
                onChangeText={(text) => ticket.setSubject({symbolValue: text})}
                onSubmitEditing={() => desc.current?.focus()}
              />
            </>
          )}
          <FieldLabel text="my_feedback_problem_desc" />
          <DescInput
            ref={desc}
            draft={ticket}
            label="my_feedback_problem_desc"
            placeholder={LANAGER_STR('my_feedback_problem_desc_placeholder')}
            style={styles.desc}
          />
        </View>
        <View style={card}>
          <FieldLabel text="my_feedback_screenshots" />
          <PictureSlots draft={ticket} width={SLOT_WIDTH} height={100} />
          <MainButton loading={isBusy} onPress={ticket.send} style={styles.send}>
            {LANAGER_STR('my_about_post_feed')}
          </MainButton>
        </View>
      </ScrollView>
    </AboveKeyboard>
  );
}

/**
 * `name` holds one text more than `value`, the cancelling one, so `value.length` is its index.
 * With three values the sheet has four options, 3 cancels, and `3 in value` is false, so `take`
 * isn't called. Testing the index rather than the value lets a falsy value be chosen too.
 */
function offer<Value>({name, value}: PickerList<Value>, chosen: Value | undefined, take: (value: Value) => void): void {
  Keyboard.dismiss();
  // A choice no longer on offer gives -1, which matches no option.
  const selectButtonIndex = chosen === undefined ? undefined : value.indexOf(chosen);
  ActionSheet.showActionSheetWithOptions(
    {options: name, cancelButtonIndex: value.length, selectButtonIndex},
    (index: number) => index in value && take(value[index]),
  );
}

interface SelectProps {
  label: TextKey;
  placeholder: TextKey;
  value?: string;
  onPress: () => void;
}

/**
 * An empty or absent value brings up the placeholder in the paler colour, the same one
 * `FieldInput` uses, so picked and typed fields look alike.
 */
function Select({label, placeholder, value, onPress}: SelectProps) {
  const colours = useColours();
  return (
    <>
      <FieldLabel text={label} />
      <Touchable onPress={onPress} style={[useFieldStyle(), styles.select]}>
        <Text style={[styles.text, {color: value ? colours.lv1_title : colours.lv4_title}]}>
          {value || LANAGER_STR(placeholder)}
        </Text>
        <IconImg name="icon_message_down" isSuffix={false} size={16} />
      </Touchable>
    </>
  );
}

const styles = StyleSheet.create({
  page: {padding: MARGIN, paddingTop: 8, gap: 12},
  card: {borderRadius: 10, padding: PADDING, gap: 10},
  kind: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  text: {flexShrink: 1, fontSize: 14},
  select: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  desc: {height: 120},
  send: {marginTop: 8},
});
