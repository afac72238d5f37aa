import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {CFG} from '../core/config';
import {KitButton} from '../ui/kit/KitButton';
import type {ScreenProps} from '../ui/navigationTypes';
import {HomeScreen} from './HomeScreen';
import {MarketsPage} from './MarketsPage';

const HOSTS = {Home: HomeScreen, Markets: MarketsPage};

/** For development builds: Home and Markets with every type of tab, also those that no user's list holds. */
export default function AllMarketTabs({navigation}: ScreenProps) {
  const [name, setName] = useState<keyof typeof HOSTS>('Markets');
  const Host = HOSTS[name];
  const other = name === 'Home' ? 'Markets' : 'Home';
  return (
    <View style={styles.screen}>
      <KitButton onPress={() => setName(other)}>{`${name}: show ${other}`}</KitButton>
      <Host tabs={CFG.MARKET_LIST} navigation={navigation} />
    </View>
  );
}

const styles = StyleSheet.create({screen: {flex: 1}});
