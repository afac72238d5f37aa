/*
 * Shows the page and the poster that share several bots through one link. The bots handed over by
 * navigation are filtered once, their ids go into a single BotLink, and the settings and Summary
 * work on that same object. Since the object is never replaced, values that may change are read
 * from it through useWatched. The kind of link decides the title, the guide, the settings and the
 * wording. The poster's ref and its make function come from usePoster and are handed on to
 * LinkPage.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {boundExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL, store} from '../../core/registry';
import {SHARE_PROFIT_TIME} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {exchangeName} from '../../i18n/names';
import {useEnglish} from '../../i18n/useEnglish';
import {ExchangeLogo} from '../../ui/images/ExchangeLogo';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import {LINK_KIND} from '../market/tables';
import {useBackWithout} from '../../ui/useBackWithout';
import {usePoster} from '../posters/usePoster';
import {BotCard} from './BotCard';
import {BotLink} from './BotLink';
import {LinkCode, LinkPage, PosterHead, PosterTime, useGuideButton} from './LinkPage';
import {CommissionSetting, PublicSetting, ViewsSetting} from './SettingRow';
import {useShareable} from './useShareable';

const MOST_VIEWS = 200;
/**
 * Bots beyond this number get no card: of 12 bots, 8 are drawn and More follows, while Summary
 * still counts 12.
 */
const MOST_CARDS = 8;

/** Puts several bots under one link, to be followed or as a package of parameters. */
export default function TradeShareRobot({navigation}: ScreenProps<'TradePack'>) {
  // Without the parameter the list is empty, which ends in the null below. The filter runs on the
  // first render only, so the list stays the same while the page is open.
  const bots = useShareable(navigation.getParam('info') ?? []);
  const type = navigation.getParam('type');
  // Whatever isn't FOLLOW, a missing type included, is handled as a package.
  const isFollow = type === LINK_KIND.FOLLOW;
  // The initialiser runs once, so that what is set on the link outlasts a re-render. The days are
  // read without subscribing to the store, and 0 or an unset value becomes DAYS_30.
  const [link] = useState(() => {
    const days = store.getState().tradeReducer.shareDays || SHARE_PROFIT_TIME.DAYS_30;
    return new BotLink(
      bots.map(({id}) => id),
      days,
      isFollow ? LINK_KIND.FOLLOW : LINK_KIND.PACKAGE,
    );
  });
  const {poster, isMaking, make} = usePoster();
  useBackWithout(bots.length, navigation);
  useGuideButton(navigation, isFollow ? 'followDoc' : 'packageDoc');
  useEffect(() => {
    navigation.setOptions({title: LANAGER_STR(isFollow ? 'follow_share_strategy' : 'my_trade_packing')});
  }, [navigation, isFollow]);
  // While this is undefined the cards are drawn without a detail. Each card finds its own by
  // followId and not by position, so the order of the details doesn't matter.
  const details = useWatched(link, () => link.robotDetails);
  // Number() lets a commission count as free whether it is held as 0 or as the text '0'.
  const isFree = useWatched(link, () => Number(link.commission) === 0);
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on every render.
  if (bots.length === 0) return null;
  return (
    <LinkPage
      link={link}
      poster={poster}
      isMaking={isMaking}
      onMake={make}
      settings={
        <>
          {isFollow && <CommissionSetting link={link} />}
          <ViewsSetting link={link} max={MOST_VIEWS} />
          {isFollow && <PublicSetting link={link} />}
        </>
      }>
      <View style={styles.poster}>
        <PosterHead title={LANAGER_STR(isFollow ? 'follow_name' : 'my_package_params')} isFree={isFree} />
        <Summary link={link} count={bots.length} />
        {bots.slice(0, MOST_CARDS).map((bot) => (
          <BotCard
            key={bot.id}
            info={bot}
            isFollow={isFollow}
            detail={details?.find(({strategy}) => strategy.followId === bot.id)}
          />
        ))}
        {bots.length > MOST_CARDS && <More />}
      </View>
    </LinkPage>
  );
}

const More = () => <Text style={[styles.more, {color: useColours().lv2_title}]}>{LANAGER_STR('backtest_result')}</Text>;

/** How many bots there are, what they cost, and who shares them from where. */
function Summary({link, count}: {link: BotLink; count: number}) {
  const colours = useColours();
  const inEnglish = useEnglish();
  const least = useWatched(link, () => link.min_tource_money);
  const total = useWatched(link, () => link.total_tource_money);
  const {ownInvite} = NIM_APPMODEL.AuthState.userInfo;
  // An empty string stands for no exchange: the logo then falls back to 'nimbra' and the name is
  // left out.
  const exchange = boundExchange();
  const line = (label: string, value: string) => (
    <View>
      <Text style={[styles.label, {color: colours.lv2_title}]}>{`${label}:`}</Text>
      <Text style={[styles.value, {color: colours.lv1_title}]}>{value}</Text>
    </View>
  );
  return (
    <View style={styles.summary}>
      <View style={styles.column}>
        <Text style={[styles.value, {color: colours.lv1_title}]}>{`${LANAGER_STR('trade_numbers')}:  ${count}`}</Text>
        {line(LANAGER_STR('min_tour_money'), `$${least}`)}
        {line(LANAGER_STR('expect_tour_money'), `$${total}`)}
        {line(inEnglish('my_up_id'), ownInvite)}
      </View>
      <View style={styles.side}>
        <View style={styles.exchange}>
          <ExchangeLogo exchange={exchange || 'nimbra'} size={18} />
          {exchange !== '' && <Text style={{color: colours.lv1_title}}>{exchangeName(exchange)}</Text>}
        </View>
        <PosterTime />
        <LinkCode link={link} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  poster: {width: 320, paddingBottom: 12},
  summary: {flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 14, paddingBottom: 10, gap: 8},
  column: {flex: 1, gap: 8},
  side: {alignItems: 'center', gap: 6},
  exchange: {flexDirection: 'row', alignItems: 'center', gap: 6},
  label: {fontSize: 11},
  value: {fontSize: 14, fontWeight: 'bold'},
  more: {textAlign: 'center', paddingTop: 10},
});
