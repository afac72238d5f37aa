import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {boundExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import {RouteName} from '../../core/SetManager';
import {useAppSelector} from '../../core/store/hooks';
import {getUserInfo} from '../../core/store/slices/user';
import {AssetsType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {HomeDrawerPage} from '../../personal/menu/HomeDrawerPage';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {TabPage} from '../../ui/kit/TabPage';
import type {ScreenNavigation, ScreenProps} from '../../ui/navigationTypes';
import {useAccountTurn, useFocused, useInFront, useTabBack} from '../../ui/screenState';
import {Toast} from '../../ui/Toast';
import {useFinishWork} from '../../ui/useFinishWork';
import {AssetsOverview} from './AssetsOverview';
import {AssetsFueture, AssetsSpot} from './HoldingsPage';

const LABELS: Record<AssetsType, TextKey> = {
  Overview: 'assets_title_overview',
  Spot: 'trade_signal_spot',
  Fueture: 'trade_signal_future',
};
const PAGES = Object.values(AssetsType);

/** The Assets tab: the wallet and the exchange account, or for a visitor the personal menu. */
export default function AssetsView({navigation}: ScreenProps<'Assets'>) {
  const isFocused = useFocused(navigation);
  const isInFront = useInFront();
  // All data of an account lies in the pages, which are created anew for the next one.
  const account = useAccountTurn();
  const savedUser = useAppSelector(getUserInfo);
  const {page, setPage, isAskedFor} = usePage(navigation, isFocused);
  useFinishWork(navigation);
  useTabBack(isFocused, `Assets${page}`, () => false);
  useEffect(() => {
    // Removes the loading mask of the start, unless the stored session is still being checked.
    if (NIM_APPMODEL.isLogin) Toast.hidden();
  }, []);

  // A notice about what is in sight already leads there like any other, so that its page loads anew.
  const isShown = isFocused && isInFront && !isAskedFor;
  if (NIM_APPMODEL.isLogin) return <Pager key={account} {...{page, setPage, isShown}} />;
  // As the start tab it opens before the stored session is checked. Its user must not see the visitors' menu meanwhile.
  if (savedUser?.id) return null;
  return (
    <HomeDrawerPage
      navigation={navigation}
      nextRouteName={RouteName.Assets}
      title={LANAGER_STR('Assets')}
      isPreventingGoingBack={false}
    />
  );
}

/** The page shown. A notification may ask for one, also before the pages exist. */
function usePage(navigation: ScreenNavigation<'Assets'>, isFocused: boolean) {
  const wanted = navigation.getParam('initialRouteName');
  const [page, setPage] = useState<AssetsType>(wanted || AssetsType.Overview);
  const [taken, setTaken] = useState(wanted);
  if (wanted !== taken) {
    setTaken(wanted);
    if (wanted) setPage(wanted);
  }
  // Removes the parameter once it was followed, so that the next notification may ask for the same page.
  useEffect(() => {
    if (isFocused && wanted) navigation.setParams({initialRouteName: undefined});
  }, [isFocused, wanted, navigation]);
  return {page, setPage, isAskedFor: wanted !== undefined};
}

interface PagerProps {
  page: AssetsType;
  setPage: (page: AssetsType) => void;
  isShown: boolean;
}

function Pager({page, setPage, isShown}: PagerProps) {
  const {top} = useSafeAreaInsets();
  const api = boundExchange();
  return (
    <View style={[styles.screen, {paddingTop: top}]}>
      <TabPage
        lazy
        keyboardDismissMode="none"
        navigationState={{
          index: PAGES.indexOf(page),
          routes: PAGES.map((key) => ({key, title: LANAGER_STR(LABELS[key])})),
        }}
        onIndexChange={(index) => setPage(PAGES[index]!)}
        renderScene={({route}) => {
          // With another exchange each page starts anew, so that no figure stands under the wrong logo.
          const props = {api, isShown: isShown && page === route.key};
          if (route.key === AssetsType.Spot) return <AssetsSpot key={api} {...props} />;
          if (route.key === AssetsType.Fueture) return <AssetsFueture key={api} {...props} />;
          return <AssetsOverview key={api} {...props} jumpTo={setPage} />;
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({screen: {flex: 1}});
