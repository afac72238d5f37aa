/*
 * Shows the catalogue of strategies and takes a tapped one to the creation of a bot. A tap first
 * passes the sign-in check, then either opens a sheet for choosing many coins or goes straight to
 * _handleLaucher. Coins that other screens leave in the tab's parameters are moved to
 * BotModelState.initSymbols, where the launch picks them up. The state of the sheet lives in the
 * page and that of the banner in the header, so that neither redraws the memoized list.
 */
import {memo, useCallback, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {AccountsManage} from '../../core/AccountsManage';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {RouteName} from '../../core/SetManager';
import {knownUser} from '../../core/helpers/userExchange';
import {useAppSelector} from '../../core/store/hooks';
import {getUserInfo} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {withSymbols} from '../../market/symbolList';
import type {VOBotStrategy} from '../../model/VOBotStrategy';
import {showLoginRegisterPanel} from '../../ui/panels/showLoginRegisterPanel';
import {usePreloaded} from '../../ui/screenCode';
import {onUserLeft, useCover, useFocused} from '../../ui/screenState';
import {GestureListView} from '../../ui/lists/GestureListView';
import {ListUnLoginComponent} from '../../ui/lists/ListUnLoginComponent';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {PopuPanel} from '../../ui/overlay/PopuPanel';
import {useColours} from '../../ui/theme/useColours';
import {BannerCarousel} from '../../ui/carousel/BannerCarousel';
import {openGuidePage} from '../../ui/openGuidePage';
import {_handleLaucher, takesManyCoins} from './launchEntry';
import {MutiChooseCryptoPanel} from './MutiChooseCryptoPanel';
import {TradeRobotItem} from './TradeRobotItem';
import {UnBindAPIPnl} from './UnBindAPIPnl';
import {useCatalogue} from './useCatalogue';
import {refreshControl} from '../../ui/lists/refreshControl';

interface TradeRobotPageProps {
  /** The Trades tab's own handle. */
  navigation: ScreenNavigation<'Trades'>;
  /** No other page of the tab covers this one. */
  isOnTop: boolean;
}

/** The strategies that bots are made from. */
export const TradeRobotPage = memo(function TradeRobotPage({navigation, isOnTop}: TradeRobotPageProps) {
  const colours = useColours();
  // The tab must be in front and this page on top within it. The same flag drives the loading of
  // the catalogue, the taking over of preset coins and the closing of the sheet.
  const isFocused = useFocused(navigation) && isOnTop;
  const userId = useAppSelector(getUserInfo)?.id ?? 0;
  const catalogue = useCatalogue(isFocused, userId);
  // Stays set after the sheet closes, since closeSheet only resets isChoosing; the panel thus
  // keeps its title and content while it slides away.
  const [selectInfo, setSelectInfo] = useState<VOBotStrategy>();
  const [isChoosing, setChoosing] = useState(false);
  const closeSheet = useCallback(() => setChoosing(false), []);
  usePresetSymbols(navigation, isFocused);
  // The sheet lies over every screen, and its coins are those of the user's exchange.
  if (isChoosing && !isFocused) setChoosing(false);
  // The coins in the sheet belong to the exchange of the user who leaves. What onUserLeft returns
  // serves as the effect's cleanup.
  useEffect(() => onUserLeft(closeSheet), [closeSheet]);

  const _enterStrategy = useCallback(
    (entry: VOBotStrategy) => {
      // These kinds wait for the choice in the sheet; the others open at once with a preset or
      // default coin.
      if (takesManyCoins(entry.kind)) {
        setSelectInfo(entry);
        setChoosing(true);
      } else {
        const open = () => _handleLaucher(entry, navigation.setParams);
        // A coin that another screen has left is looked up in the symbol list.
        if (NIM_APPMODEL.BotModelState.initSymbols.length > 0) withSymbols(open);
        else open();
      }
    },
    [navigation],
  );
  const __itemClick = useCallback(
    (entry: VOBotStrategy) => {
      // Without a sign-in the same entry is kept in the callback, so people needn't tap the
      // strategy again afterwards.
      if (NIM_APPMODEL.isLogin) _enterStrategy(entry);
      else void showLoginRegisterPanel(RouteName.Trades, () => _enterStrategy(entry));
    },
    [_enterStrategy],
  );

  // The catalogue is spread into single props because useCatalogue returns a new object at each
  // render; passed whole, it would defeat the memo of StrategyList. For the same reason
  // __itemClick has to stay stable.
  return (
    <View style={[styles.page, {backgroundColor: colours.background}]}>
      <StrategyList {...catalogue} navigation={navigation} isOnTop={isOnTop} onPress={__itemClick} />
      <PopuPanel
        visible={isChoosing}
        close={closeSheet}
        height={0.8}
        isGestureEnable={false}
        title={LANAGER_STR('batch_pnl_title', selectInfo?.name ?? '')}>
        {/* The next strategy may be tapped while the sheet of the last one still slides away. */}
        {selectInfo && <MutiChooseCryptoPanel key={selectInfo.id} info={selectInfo} showModlehandle={closeSheet} />}
      </PopuPanel>
    </View>
  );
});

interface StrategyListProps extends TradeRobotPageProps, ReturnType<typeof useCatalogue> {
  onPress: (entry: VOBotStrategy) => void;
}

/** It isn't drawn again as a sheet or another screen comes over it. */
const StrategyList = memo(function StrategyList({
  dataList,
  isRefreshing,
  refresh,
  onPress,
  ...place
}: StrategyListProps) {
  const colours = useColours();
  // pageName is the field that creationRoute navigates by, so these are the pages a tap can lead
  // to.
  usePreloaded(dataList.map(({pageName}) => pageName));
  const renderItem = useCallback(
    ({item}: {item: VOBotStrategy}) => <TradeRobotItem itemInfo={item} onPress={onPress} />,
    [onPress],
  );
  return (
    <GestureListView
      data={dataList}
      keyExtractor={idOf}
      renderItem={renderItem}
      showsVerticalScrollIndicator={false}
      ListHeaderComponent={<ListTop {...place} />}
      refreshControl={refreshControl(colours, {refreshing: isRefreshing, onRefresh: refresh})}
      style={styles.page}
    />
  );
});

const idOf = ({id}: VOBotStrategy) => String(id);

/** Other screens hand over the coins of the next bot with the tab's parameters. */
function usePresetSymbols(navigation: ScreenNavigation<'Trades'>, isFocused: boolean): void {
  const symbols = navigation.getParam('symbols');
  // Presets wait until the page is in front.
  useEffect(() => {
    if (!isFocused || !symbols?.length) return;
    // A copy, so that the shared state doesn't hold the parameter's own array.
    NIM_APPMODEL.BotModelState.initSymbols = [...symbols];
    // Clearing the parameter makes the effect run again and stop at its first line. If it stayed,
    // each return to the page would bring back coins that a launch has already used up.
    navigation.setParams({symbols: undefined});
  }, [navigation, isFocused, symbols]);
}

/**
 * BANNERS, NOTES and GUIDES belong together by index and must keep the same length and order:
 * banner 1 is trade_bot_FAQ with the note banner_questions and the guide "frequently".
 */
const BANNERS: TextKey[] = ['trade_bot_tutorials', 'trade_bot_FAQ'];
const NOTES: TextKey[] = ['banner_tutorials', 'banner_questions'];
const GUIDES = ['tutorials', 'frequently'];

function ListTop({navigation, isOnTop}: TradeRobotPageProps) {
  // Kept here and not in the page, so that a screen coming over the tab redraws the header alone.
  const [isCovered, setCovered] = useState(false);
  useCover(navigation, setCovered);
  return (
    <View style={styles.top}>
      <BannerCarousel
        data={BANNERS}
        titles={BANNERS}
        notes={NOTES}
        isShown={isOnTop && !isCovered}
        height={100}
        cb={(index) => openGuidePage(BANNERS[index]!, NIM_COMMONMANAGER.guideDocs(GUIDES[index]!))}
      />
      <NextStep />
    </View>
  );
}

/** What people still need before a bot can run: an account, then a key of their exchange. */
function NextStep() {
  // The value is dropped; the subscription redraws this part when the user changes, and knownUser
  // then reads the current one.
  useAppSelector(getUserInfo);
  const user = knownUser();
  if (!user) {
    return (
      <ListUnLoginComponent
        marginTop={-12}
        accountLength={AccountsManage.getAccounts().length}
        nextRouteName={RouteName.Trades}
      />
    );
  }
  // With a key in place nothing is left to ask for.
  if (user.api) return null;
  return <UnBindAPIPnl isUnBind text={LANAGER_STR('my_api_manager')} onPress={() => rootNavigate('APIManagered')} />;
}

const styles = StyleSheet.create({
  page: {flex: 1},
  top: {gap: 12, paddingTop: 12, paddingBottom: 12},
});
