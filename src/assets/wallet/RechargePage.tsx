/*
 * Shows the deposit address for the chosen network as a QR code, as text and behind a copy button.
 * The wallet and the channels are read by two hooks, and the address is worked out from both on
 * each render. A network with a problem hides the address and the tips. If the wallet could not be
 * read, a retry takes the place of the address, and until it has come a spinner stands in the
 * empty box.
 */
import {ScrollView, StyleSheet, View} from 'react-native';

import {isKORVEX} from '../../core/config';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {copyText} from '../../ui/copyText';
import {KitButton} from '../../ui/kit/KitButton';
import {MainButton} from '../../ui/kit/MainButton';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import type {ScreenProps} from '../../ui/navigationTypes';
import {openGuidePage} from '../../ui/openGuidePage';
import {useFocused, useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {MiddleCut} from '../MiddleCut';
import {isMissing, useWallet} from '../readings';
import {useHeaderIcon} from '../useHeaderIcon';
import {AddressCode} from './AddressCode';
import {ChainNetworkSelect} from './ChainNetworkSelect';
import {FieldBox, TokenRow} from './fields';
import {addressOn, networkProblem, useChosenChannel} from './payChannels';

/** The address to which the user sends USDT, on the network of their choice. */
export default function RechargePage({navigation}: ScreenProps<'Recharge'>) {
  const colours = useColours();
  const isFocused = useFocused(navigation);
  // Drives both readings, while `isFocused` serves to close the open network list.
  const isShown = useShown(navigation);
  const wallet = useWallet(isShown);
  const choice = useChosenChannel(isShown);
  // The history opens on the deposits; the withdrawal page passes `true` here.
  useHeaderIcon(navigation, 'rechange_record', 'trade_history_withedraw', () =>
    navigation.navigate('MyWaterBills', {isWithdraw: false}),
  );

  // The code, the text and the copy button all take this one value, so they can't differ after a
  // change of network. When it is empty, the button is disabled.
  const walletAddr = addressOn(choice.selectLikn, wallet.value);
  // Also part of the guide's key: the label TRC20 gives `depositUsdt_TRC20`, and without a choice
  // the key ends at the underscore.
  const walletName = choice.selectLikn?.label ?? '';
  // An empty text means that there is no problem. `ChainNetworkSelect` shows the text of the same
  // function, so the user sees why the address is gone.
  const hasNetwork = networkProblem(choice.selectLikn, choice.channels) === '';
  const tip = [styles.tip, {color: colours.lv2_title}];
  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.page}>
      <FieldBox>
        <Text style={[styles.question, {color: colours.lv1_title}]}>{LANAGER_STR('my_recharge_guide')}</Text>
        <KitButton
          style={styles.learn}
          onPress={() => openGuidePage('home_beginners', NIM_COMMONMANAGER.guideDocs(`depositUsdt_${walletName}`))}>
          {LANAGER_STR('my_recharge_learn_btn')}
        </KitButton>
      </FieldBox>
      <TokenRow />
      <ChainNetworkSelect {...choice} isFocused={isFocused} />
      {isMissing(wallet) && <LoadFailure onRetry={wallet.reload} />}
      {!isMissing(wallet) && hasNetwork && (
        <View style={styles.address}>
          <AddressCode address={walletAddr} isLoading={wallet.value === undefined} size={115} />
          <MiddleCut text={walletAddr} style={[styles.addressText, {color: colours.lv1_title}]} />
          <MainButton disabled={walletAddr === ''} style={styles.copy} onPress={() => void copyText(walletAddr)}>
            {LANAGER_STR('my_copy_add')}
          </MainButton>
        </View>
      )}
      {hasNetwork && (
        <View style={styles.tips}>
          <Text role="heading" style={[styles.heading, {color: colours.lv1_title}]}>
            {LANAGER_STR('common_title_sweet_label')}
          </Text>
          <Text style={tip}>{LANAGER_STR('my_recharge_tipMsg1', walletName)}</Text>
          <Text style={tip}>{LANAGER_STR(isKORVEX() ? 'my_recharge_tipMsg2_korvane' : 'my_recharge_tipMsg2')}</Text>
        </View>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: {padding: 15, paddingTop: 8, gap: 16},
  question: {flex: 1, fontSize: 14},
  learn: {marginEnd: -12},
  address: {alignItems: 'center', paddingTop: 8},
  addressText: {fontSize: 13, lineHeight: 20},
  copy: {alignSelf: 'stretch', marginTop: 16},
  tips: {gap: 8},
  heading: {fontSize: 14, fontWeight: 'bold'},
  tip: {fontSize: 13, lineHeight: 19},
});
