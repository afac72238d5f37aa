/*
 * Hands the market tabs and the navigation on to the home screen.
 */
import type {ScreenProps} from '../ui/navigationTypes';
import {HomeScreen} from './HomeScreen';
import {useHome} from './marketTabs';

export default function Home({navigation}: ScreenProps) {
  return <HomeScreen tabs={useHome().data} navigation={navigation} />;
}
