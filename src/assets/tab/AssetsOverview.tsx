/*
 * Draws the wallet's card above the sums of the exchange account, in one scroll view that can be
 * pulled to reload. The readings run while the page is shown, the exchange's just with an exchange
 * bound. The cards share one assets object: each picks its own funds from it, and a press hands
 * the card's page to jumpTo. A pull and both retry buttons go through the same function, so a
 * retry reloads everything here.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {AssetsType} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {VOMyAssets} from '../../model/VOMyAssets';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {PullScrollView} from '../../ui/lists/PullScrollView';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useReading} from '../../ui/useReading';
import {assetsSource, energySource, futuresFunds, isMissing, spotFunds, useWallet, type Funds} from '../readings';
import {renewChannels} from '../wallet/payChannels';
import {ExchangeHead, FundsRow, type AssetsPageProps} from './accountParts';
import {WalletCard} from './WalletCard';
import {refreshControl} from '../../ui/lists/refreshControl';

interface AccountCard {
  title: TextKey;
  /**
   * Takes this card's two sums out of the assets shared by the cards.
   */
  fundsOf: (assets: VOMyAssets) => Funds;
  availableLabel: TextKey;
  page: AssetsType;
}

/**
 * The title doubles as the React key, so no two cards of one list may share it.
 */
const CARDS: AccountCard[] = [
  {title: 'home_totalusdt_spot', fundsOf: spotFunds, availableLabel: 'home_available', page: AssetsType.Spot},
  {
    title: 'home_totalusdt_futures',
    fundsOf: futuresFunds,
    availableLabel: 'available_margin',
    page: AssetsType.Fueture,
  },
];

/** OKX keeps one trading account for both markets, and reports it in the futures' fields. */
const OKX_CARDS: AccountCard[] = [
  {title: 'home_tradeusdt_futures', fundsOf: futuresFunds, availableLabel: 'home_available', page: AssetsType.Spot},
];

/** The wallet, and the sums of the exchange account. */
export function AssetsOverview({api, isShown, jumpTo}: AssetsPageProps & {jumpTo: (page: AssetsType) => void}) {
  const colours = useColours();
  const wallet = useWallet(isShown);
  const energy = useReading(energySource, undefined, isShown);
  const assets = useReading(assetsSource, undefined, isShown && api !== '');

  // The spinner shows until the exchange's figures have loaded, or the wallet's if no exchange is bound.
  const [refreshing, setRefreshing] = useState(false);
  // Setting state while rendering makes React render again at once, and the check of refreshing
  // keeps that from looping. Losing sight of the page ends the spinner too, even if the load goes
  // on.
  if (refreshing && !(isShown && (api ? assets : wallet).isLoading)) setRefreshing(false);
  const pull = () => {
    // The reloads must count as loading by the next render. Otherwise the check above would end
    // the spinner as soon as it was set.
    for (const {reload} of [wallet, energy, assets]) reload();
    renewChannels();
    setRefreshing(true);
  };
  // Without an exchange the cards show the figures of a new, unfilled VOMyAssets. With one bound
  // they stay undefined until the first answer, so that nobody takes the wait for an empty
  // account.
  const myAssets = assets.value ?? (api ? undefined : new VOMyAssets());
  return (
    <PullScrollView
      contentContainerStyle={styles.page}
      refreshControl={refreshControl(colours, {refreshing, onRefresh: pull})}>
      <WalletCard isShown={isShown} wallet={wallet.value} hasFailed={isMissing(wallet)} onRetry={pull} />
      <ExchangeHead api={api} />
      <View style={styles.cards}>
        {(api === PlatformApi.OK ? OKX_CARDS : CARDS).map(({title, fundsOf, availableLabel, page}) => (
          <Touchable key={title} onPress={() => jumpTo(page)} style={[styles.card, {backgroundColor: colours.block}]}>
            <View style={styles.titleRow}>
              <Text style={[styles.title, {color: colours.lv1_title}]}>{LANAGER_STR(title)}</Text>
              <SvgImg source="me_icon_right" style={styles.arrow} />
            </View>
            <FundsRow funds={myAssets && fundsOf(myAssets)} availableLabel={availableLabel} />
          </Touchable>
        ))}
      </View>
      {/* The wallet's card offers it for all. */}
      {isMissing(assets) && !isMissing(wallet) && <LoadFailure onRetry={pull} />}
    </PullScrollView>
  );
}

const styles = StyleSheet.create({
  page: {padding: 15, paddingTop: 12, gap: 6},
  cards: {gap: 12},
  card: {borderRadius: 12, paddingHorizontal: 15, paddingVertical: 12, gap: 8},
  titleRow: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  title: {fontSize: 15, fontWeight: 'bold'},
  arrow: {width: 18, height: 18},
});
