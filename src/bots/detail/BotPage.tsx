/*
 * Ties a bot's controller to the life of its page and draws the frame around the page's content.
 * useBotDetail makes the controller, opens it once the page is mounted, closes it at the end and
 * passes its follow to useVisits. BotPage takes that controller, puts three of its actions in the
 * navigator's header and, unless the bot is only to be read, adds the bar of buttons below. The
 * buttons call the controller, and its waiting tells the bar which of them shows a spinner.
 */
import {useEffect, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import type {BotDetailRoute} from '../../core/routeParams';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {dimsAtOnce} from '../../ui/browserInput';
import {SvgImg} from '../../ui/images/SvgImg';
import {KitActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {HeaderIcon} from '../../ui/kit/HeaderIcon';
import {ScrollView} from '../../ui/kit/ScrollView';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import type {BaseBotDetail} from '../BaseBotDetail';
import {usePageController} from '../usePageController';
import {useVisits} from '../../ui/screenState';
import {usePreloaded} from '../../ui/screenCode';
import {useWatched} from '../../ui/Watched';

/**
 * The label does three jobs: it is the text, the React key and what is compared with the
 * controller's waiting. It must therefore be unique within the bar.
 */
export interface BotButton {
  /** A registered picture. */
  icon: string;
  /** The key of the label. */
  label: TextKey;
  /**
   * The bar ignores the result, a promise included, so the handler has to deal with its own
   * failures.
   */
  onPress: () => unknown;
}

interface BotPageProps {
  detail: BaseBotDetail;
  navigation: ScreenNavigation<BotDetailRoute>;
  /** Whether the page offers to sell what a running bot holds. */
  hasClose?: boolean;
  /** A family's own actions, which stand before the usual ones. */
  buttons?: BotButton[];
  children: ReactNode;
}

/** The page's controller. It follows the bot while the page is in sight, and the page is drawn again at each change. */
export function useBotDetail<D extends BaseBotDetail>(
  navigation: ScreenNavigation<BotDetailRoute>,
  make: new (navigation: ScreenNavigation<BotDetailRoute>) => D,
): D {
  const detail = usePageController(navigation, make);
  // The result isn't used; the version is picked so that its change draws the page again. Parts
  // that read the controller directly, such as isPaused in the bar, depend on this.
  useWatched(detail, () => detail.version);
  // Opening waits for the mount, and the cleanup closes the same controller when the page goes or
  // another one takes its place. Each open thus has its close.
  useEffect(() => {
    detail.open();
    return () => detail.close();
  }, [detail]);
  // Handed over without its object, so follow has to stay bound to the controller. The same goes
  // for the handlers in the header and in the bar.
  useVisits(navigation, detail.follow);
  return detail;
}

/** The frame of every running bot's page: record, share and prices in the header, the actions at the lower edge. */
export function BotPage({detail, navigation, children, ...bar}: BotPageProps) {
  const colours = useColours();
  // Setting options changes the navigator, which mustn't happen during drawing, hence the effect.
  // It runs again only for another navigation or controller, so the icons can't show anything that
  // changes with the bot.
  useEffect(() => {
    navigation.setOptions({
      headerRight: (
        <View style={styles.icons}>
          <HeaderIcon icon="rechange_record" label="trade_history_log" onPress={detail.openLog} />
          <HeaderIcon icon="share" label="home_share_reward" onPress={detail.__share} />
          <HeaderIcon icon="icon_kline" label="candle" onPress={detail.openPrices} />
        </View>
      ),
    });
  }, [navigation, detail]);
  // With isRead set the bar isn't mounted at all, so its watching and preloading don't happen
  // either.
  return (
    <View style={[styles.page, {backgroundColor: colours.robot_main_bgcolor}]}>
      <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
      {!detail.isRead && <ButtonBar detail={detail} {...bar} />}
    </View>
  );
}

/** Pause or resume, modify, close, stop. */
function ButtonBar({detail, hasClose = true, buttons = []}: Pick<BotPageProps, 'detail' | 'hasClose' | 'buttons'>) {
  const colours = useColours();
  const insets = useSafeAreaInsets();
  // The waiting state is announced by waits, apart from the controller's own changes. Watching
  // detail here instead would tie the spinner to the wrong announcements.
  const waiting = useWatched(detail.waits, () => detail.waiting);
  // Asks ahead for the edit page that belongs to this kind of bot, since the modify button is at
  // hand as long as the bar is.
  usePreloaded([NIM_COMMONMANAGER.getKindNewEditPage(detail.strategy.kind)]);
  // The order here is the order on the screen. Pause and resume share one handler and differ in
  // picture and label; hasClose counts as true when the page leaves it out.
  const shown: BotButton[] = [
    ...buttons,
    detail.isPaused
      ? {icon: 'icon_resume', label: 'trade_strategy_coninue', onPress: detail.__pauseRun}
      : {icon: 'icon_pause', label: 'trade_strategy_pause', onPress: detail.__pauseRun},
    {icon: 'icon_edit', label: 'trade_bot_edit_params', onPress: detail.__updateSetting},
    ...(hasClose ? [{icon: 'icon_close', label: 'trade_bot_any_sell', onPress: detail.closePosition} as const] : []),
    {icon: 'icon_stop', label: 'trade_bot_sell', onPress: detail.stop},
  ];
  // The spinner is 25 wide like the picture it replaces, so the label below keeps its place.
  return (
    <View
      style={[
        styles.bar,
        {backgroundColor: colours.robot_echart_bgcolor, borderTopColor: colours.assist_line},
        {paddingBottom: insets.bottom},
      ]}>
      {shown.map(({icon, label, onPress}) => (
        <Touchable key={label} {...dimsAtOnce} onPress={() => void onPress()} style={styles.button}>
          {waiting === label ? (
            <KitActivityIndicator size={25} color={colours.primary} />
          ) : (
            <SvgImg source={icon} style={styles.buttonIcon} />
          )}
          <Text numberOfLines={2} style={[styles.buttonLabel, {color: colours.lv1_title}]}>
            {LANAGER_STR(label)}
          </Text>
        </Touchable>
      ))}
    </View>
  );
}

/**
 * Two lines of a label fit the button: 25 for the picture, 2 for the gap and 30 for the text make
 * 57 of its 62.
 */
const styles = StyleSheet.create({
  page: {flex: 1, width: '100%'},
  content: {paddingBottom: 24},
  icons: {flexDirection: 'row'},
  bar: {flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth},
  // A long label gets more of the bar than a short one.
  button: {
    flexGrow: 1,
    flexShrink: 1,
    height: 62,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 4,
  },
  buttonIcon: {width: 25, height: 25},
  buttonLabel: {fontSize: 12, lineHeight: 15, textAlign: 'center'},
});
