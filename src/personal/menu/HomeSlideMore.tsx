import {NIM_APPMODEL} from '../../core/registry';
import type {ScreenProps} from '../../ui/navigationTypes';
import {HomeDrawerPage} from './HomeDrawerPage';

/** The personal menu as a screen of its own. */
export default function HomeSlideMore({navigation}: ScreenProps) {
  return <HomeDrawerPage navigation={navigation} isLogin={NIM_APPMODEL.isLogin} nextRouteName="Home" />;
}
