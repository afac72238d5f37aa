/*
 * Collects the network, the address and the amount of a withdrawal and hands them to a
 * `Withdrawal`, which holds the two typed values and the state of the sending. The page keeps no
 * copies: it watches the form, and typing, pasting, scanning and clearing all go back through the
 * form's setters. The wallet and the network's terms come from hooks of their own. "Next" passes
 * the channel twice, as it is now and as the person has had time to read it.
 */
import {useEffect, useState} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {NO_FIGURE, plainDecimal} from '../../core/helpers/decimals';
import {LANAGER_STR} from '../../i18n/lookup';
import {growsWithText, holdsInput, inertWhen} from '../../ui/browserInput';
import type {PayChannel} from '../../model/payChannel';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {AboveKeyboard} from '../../ui/kit/AboveKeyboard';
import {AskAgain} from '../../ui/kit/AskAgain';
import {MainButton} from '../../ui/kit/MainButton';
import {PasteButton} from '../../ui/kit/PasteButton';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useFocused, useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {TextInput, type TextInputProps} from '../../ui/TextInput';
import {useColours} from '../../ui/theme/useColours';
import {useKeyboardShown} from '../../ui/useKeyboardShown';
import {commaTip} from '../../ui/typedComma';
import {useWatched} from '../../ui/Watched';
import {isMissing, useWallet} from '../readings';
import {useHeaderIcon} from '../useHeaderIcon';
import {ChainNetworkSelect} from './ChainNetworkSelect';
import {Field, FieldBox, TokenRow} from './fields';
import {leastWithdrawal, useChosenChannel} from './payChannels';
import {Withdrawal} from './Withdrawal';

/** Sends USDT from the wallet to an outside address. */
export default function WithdrawPage({navigation}: ScreenProps<'Withdraw'>) {
  const colours = useColours();
  const isFocused = useFocused(navigation);
  const isKeyboardShown = useKeyboardShown();
  const isShown = useShown(navigation);
  const wallet = useWallet(isShown);
  const choice = useChosenChannel(isShown);
  // The initializer makes one form for the life of the page. A new one on a later render would
  // lose the input and a withdrawal under way.
  const [form] = useState(() => new Withdrawal(navigation));
  // `open` returns the function that closes the form, and the effect runs it when the page is
  // unmounted.
  useEffect(() => form.open(), [form]);
  const address = useWatched(form, () => form.walletAddrValue);
  const amount = useWatched(form, () => form.countValue);
  // While this is true, the fields are dimmed and take no input, and the button, which lies
  // outside the scroll view, shows that it is loading.
  const isSending = useWatched(form, () => form.isSending);
  const problem = commaTip(amount);
  // The history opens on the withdrawals.
  useHeaderIcon(navigation, 'rechange_record', 'trade_history_withedraw', () =>
    navigation.navigate('MyWaterBills', {isWithdraw: true}),
  );

  // `undefined` until the wallet has been read. Until then a tap on the button for the whole
  // balance reads the wallet again, as there is no sum to take.
  const balance = wallet.value?.walletBalance;
  const channel = choice.selectLikn;
  // Differs from `channel` for a short time after the terms of the same network have changed.
  // `form.next` gets both, so a fee that changed just before the tap can be told and not silently
  // accepted.
  const readChannel = useRead(channel);
  // Used twice: as the placeholder of the amount, and in the note, where its full stop is cut off
  // because the network's name follows.
  const minimum = channel ? LANAGER_STR('my_withdraw_min_count', leastWithdrawal(channel)) : '';
  // The form takes the amount from its own state, so this figure is up to date only because
  // `amount` is watched above and draws the page again. An amount of 20.3 with a fee of 0.1 gives
  // 20.2.
  const received = channel ? form.received(channel.networkFee) : NO_FIGURE;
  // Without a network the fee is unknown, which is not the same as zero, so a placeholder stands
  // for both sums.
  const fee = channel ? plainDecimal(channel.networkFee) : NO_FIGURE;
  // The scanner gets a callback and not the form; its result takes the same way as typed text.
  const scan = () => navigation.navigate('Scanner', {setParams: ({result}) => form.setAddress(result)});
  const small = [styles.small, {color: colours.lv2_title}];
  return (
    <AboveKeyboard>
      <ScrollView
        {...inertWhen(isSending)}
        keyboardShouldPersistTaps="handled"
        style={isSending && styles.held}
        contentContainerStyle={styles.page}>
        <TokenRow />
        <ChainNetworkSelect {...choice} isFocused={isFocused} />
        <Field label="my_withdraw_walletaddr">
          <FieldBox {...holdsInput}>
            <Input
              aria-label={LANAGER_STR('my_withdraw_walletaddr')}
              placeholder={LANAGER_STR('my_withdraw_walletaddr_placeholder')}
              // All of it must be in sight, to be checked.
              multiline
              blurOnSubmit
              style={[styles.address, growsWithText]}
              value={address}
              onChangeText={form.setAddress}
            />
            {address !== '' && (
              <Touchable aria-label={LANAGER_STR('common_del')} onPress={() => form.setAddress('')}>
                <Picture source={getImgByName('clear')} style={styles.clear} />
              </Touchable>
            )}
            <PasteButton onPaste={form.setAddress} style={styles.word} />
            <Touchable aria-label={LANAGER_STR('my_scan_name')} onPress={scan}>
              <SvgImg source="withdraw_scan" style={styles.scan} />
            </Touchable>
          </FieldBox>
        </Field>
        <Field label="common_quantity">
          <FieldBox {...holdsInput}>
            <Input
              aria-label={LANAGER_STR('common_quantity')}
              placeholder={minimum}
              keyboardType="decimal-pad"
              value={amount}
              most={balance}
              onChangeText={form.setAmount}
            />
            <Touchable onPress={balance === undefined ? wallet.reload : () => form.takeAll(balance)} style={styles.all}>
              <Text style={[styles.allText, {color: colours.searchfor}]}>{LANAGER_STR('tradeing_log_kind0')}</Text>
            </Touchable>
          </FieldBox>
          {problem !== '' && <Text style={[styles.small, {color: colours.fail_color}]}>{problem}</Text>}
          <View style={styles.available}>
            <Text style={small}>
              {`${LANAGER_STR('common_can_use_quantity')} ${balance === undefined ? NO_FIGURE : plainDecimal(balance)} USDT`}
            </Text>
            {isMissing(wallet) && <AskAgain onPress={wallet.reload} />}
          </View>
        </Field>
        <View style={[styles.note, {backgroundColor: colours.block}]}>
          {channel && (
            <Text style={[styles.small, {color: colours.lv1_title}]}>
              {`${minimum.replace(/[.。।]$/, '')} (${channel.label})`}
            </Text>
          )}
          <Text style={small}>{LANAGER_STR('my_withdraw_tipMsg')}</Text>
        </View>
        <View style={styles.sums}>
          <View style={styles.sum}>
            <Text style={small}>{`${LANAGER_STR('common_received_quantity')}:`}</Text>
            <Text style={[styles.received, {color: colours.lv1_title}]}>{`${received} USDT`}</Text>
          </View>
          <View style={styles.sum}>
            <Text style={small}>{LANAGER_STR('common_received_withdrawFee')}</Text>
            <Text style={[styles.small, {color: colours.lv1_title}]}>{`${fee} USDT`}</Text>
          </View>
        </View>
      </ScrollView>
      {!isKeyboardShown && (
        <MainButton loading={isSending} onPress={() => void form.next(channel, readChannel)} style={styles.next}>
          {LANAGER_STR('common_next')}
        </MainButton>
      )}
    </AboveKeyboard>
  );
}

/** How long a figure must have stood on the screen before a tap can mean it, in milliseconds. */
const READING_TIME = 600;

/** The network with the terms that have been there long enough to be read. */
function useRead(channel: PayChannel | undefined): PayChannel | undefined {
  // Starts with the channel of the first render. If that is `undefined`, the first one to arrive
  // has another `network` and is returned at once, without a wait.
  const [read, setRead] = useState(channel);
  useEffect(() => {
    // When the fee of the chosen network goes from 1 to 2, the channel with fee 1 is returned for
    // another 600 ms, and then the one with fee 2.
    const timer = setTimeout(() => setRead(channel), READING_TIME);
    // A further change within that time starts the wait anew, so terms that were replaced too soon
    // don't count as read.
    return () => clearTimeout(timer);
  }, [channel]);
  // What people choose themselves, they have read.
  return read?.network === channel?.network ? read : channel;
}

/**
 * The shared look and behaviour of both fields. Correction and capitals are off because they would
 * alter an address. The props come after these defaults and can replace them, while a caller's
 * style is added to the basic one.
 */
function Input({style, ...props}: TextInputProps) {
  const colours = useColours();
  return (
    <TextInput
      autoCapitalize="none"
      autoComplete="off"
      autoCorrect={false}
      returnKeyType="done"
      placeholderTextColor={colours.lv4_title}
      {...props}
      style={[styles.input, {color: colours.lv1_title}, style]}
    />
  );
}

/**
 * In `input`, `minWidth: 0` lets the field shrink beside its buttons, where a browser would
 * otherwise keep it at its content's width. `held` goes with the sending state.
 */
const styles = StyleSheet.create({
  page: {padding: 15, paddingTop: 8, gap: 16},
  held: {pointerEvents: 'none', opacity: 0.6},
  input: {flex: 1, minWidth: 0, minHeight: 48, padding: 0, fontSize: 14},
  address: {paddingVertical: 15, fontSize: 13, lineHeight: 18, textAlignVertical: 'top'},
  clear: {width: 18, height: 18},
  word: {alignItems: 'center'},
  scan: {width: 20, height: 20},
  all: {minHeight: 44, minWidth: 32, alignItems: 'flex-end', justifyContent: 'center'},
  allText: {fontSize: 14},
  available: {flexDirection: 'row', flexWrap: 'wrap', columnGap: 12},
  small: {fontSize: 13, lineHeight: 19},
  note: {padding: 12, gap: 6, borderRadius: 8},
  sums: {gap: 8},
  sum: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  received: {flexShrink: 1, fontSize: 18, fontWeight: 'bold'},
  next: {margin: 15},
});
