/*
 * Builds the page on which the owner shares one running bot. The bot comes with the navigation and
 * passes through `useShareable`; `SharedRobot` then makes one `BotLink` for it, which the poster,
 * the settings and the market button all share. `LinkPage` loads that link, and the figures and
 * the chart follow from its first record of details. A chosen period goes to the link, which
 * fetches the details again.
 */
import {useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {signedDollars} from '../../core/helpers/amounts';
import {UtilsManager} from '../../core/UtilsManager';
import {Common} from '../../core/helpers/Common';
import {forThisAccount} from '../../core/accountGuard';
import {NIM_APPMODEL, NIM_COMMONMANAGER, store} from '../../core/registry';
import {setShareDays} from '../../core/store/slices/trade';
import {SHARE_PROFIT_TIME} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {useEnglish} from '../../i18n/useEnglish';
import type {VORobots} from '../../model/VORobots';
import {Avatar} from '../../personal/Avatar';
import {moneyVariables, parseLineOption} from '../../personal/profit/profitChart';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {DaysButton} from '../../ui/filter/filterParts';
import {KitButton} from '../../ui/kit/KitButton';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import {buttonBar} from '../market/buttonBar';
import {gethowSafeEmailStr} from '../market/figures';
import {gainsLine} from '../market/gainsLine';
import {PairName} from '../market/PairName';
import {sharedBotOf, type Res_Data_V1_Follow} from '../market/records';
import {onOffLine, onPublish} from '../market/requests';
import {SidedCoins} from '../market/SidedCoins';
import {PosterChart, useChartPoster} from '../posters/PosterChart';
import {SymbolLogo} from '../posters/SymbolLogo';
import {useBackWithout} from '../../ui/useBackWithout';
import {BotLink} from './BotLink';
import {LinkCode, LinkPage, PosterHead, PosterTime, useGuideButton} from './LinkPage';
import {CommissionSetting, PublicSetting, SettingRow, ViewsSetting} from './SettingRow';
import {useShareable} from './useShareable';

const PERIODS = [SHARE_PROFIT_TIME.DAYS_7, SHARE_PROFIT_TIME.DAYS_30, SHARE_PROFIT_TIME.DAYS_90];
/**
 * Used for the poster and its chart alike, so that the chart fills the poster from edge to edge.
 */
const WIDTH = 280;
const CHART_HEIGHT = 180;
/**
 * Shown until the details have come. It must be one object for the whole module, because `Results`
 * recognises it by identity; a new one for each render would never be equal.
 */
const NO_DETAIL = sharedBotOf({});

/** Offers one running bot to be followed, for a commission. */
export default function TradeShareRobot({navigation}: ScreenProps<'ShareRobot'>) {
  const given = navigation.getParam('info');
  // An empty list when the page was opened without a bot, so that the hooks below still run in the
  // same order.
  const [info] = useShareable(given ? [given] : []);
  useBackWithout(info, navigation);
  useGuideButton(navigation, 'shareFollow');
  // `SharedRobot` is mounted only with a bot, so its initial state can rely on `info.id`.
  return info ? <SharedRobot info={info} /> : null;
}

function SharedRobot({info}: {info: VORobots}) {
  const colours = useColours();
  // The period last chosen, or 30 days if the store holds none or 0. It is read once; from then on
  // `choosePeriod` keeps state and store in step.
  const [days, setDays] = useState(() => store.getState().tradeReducer.shareDays || SHARE_PROFIT_TIME.DAYS_30);
  // Made in the initialiser so that it outlives renders: `LinkPage` loads whenever it is given
  // another link. `days` is just the first period, and later ones arrive through `setDuration`.
  // Without a third argument the link is for a single bot, not a package.
  const [link] = useState(() => new BotLink([info.id], days));
  const {poster, isMaking, make, drawing} = useChartPoster();
  // Compared as a number, so "0", "0.0" and an empty text all count as free.
  const isFree = useWatched(link, () => Number(link.commission) === 0);
  // Falls back both while there are no details and when the service returned an empty list.
  const detail = useWatched(link, () => link.robotDetails?.[0]) ?? NO_DETAIL;
  // The state redraws the labels, the store keeps the choice for the next visit, and the link
  // loads the figures. After two quick choices the link ignores the reply to the first, so the
  // last one counts.
  const choosePeriod = (chosen: number) => {
    setDays(chosen);
    store.dispatch(setShareDays(chosen));
    link.setDuration(chosen);
  };
  return (
    <LinkPage
      link={link}
      poster={poster}
      isMaking={isMaking}
      onMake={make}
      action={<MarketButton link={link} robotID={info.id} />}
      settings={
        <>
          <CommissionSetting link={link} />
          <ViewsSetting link={link} max={detail.maxFollow} />
          <PublicSetting link={link} />
          <SettingRow label="share_profit_time">
            <DaysButton choices={PERIODS} days={days} onDays={choosePeriod} />
          </SettingRow>
        </>
      }>
      <View style={styles.poster}>
        <PosterHead title={LANAGER_STR('my_follow')} isFree={isFree}>
          <PosterTime />
        </PosterHead>
        <View style={styles.columns}>
          <Results info={info} detail={detail} period={`${days}${LANAGER_STR('date_day2')}`} />
          <Invitation>
            <LinkCode link={link} />
          </Invitation>
        </View>
        <PosterChart
          option={parseLineOption(gainsLine(detail.curve), colours)}
          formatterVariable={moneyVariables()}
          width={WIDTH}
          height={CHART_HEIGHT}
          drawing={drawing}
        />
      </View>
    </LinkPage>
  );
}

/** Lists the bot on the follow market, or takes it off again. */
function MarketButton({link, robotID}: {link: BotLink; robotID: number}) {
  // Changes only when the link is loaded, which is why `change` ends with `init`.
  const isListed = useWatched(link, () => link.isListed);
  // Comes with the details, later than the link itself, and the button stays disabled until then.
  // Taking a bot off needs this id, whereas publishing needs `robotID`.
  const shareId = useWatched(link, () => link.robotDetails?.[0]?.shareStrategyID);
  const publish = async () => {
    const question = Alert.alert({
      title: LANAGER_STR('common_title_label'),
      message: LANAGER_STR('confirm_publish_follow'),
      confirmText: LANAGER_STR('common_ok'),
    });
    // `onPublish` is called only after the owner has confirmed. Any other answer gives false, and
    // `change` then stops without a message.
    return (await forThisAccount(question)) === ALERT_BTN_TYPE.OK && Boolean(await onPublish([robotID]));
  };
  const change = async () => {
    if (!shareId) return;
    // A falsy result from either request ends here, so neither the message nor the reload follows
    // a change that wasn't made.
    if (!(await (isListed ? onOffLine([shareId]) : publish()))) return;
    Toast.show(LANAGER_STR(isListed ? 'my_api_del_succ' : 'common_op_succ'));
    // Reads the listing again, which turns the button's label round.
    await link.init();
  };
  return (
    <KitButton mode="outlined" disabled={!shareId} style={buttonBar.button} onPress={() => void change()}>
      {LANAGER_STR(isListed ? 'off_shelf' : 'share_public')}
    </KitButton>
  );
}

interface ResultsProps {
  info: VORobots;
  detail: Res_Data_V1_Follow;
  /**
   * Already put into words by the caller. The rate's label takes it as a parameter, while the
   * amount's label has it in front.
   */
  period: string;
}

/** The bot, its owner, and what it earned in the period. */
function Results({info: {symbol, strategy}, detail, period}: ResultsProps) {
  const colours = useColours();
  const rising = NIM_COMMONMANAGER.getUpDownColor(1);
  const {symbolUnit} = store.getState().common;
  // A function that is called, not a component: a component defined in here would be a new type at
  // each render and be mounted anew.
  const figure = (label: string, value: string) => (
    <View>
      <Text style={[styles.label, {color: colours.lv2_title}]}>{label}</Text>
      <Text style={[styles.figure, {color: rising}]}>{value}</Text>
    </View>
  );
  // The side is withheld while `detail` is `NO_DETAIL`, because a record made from nothing says
  // nothing about this bot.
  return (
    <View style={styles.results}>
      <Text style={[styles.kind, {color: colours.lv1_title}]}>
        {NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart)}
      </Text>
      <SidedCoins side={detail === NO_DETAIL ? undefined : detail.side} strategy={strategy}>
        <SymbolLogo
          symbol={symbol}
          firstImgStyle={styles.logo}
          secondImgStyle={styles.small}
          thirdmgStyle={styles.small}
        />
        <PairName symbol={symbol} kind={strategy.kind} size={12} />
      </SidedCoins>
      <View style={styles.line}>
        <Avatar source={Common.updateAvatar()} size={20} />
        <Text numberOfLines={1} style={[styles.label, {color: colours.lv2_title}]}>
          {gethowSafeEmailStr(NIM_APPMODEL.AuthState.userInfo.defaultContect)}
        </Text>
      </View>
      {figure(LANAGER_STR('days_profit_rate', period), `${UtilsManager.addTokenBeforeNumber(detail.roi, '', 3)}%`)}
      {figure(`${LANAGER_STR('days_profit_amount', period)}(${symbolUnit})`, signedDollars(detail.immobilizeTotal, 3))}
    </View>
  );
}

function Invitation({children}: {children: ReactNode}) {
  const colours = useColours();
  const inEnglish = useEnglish();
  const label = [styles.label, styles.centred, {color: colours.lv1_title}];
  return (
    <View style={styles.invitation}>
      {children}
      <Text style={label}>{`${inEnglish('my_up_id')}:  ${NIM_APPMODEL.AuthState.userInfo.ownInvite}`}</Text>
      <Text style={label}>{LANAGER_STR('share_and_earn')}</Text>
    </View>
  );
}

/**
 * The poster is at least 280 * 16 / 9, about 498 high, and grows if its content needs more. Of the
 * 280 across, the padding takes 28, the gap 8 and the invitation 106, which leaves 138 for the
 * results. The QR code of 90 with its padding of 7 on both sides is 104 wide, so it just fits the
 * 106; a larger code needs a wider column.
 */
const styles = StyleSheet.create({
  poster: {width: WIDTH, minHeight: (WIDTH * 16) / 9, justifyContent: 'space-between'},
  columns: {flexDirection: 'row', gap: 8, paddingHorizontal: 14},
  results: {flex: 1, gap: 8},
  kind: {fontSize: 14, fontWeight: 'bold'},
  line: {flexDirection: 'row', alignItems: 'center', gap: 6},
  logo: {width: 25, height: 25},
  small: {width: 16, height: 16},
  label: {fontSize: 10},
  centred: {textAlign: 'center'},
  figure: {fontSize: 17, fontWeight: 'bold'},
  invitation: {width: 106, alignItems: 'center', gap: 5},
});
