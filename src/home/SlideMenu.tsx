import {useEffect, useState} from 'react';
import {useWindowDimensions, View} from 'react-native';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {columnWidth} from '../core/helpers/screen';
import {NIM_APPMODEL} from '../core/registry';
import {RouteName} from '../core/SetManager';
import {EVENT_CHANGE_ACCOUNT} from '../core/tables/eventNames';
import {LANAGER_STR} from '../i18n/lookup';
import type {ScreenNavigation} from '../ui/navigationTypes';
import {lazyPopup} from '../ui/overlay/lazyPopup';
import {SidePanel} from '../ui/overlay/SidePanel';
import {useLatest} from '../ui/useLatest';

const HomeDrawerPage = lazyPopup(async () => (await import('../personal/menu/HomeDrawerPage')).default);

interface SlideMenuProps {
  navigation: ScreenNavigation;
  isOpen: boolean;
  onClose: () => void;
}

/** The personal menu. It waits out of sight while a page that it opened is in front. */
export function SlideMenu({navigation, isOpen, onClose}: SlideMenuProps) {
  const [isDisplayed, setDisplayed] = useState(true);
  // If it is closed while it is out of sight, the next opening must show it again.
  if (!isOpen && !isDisplayed) setDisplayed(true);
  // A browser's window may be turned.
  const width = columnWidth(useWindowDimensions().width);
  const close = useLatest(onClose);
  useEffect(() => {
    const subscription = ExEventEmitter.addListener(EVENT_CHANGE_ACCOUNT, () => close.current());
    return () => subscription.remove();
  }, [close]);
  return (
    <SidePanel
      visible={isOpen}
      isHidden={!isDisplayed}
      isEdgeToEdge
      onRequestClose={onClose}
      label={LANAGER_STR('my_info_title')}>
      <View style={{flex: 1, width}}>
        <HomeDrawerPage
          navigation={navigation}
          isLogin={NIM_APPMODEL.isLogin}
          nextRouteName={RouteName.Home}
          slideMenuShow={() => setDisplayed(true)}
          slideMenuHide={() => setDisplayed(false)}
          slideMenuClose={onClose}
          onNotLoaded={onClose}
        />
      </View>
    </SidePanel>
  );
}
