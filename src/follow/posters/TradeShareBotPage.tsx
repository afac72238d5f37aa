/*
 * Draws the result of one bot as a poster: a background, two pictures and a card with the bot's
 * name, its rate and three figures. The bot comes as a navigation parameter, and the helpers of
 * botResult turn its raw numbers into text. The card is drawn only when there is a bot, so its
 * code can read the fields without checks.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {roundedDollars, runTime, symbolName, totalRate} from './botResult';
import type {ResultBot} from './botResult';
import {InvitingPoster} from './InvitingPoster';
import {useBackWithout} from '../../ui/useBackWithout';

/** The poster of a bot's result. */
export default function TradeShareBotPage({navigation}: ScreenProps<'ShareBot'>) {
  const info = navigation.getParam('info');
  // Called before the page draws anything and whether or not there is a bot, as a hook must run at
  // each render.
  useBackWithout(info, navigation);
  const {top} = useSafeAreaInsets();
  // The background comes first and is placed absolutely, so it lies behind the rest and reaches
  // under the status bar; only the slices are moved down by the inset. These share the height as
  // 310 to 750 to 544: of 802 free points they get 155, 375 and 272.
  return (
    <InvitingPoster goBack={() => navigation.goBack()}>
      <Picture source={getImgByName('share_income_bg')} resizeMode="stretch" style={styles.ground} />
      <View style={[styles.slices, {paddingTop: top}]}>
        <Picture source={getImgByName('share_income_bg_1')} resizeMode="contain" style={styles.title} />
        <Picture source={getImgByName('share_income_bg_2')} resizeMode="contain" style={styles.robot} />
        {info && <ResultCard bot={info} />}
      </View>
    </InvitingPoster>
  );
}

function ResultCard({bot}: {bot: ResultBot}) {
  const {kind, smart} = bot.strategy;
  // The order here is the order from left to right. Each label is also the React key, so no label
  // may stand twice. An amount that is not a number reads "$0.00".
  const figures: [label: TextKey, value: string][] = [
    ['trade_bot_investment_assets', roundedDollars(bot.m)],
    ['trade_bot_run_timer', runTime(bot)],
    ['trade_bot_income_amount', roundedDollars(bot.i)],
  ];
  // The rate counts gains and i together against m: 5 and 1 on 50 read "+12.00%", and an m of 0
  // gives "0.00%". Name and rate shrink their letters when they would not fit.
  return (
    <Picture source={getImgByName('share_income_bg_3')} resizeMode="stretch" style={styles.card}>
      <View style={styles.result}>
        <Text numberOfLines={2} adjustsFontSizeToFit style={styles.name}>
          {`${NIM_COMMONMANAGER.getKindName(kind, smart)} - ${symbolName(bot)}`}
        </Text>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.rate}>
          {totalRate(bot)}
        </Text>
        <View style={styles.figures}>
          {figures.map(([label, value], place) => (
            <View key={label} style={[styles.figure, place > 0 && styles.ruled]}>
              <Text style={styles.value}>{value}</Text>
              <Text style={styles.label}>{LANAGER_STR(label)}</Text>
            </View>
          ))}
        </View>
      </View>
    </Picture>
  );
}

// The card is dark in every theme, and so are its colours.
const styles = StyleSheet.create({
  ground: {position: 'absolute', width: '100%', height: '100%'},
  slices: {flex: 1, paddingHorizontal: 16, paddingBottom: 14},
  title: {flex: 310, width: '100%'},
  robot: {flex: 750, width: '100%'},
  card: {flex: 544, minHeight: 168, width: '100%', borderRadius: 14},
  result: {flex: 1, alignItems: 'center', justifyContent: 'space-evenly', padding: 10},
  name: {fontSize: 15, fontWeight: '600', textAlign: 'center', color: '#FFFFFF'},
  rate: {fontSize: 42, lineHeight: 50, fontWeight: '800', color: '#FFFFFF'},
  figures: {flexDirection: 'row', width: '100%'},
  figure: {flex: 1, minHeight: 40, alignItems: 'center', justifyContent: 'center', gap: 3, paddingHorizontal: 4},
  ruled: {borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: 'rgba(255, 255, 255, 0.4)'},
  value: {fontSize: 14, fontWeight: 'bold', textAlign: 'center', color: '#FFFFFF'},
  label: {fontSize: 11, textAlign: 'center', color: 'rgba(255, 255, 255, 0.75)'},
});
