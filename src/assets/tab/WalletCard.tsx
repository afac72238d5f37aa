/*
 * Draws the wallet's balance, its network and the address there, with buttons to the wallet's
 * other screens. The wallet comes from the parent, while the card reads the networks itself; the
 * address is looked up from both. Below the network's name stands one of three things: the failed
 * load with its retry, the reason why no network can be used, or the address with its code. The
 * parent's retry may reload more than this card.
 */
import {StyleSheet, View} from 'react-native';

import {rootNavigate} from '../../core/navigation';
import type {PlainRoute} from '../../core/routeParams';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {VOWallet} from '../../model/VOWallet';
import {copyText} from '../../ui/copyText';
import {SvgImg} from '../../ui/images/SvgImg';
import {CornerButton} from '../../ui/kit/CornerButton';
import {Rule} from '../../ui/kit/Rule';
import {Touchable} from '../../ui/kit/Touchable';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {MiddleCut} from '../MiddleCut';
import {AddressCode} from '../wallet/AddressCode';
import {UsdtLogo} from '../wallet/fields';
import {addressOn, firstUsable, networkProblem, usePayChannels} from '../wallet/payChannels';
import {Eye, flipShowMoney, useMoneyText} from './showMoney';

/**
 * The route also serves as the React key and is opened without parameters, so an entry needs a
 * route that can do without them.
 */
const WAYS: [icon: string, label: TextKey, route: PlainRoute][] = [
  ['top_up', 'my_recharge', 'Recharge'],
  ['withdraw', 'my_withdraw', 'Withdraw'],
  ['recode2', 'my_buy_energy', 'Engry'],
];

interface WalletCardProps {
  /**
   * Passed on to the reading of the networks; the card is drawn either way.
   */
  isShown: boolean;
  /**
   * Undefined until it has loaded, which the address code shows as loading.
   */
  wallet: VOWallet | undefined;
  /**
   * Takes precedence over a problem with the network: the retry is offered and the reason stays
   * hidden until the load succeeds.
   */
  hasFailed: boolean;
  onRetry: () => void;
}

/** The wallet's balance and its address on the first usable network, with the ways in and out. */
export function WalletCard({isShown, wallet, hasFailed, onRetry}: WalletCardProps) {
  const colours = useColours();
  // Name and address come from one channel: coins sent on another chain are lost.
  const channels = usePayChannels(isShown);
  // May be undefined. The line of the network then reads "USDT()", and the problem below it tells
  // why.
  const fristLink = firstUsable(channels);
  // An empty string means that there is no problem, and only then are the code and the address
  // drawn.
  const problem = networkProblem(fristLink, channels);
  // Looked up from the same channel that gives the name above, never from the list a second time.
  // An empty address disables the copy button, so that nobody pastes an empty text believing it to
  // be the address.
  const address = addressOn(fristLink, wallet);
  // Undefined while the wallet loads. As a hook it has to run in every render, also when the load
  // has failed.
  const balance = useMoneyText(wallet?.walletBalance);
  const label = [styles.label, {color: colours.lv2_title}];
  const text = [styles.text, {color: colours.lv1_title}];
  return (
    <View style={[styles.card, {backgroundColor: colours.block}]}>
      <View style={styles.top}>
        <Touchable onPress={flipShowMoney} style={styles.balance}>
          <Text style={label}>{LANAGER_STR('my_wallet_balance')}</Text>
          <View style={styles.line}>
            <Text numberOfLines={1} style={[styles.amount, {color: colours.lv1_title}]}>
              {balance}
            </Text>
            <Eye />
          </View>
        </Touchable>
        <CornerButton
          icon="billing_record"
          label="assets_wallets_record"
          onPress={() => rootNavigate('MyBillingStatement', {})}
        />
      </View>
      <Rule />
      <View style={[styles.line, styles.chain]}>
        <Text style={[label, styles.grow]}>{LANAGER_STR('common_link_ame')}</Text>
        <UsdtLogo size={18} />
        <Text style={text}>{`USDT(${fristLink?.label ?? ''})`}</Text>
      </View>
      {hasFailed && (
        <View style={styles.failure}>
          <LoadFailure onRetry={onRetry} />
        </View>
      )}
      {!hasFailed && problem !== '' && <Text style={[styles.problem, {color: colours.fail_color}]}>{problem}</Text>}
      {!hasFailed && problem === '' && (
        <>
          <AddressCode address={address} isLoading={wallet === undefined} size={86} />
          <Touchable
            aria-label={LANAGER_STR('my_copy_add')}
            disabled={address === ''}
            onPress={() => void copyText(address)}
            style={[styles.line, styles.address, {backgroundColor: colours.background}]}>
            <MiddleCut text={address} style={[styles.label, {color: colours.lv1_title}]} />
            <SvgImg source="copy_address" style={styles.copy} />
          </Touchable>
        </>
      )}
      <View style={styles.ways}>
        {WAYS.map(([icon, name, route]) => (
          <Touchable key={route} onPress={() => rootNavigate(route)} style={styles.way}>
            <SvgImg source={icon} svgStyle={{fill: colours.primary}} />
            <Text style={text}>{LANAGER_STR(name)}</Text>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

/**
 * The amount may shrink and is cut to one line, so a long balance leaves the eye beside it in
 * view. The chain's line has a minimum height, not a fixed one, and can grow with larger text.
 */
const styles = StyleSheet.create({
  card: {borderRadius: 12, paddingHorizontal: 15},
  top: {flexDirection: 'row', alignItems: 'center', marginEnd: -10},
  balance: {flex: 1, paddingVertical: 12, gap: 2},
  line: {flexDirection: 'row', alignItems: 'center', gap: 8},
  grow: {flex: 1},
  label: {fontSize: 13},
  text: {fontSize: 14},
  amount: {flexShrink: 1, fontSize: 24, lineHeight: 30, fontWeight: 'bold'},
  chain: {minHeight: 44},
  address: {height: 40, justifyContent: 'center', paddingHorizontal: 12, borderRadius: 8},
  copy: {width: 16, height: 16},
  failure: {paddingTop: 12, paddingBottom: 20},
  problem: {fontSize: 13, lineHeight: 19, paddingBottom: 12},
  ways: {flexDirection: 'row'},
  way: {flex: 1, alignItems: 'center', gap: 4, paddingVertical: 14},
});
