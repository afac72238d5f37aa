/*
 * Shows the kit's parts in sections, mostly as buttons that open something and report its result
 * in a toast. The outer component only holds the theme switch, so that it outlives the content,
 * which is mounted anew at each switch. The content keeps the state of the inputs and opens its
 * two panels through refs. The long list inside the second panel loads its rows from a timer,
 * without any service.
 */
import {useEffect, useRef, useState, type ReactNode} from 'react';
import {ScrollView, StyleSheet, View} from 'react-native';

import {ActionSheet} from '../ActionSheet';
import {Alert} from '../Alert';
import {AlertEx} from '../AlertEx';
import {ListEmptyComponent} from '../lists/ListEmptyComponent';
import {ListUnLoginComponent} from '../lists/ListUnLoginComponent';
import {RefreshListView, RefreshState} from '../lists/RefreshListView';
import {PopuPanel, type PopuPanelHandle} from '../overlay/PopuPanel';
import {OrderCountInput} from '../ParameterStepper';
import {Text} from '../Text';
import {putThemes, themes} from '../theme/colours';
import {useColours} from '../theme/useColours';
import {Toast} from '../Toast';
import {ActivityIndicator} from './ActivityIndicator';
import {Checkbox} from './Checkbox';
import {Chip} from './Chip';
import {TextButton} from './TextButton';
import * as UiKit from './UiKit';
import {ZKTimeCountDownView} from './ZKTimeCountDownView';

/** Every dialog, sheet, list and control on one page, to look at while working on them. Not part of the app. */
export default function KitPage() {
  const {turns, turn} = useOtherLook();
  // A new key makes React drop the old Kit and mount another, so everything is drawn again in the
  // new colours. Its state starts over as well: the password is 'secret' again and the countdown
  // gets a new end.
  return <Kit key={turns} onTurn={turn} />;
}

/** Exchanges the light and the dark colours of the whole app, popups too: most editions have no light look to choose. */
function useOtherLook() {
  const [turns, setTurns] = useState(0);
  // A ref, not state: the cleanup below is made at the first render and must still read the latest
  // value when the page closes.
  const isTurned = useRef(false);
  // After an odd number of calls `isTurned` is true, after an even number false.
  const exchange = () => {
    putThemes(themes.dark_theme, themes.light_theme);
    isTurned.current = !isTurned.current;
  };
  // Leaving the page after an odd number of turns exchanges the colours once more, so the app gets
  // its own look back. The list must stay empty: `exchange` is a new function at each render, and
  // as a dependency it would run the cleanup after every turn and undo it.
  useEffect(() => () => (isTurned.current ? exchange() : undefined), []);
  // The colours are exchanged before the count changes, so the Kit mounted for the new count
  // already finds them.
  const turn = () => {
    exchange();
    setTurns(turns + 1);
  };
  return {turns, turn};
}

function Kit({onTurn}: {onTurn: () => void}) {
  const colours = useColours();
  // Shared by the Switch and the Checkbox, so that either one moves the other.
  const [on, setOn] = useState(true);
  // Six characters without a capital: the input opens with its error shown and both rules unmet.
  // From eight characters on, the error goes.
  const [password, setPassword] = useState('secret');
  // Feeds both `secureTextEntry` and the eye's icon, which must change together.
  const [shown, setShown] = useState(false);
  const [tab, setTab] = useState(0);
  // The moment 90 seconds after mounting, not a length of time. Worked out at each render it would
  // keep moving away, and the countdown would never come nearer to its end.
  const [ends] = useState(() => Date.now() + 90_000);
  const panel = useRef<PopuPanelHandle>(null);
  const listPanel = useRef<PopuPanelHandle>(null);
  // Takes whatever a dialog or sheet answers. For undefined, JSON.stringify gives undefined, and
  // the toast reads "Result: undefined".
  const say = (result: unknown) => Toast.show(`Result: ${JSON.stringify(result)}`);
  // The label is also the key, so two buttons in one section need different labels.
  const open = (label: string, onPress: () => void) => (
    <UiKit.Button key={label} mode="outlined" onPress={onPress}>
      {label}
    </UiKit.Button>
  );
  const info = {code: 0, updatetype: 0, url: 'https://example.com', ver: '3.3.0', descMsg: 'Faster lists.\nNew signals.'};
  return (
    <ScrollView style={{backgroundColor: colours.background}} contentContainerStyle={styles.page}>
      <Section title="Look">{open('Other theme', onTurn)}</Section>
      <Section title="Dialogs">
        {open('Alert', () => void Alert.alert({message: 'Delete this bot and its history?'}).then(say))}
        {open('Help tip', () => void AlertEx.ShowHelpTips('The bot buys more when the price falls by this much.').then(say))}
        {open('Update', () => void AlertEx.ShowAlertUpdatePnl(info).then(say))}
        {open('Fee rate', () => void AlertEx.showExchangeFreeSetPnl(1, 0.05).then(say))}
        {open('Code', () => void AlertEx.AlertSafeAuth().then(say))}
        {open('Favourite', () =>
          void AlertEx.ShowAddFavrtTips({rectangle: {x: 150, y: 300, width: 80, height: 20}}).then(say))}
      </Section>
      <Section title="Toasts">
        {open('Toast', () => Toast.show('Copy completed'))}
        {open('Success', () => Toast.showSuccess('Saved'))}
        {open('Failure', () => Toast.showFail('The service refused the change'))}
        {open('Loading', () => void Toast.showLoading('Loading...', 3000).then(say))}
      </Section>
      <Section title="Sheets">
        {open('Rows', () =>
          ActionSheet.showActionSheetWithOptions(
            {options: ['15 minutes', '1 hour', '1 day', 'Cancel'], cancelButtonIndex: 3, selectButtonIndex: 1},
            say,
          ))}
        {open('Several', () =>
          ActionSheet.showActionSheetWithOptions(
            {
              title: 'Conditions',
              options: ['RSI', 'MACD', 'Bollinger Bands', 'Cancel'],
              cancelButtonIndex: 3,
              selectButtonIndexs: [0],
              menuGroup: ['Entry', 'Exit'],
              // This `tab` is the sheet's argument and hides the page's state of the same name. A
              // falsy one, such as 0, gets the same rows as `options`.
              getMenuOptionsData: (tab) => (tab ? ['Profit', 'Loss', 'Cancel'] : ['RSI', 'MACD', 'Bollinger Bands', 'Cancel']),
              multiOkCancel: true,
            },
            say,
          ))}
        {open('Panel', () => panel.current?.show())}
        {open('List of 500', () => listPanel.current?.show())}
      </Section>
      <Section title="Controls">
        <TextButton textName="Selected" selector btnStyle={styles.small} />
        <TextButton textName="Normal" btnStyle={styles.small} />
        <UiKit.Switch value={on} onValueChange={setOn} aria-label="Switch" />
        <Checkbox status={on ? 'checked' : 'unchecked'} onPress={() => setOn(!on)} aria-label="Checkbox" />
        <Chip icon="check">Chip</Chip>
        <ActivityIndicator />
        <ZKTimeCountDownView timeDiff={ends} />
      </Section>
      <Section title="Steppers">
        <OrderCountInput range={{min: 1, max: 20, step: 1}} count={5} aria-label="Orders" />
        <OrderCountInput range={{min: 0, max: 2.56, step: 0.1}} count={2.5} showPercent aria-label="Ratio" />
        <OrderCountInput range={{min: 1, max: 1, step: 1}} count={1} isRead showControlBtns={false} aria-label="Fixed" />
      </Section>
      <Section title="Inputs">
        <UiKit.PasswordInput
          containerStyle={styles.wide}
          value={password}
          onChangeText={setPassword}
          secureTextEntry={!shown}
          placeholder="Password"
          textSecureEntryProp={{isShow: true, isShowPassword: shown, onPress: () => setShown(!shown)}}
          error={password.length < 8}
          errorMsg={password.length < 8 ? 'The password is too short' : ''}
          mutiConditionClip={[
            {isPass: password.length >= 8, msg: 'Password length should be 8-32 characters'},
            {isPass: /[A-Z]/.test(password), msg: 'Must contain uppercase letters'},
          ]}
        />
        <UiKit.Input
          containerStyle={styles.wide}
          placeholder="Account"
          clearProp={{isShowClear: true, onClearPress: () => {}}}
        />
      </Section>
      <View style={styles.tabs}>
        <UiKit.TabPage
          navigationState={{index: tab, routes: TABS}}
          onIndexChange={setTab}
          renderScene={({route}) => <Text style={{color: colours.lv1_title}}>{`Page ${route.title}`}</Text>}
        />
      </View>
      <Section title="Placeholders">
        <ListEmptyComponent isImage msgTip="No data" />
        <ListUnLoginComponent />
      </Section>
      <PopuPanel ref={panel} title="Start robot" containerStyle={{backgroundColor: colours.background}}>
        <View style={styles.page}>
          <Text style={{color: colours.lv1_title}}>Pull this sheet down, or press beside it.</Text>
          <OrderCountInput range={{min: 1, max: 20, step: 1}} count={5} aria-label="Orders" />
        </View>
      </PopuPanel>
      <PopuPanel ref={listPanel} height={0.8} title="500 rows" containerStyle={{backgroundColor: colours.background}}>
        <LongList />
      </PopuPanel>
    </ScrollView>
  );
}

/**
 * A heading over a row that wraps, so a section takes any number of controls; one that needs a
 * whole line asks for the full width itself.
 */
function Section({title, children}: {title: string; children: ReactNode}) {
  const colours = useColours();
  return (
    <View style={styles.section}>
      <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
        {title}
      </Text>
      <View style={styles.items}>{children}</View>
    </View>
  );
}

/**
 * Each title is its route's key too, so no title may occur twice. Made outside the component, the
 * routes stay the same objects from render to render.
 */
const TABS = ['Favourites', 'Spot', 'Futures', 'Gainers', 'Losers', 'New'].map((title) => ({key: title, title}));

/**
 * Rows that one load adds. The list ends at five times this number, the 500 that its button and
 * title promise.
 */
const PAGE = 100;

function LongList() {
  const colours = useColours();
  const [state, setState] = useState(RefreshState.Idle);
  const [count, setCount] = useState(PAGE);
  // Serves both the pull at the top and the end of the list, told apart by `next`. The state is
  // set at once, so the list can show that it is loading, and the timer plays the answer 600 ms
  // later.
  const load = (next: RefreshState) => {
    setState(next);
    setTimeout(() => {
      // A refresh goes back to the first 100 rows; any other load adds 100. From 100 rows the
      // fourth load gives 400 + 100 = 500, which sets NoMoreData. A refresh after that yields 100
      // and Idle, so loading can start again.
      const rows = next === RefreshState.HeaderRefreshing ? PAGE : count + PAGE;
      setCount(rows);
      setState(rows >= 5 * PAGE ? RefreshState.NoMoreData : RefreshState.Idle);
    }, 600);
  };
  // The rows are the numbers from 1 to `count`, and each number is its own key. `String` reads its
  // first argument only, so an index passed beside the item changes nothing.
  return (
    <RefreshListView
      data={Array.from({length: count}, (_, index) => index + 1)}
      keyExtractor={String}
      refreshState={state}
      onHeaderRefresh={load}
      onFooterRefresh={load}
      renderItem={({item}) => (
        <UiKit.Button style={styles.row} labelStyle={{color: colours.lv1_title}} onPress={() => Toast.show(`Row ${item}`)}>
          {`Row ${item}`}
        </UiKit.Button>
      )}
    />
  );
}

const styles = StyleSheet.create({
  page: {padding: 16, gap: 20},
  tabs: {height: 120},
  section: {gap: 10},
  title: {fontSize: 16, fontWeight: 'bold'},
  items: {flexDirection: 'row', flexWrap: 'wrap', gap: 10, alignItems: 'center'},
  small: {height: 36, paddingHorizontal: 14, borderRadius: 18},
  wide: {width: '100%'},
  row: {height: 50, borderRadius: 0},
});
