/*
 * Lays out the buttons, controls, steppers, inputs and tabs with sample values, so that their
 * states can be seen and tried side by side. One flag drives the switch, checkbox, radio and sort
 * arrows together, so a tap on one shows in the others. The inputs share a single text in the same
 * way. Everything is local state and is gone when the page closes.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {ActivityIndicator} from '../kit/ActivityIndicator';
import {Checkbox} from '../kit/Checkbox';
import {Chip} from '../kit/Chip';
import {Radio} from '../kit/Radio';
import {DashedLine, Rule} from '../kit/Rule';
import {Slider} from '../kit/Slider';
import {SortArrows} from '../kit/SortArrows';
import {TextButton} from '../kit/TextButton';
import * as UiKit from '../kit/UiKit';
import {ZKTimeCountDownView} from '../kit/ZKTimeCountDownView';
import {OrderCountInput} from '../ParameterStepper';
import {useColours} from '../theme/useColours';
import {Note, Section, tell} from './parts';

/**
 * The title doubles as the key, so two tabs may not have the same title.
 */
const TABS = ['Favourites', 'Spot', 'Futures', 'Gainers', 'Losers', 'New'].map((title) => ({key: title, title}));

export function ControlSamples() {
  const [isOn, setOn] = useState(true);
  const [share, setShare] = useState(40);
  const [tab, setTab] = useState(0);
  // The initialiser runs once, at mounting, so both countdowns keep one end 90 seconds away.
  // Worked out in the render itself, the end would move on with each touch of the slider.
  const [ends] = useState(() => Date.now() + 90_000);
  // Checkbox and Radio take a word where the switch takes a boolean, so the flag is translated
  // once for both.
  const status = isOn ? 'checked' : 'unchecked';
  const toggle = () => setOn(!isOn);
  return (
    <>
      <Section title="Buttons">
        <UiKit.Button>Text</UiKit.Button>
        <UiKit.Button mode="contained">Contained</UiKit.Button>
        <UiKit.Button mode="contained" loading>
          Busy
        </UiKit.Button>
        <UiKit.Button mode="contained" disabled>
          Disabled
        </UiKit.Button>
        <TextButton textName="Selected" selector btnStyle={styles.choice} />
        <TextButton textName="Normal" textNameSub="second line" btnStyle={styles.choice} />
        <UiKit.IconButton icon="delete" aria-label="Delete" />
      </Section>
      <Section title="Controls">
        <UiKit.Switch value={isOn} onValueChange={setOn} aria-label="Switch" />
        <Checkbox status={status} onPress={toggle} aria-label="Checkbox" />
        <Radio status={status} onPress={toggle} aria-label="Radio" />
        <Chip icon="check">Chip</Chip>
        <SortArrows isUp={isOn} isDown={!isOn} />
        <ActivityIndicator />
        <ZKTimeCountDownView timeDiff={ends} />
        <ZKTimeCountDownView timeDiff={ends} customTextdesc="Again" />
        <UiKit.Divider />
        <Rule style={styles.wide} />
        <DashedLine />
        <Slider
          min={0}
          max={100}
          value={share}
          onChange={setShare}
          showLabel={String}
          label="Share"
          style={styles.wide}
        />
      </Section>
      <Steppers />
      <Inputs />
      <View style={styles.tabs}>
        <UiKit.TabPage
          navigationState={{index: tab, routes: TABS}}
          onIndexChange={setTab}
          renderScene={({route}) => <Note>{`Page ${route.title}`}</Note>}
        />
      </View>
    </>
  );
}

/**
 * Each stepper tries another edge. In the second, 2.5 plus a step of 0.1 would be 2.6, past the
 * maximum of 2.56. In the third, JavaScript itself writes the step as 1e-8, and the count is 1234
 * such steps. The last has no step and no buttons, and a press on its container is reported
 * instead.
 */
const Steppers = () => (
  <Section title="Steppers">
    <OrderCountInput range={{min: 1, max: 20, step: 1}} count={5} aria-label="Orders" />
    <OrderCountInput range={{min: 0, max: 2.56, step: 0.1}} count={2.5} showPercent aria-label="Ratio" />
    <OrderCountInput range={{min: 1e-8, max: 1, step: 1e-8}} count={0.00001234} showPrice aria-label="Price" />
    <OrderCountInput
      range={{min: 1, max: 9}}
      count={1}
      isRead
      showControlBtns={false}
      onContainerPress={() => tell('read only')}
      aria-label="Fixed"
    />
  </Section>
);

function Inputs() {
  const colours = useColours();
  // Shared by all three inputs: typing in one changes the others, and the placeholders show only
  // once it is cleared.
  const [text, setText] = useState('secret');
  const [isShown, setShown] = useState(false);
  // The starting text has 6 characters, so the error shows from the first render; two more make it
  // go.
  const isShort = text.length < 8;
  // What the three inputs have in common. The clear button is asked for only while there is text
  // to clear.
  const field = {
    value: text,
    onChangeText: setText,
    clearProp: {isShowClear: text !== '', onClearPress: () => setText('')},
    containerStyle: styles.wide,
    style: {backgroundColor: colours.background, color: colours.lv1_title},
  };
  // The common props are spread first, so a prop written after them wins. For 'secret' the length
  // condition fails and the lowercase one passes; both are tested again at each keystroke.
  return (
    <Section title="Inputs">
      <UiKit.PasswordInput
        {...field}
        placeholder="Password"
        secureTextEntry={!isShown}
        textSecureEntryProp={{isShow: true, isShowPassword: isShown, onPress: () => setShown(!isShown)}}
        error={isShort}
        errorMsg={isShort ? 'The password is too short' : ''}
        mutiConditionClip={[
          {isPass: !isShort, msg: 'Password length should be 8-32 characters'},
          {isPass: /[a-z]/.test(text), msg: 'Must contain lowercase letters'},
        ]}
      />
      <UiKit.Googleinputs {...field} placeholder="Authenticator code" />
      <UiKit.Input {...field} placeholder="Account" />
    </Section>
  );
}

/**
 * `tabs` gives the tab page a fixed height of 100, whatever its scene holds.
 */
const styles = StyleSheet.create({
  tabs: {height: 100},
  choice: {height: 40, paddingHorizontal: 14, borderRadius: 20},
  wide: {width: '100%'},
});
