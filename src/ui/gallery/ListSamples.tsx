/*
 * Shows the pieces around a list in their different states, and a working list inside a panel that
 * opens through its ref. LongList plays the service with a timer: it sets a loading state, then
 * 600 ms later the new number of rows and the state that follows from it.
 */
import {useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {KitButton} from '../kit/KitButton';
import {ListEmptyComponent} from '../lists/ListEmptyComponent';
import {ListFooter} from '../lists/ListFooter';
import {ListUnLoginComponent} from '../lists/ListUnLoginComponent';
import {RefreshListView, RefreshState} from '../lists/RefreshListView';
import {SocialJoinButtons} from '../lists/SocialJoinButtons';
import {PopuPanel, type PopuPanelHandle} from '../overlay/PopuPanel';
import {Opener, Section, tell} from './parts';

const FOOTERS = [RefreshState.FooterRefreshing, RefreshState.NoMoreData, RefreshState.Failure, RefreshState.EmptyData];

export function ListSamples() {
  const panel = useRef<PopuPanelHandle>(null);
  return (
    <Section title="Lists">
      <Opener label="List of 500" open={() => panel.current?.show()} />
      <View style={styles.wide}>
        {FOOTERS.map((state) => (
          <ListFooter key={state} state={state} onPress={() => tell('again')} />
        ))}
      </View>
      <ListEmptyComponent isImage msgTip="No data" />
      <ListUnLoginComponent />
      <View style={[styles.wide, styles.social]}>
        <SocialJoinButtons />
      </View>
      <PopuPanel ref={panel} height={0.8} title="500 rows">
        <LongList />
      </PopuPanel>
    </Section>
  );
}

/**
 * Rows added by one load; the list ends at five times this.
 */
const PAGE = 100;

function LongList() {
  const [state, setState] = useState(RefreshState.Idle);
  const [count, setCount] = useState(PAGE);
  // Serves both ends of the list, and `next` tells which one asked. A refresh from the top goes
  // back to 100 rows; a load at the bottom adds 100, so the fourth one reaches 500 and ends in
  // NoMoreData.
  const load = (next: RefreshState) => {
    setState(next);
    setTimeout(() => {
      const rows = next === RefreshState.HeaderRefreshing ? PAGE : count + PAGE;
      setCount(rows);
      setState(rows >= 5 * PAGE ? RefreshState.NoMoreData : RefreshState.Idle);
    }, 600);
  };
  return (
    <RefreshListView
      data={Array.from({length: count}, (_, index) => `Row ${index + 1}`)}
      keyExtractor={String}
      refreshState={state}
      onHeaderRefresh={load}
      onFooterRefresh={load}
      renderItem={row}
    />
  );
}

/**
 * Kept outside the component, so the list gets the same function at each render.
 */
const row = ({item}: {item: string}) => (
  <KitButton style={styles.row} onPress={() => tell(item)}>
    {item}
  </KitButton>
);

const styles = StyleSheet.create({
  wide: {width: '100%'},
  social: {height: 120},
  row: {height: 50},
});
