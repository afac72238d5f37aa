/*
 * Shows the popups that slide in or hold wheels, each opened by its own button. Action sheets and
 * pickers are plain calls with sample settings, and most results come back through `tell`, which
 * shows them in a toast. The panel and the drawer are part of this component's own tree instead:
 * one is opened through a ref, the other by state kept here.
 */
import {useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {wp} from '../../core/helpers/screen';
import {ActionSheet, type ActionSheetConfig} from '../ActionSheet';
import {PopuPanel, type PopuPanelHandle} from '../overlay/PopuPanel';
import {SidePanel} from '../overlay/SidePanel';
import {OrderCountInput} from '../ParameterStepper';
import {ExPicker} from '../pickers/ExPicker';
import {ExPickerTimer} from '../pickers/ExPickerTimer';
import {Note, Opener, Section, tell} from './parts';

/**
 * Both ends count: `numbers(1, 3)` gives 1, 2, 3, hence the `+ 1`. An end below the start gives an
 * empty list.
 */
const numbers = (from: number, to: number) => Array.from({length: to - from + 1}, (_, at) => from + at);
/**
 * Gives texts, not numbers: 9 becomes '09', and 10 stays '10'.
 */
const twoDigits = (from: number, to: number) => numbers(from, to).map((value) => String(value).padStart(2, '0'));

const CONDITIONS = [
  ['RSI', 'MACD', 'Bollinger Bands'],
  ['Profit', 'Loss'],
];
/**
 * Each key is both the button's label and its React key. The indexes count `options` from zero: in
 * "Many rows" the days fill 0 to 39, so 29 is "30 days" and 40 is "Cancel". Whoever changes the
 * number of rows must move `cancelButtonIndex` too.
 */
const SHEETS: Record<string, ActionSheetConfig> = {
  Rows: {
    options: ['15 minutes', '1 hour', 'Delete', 'Cancel'],
    selectButtonIndex: 1,
    destructiveButtonIndex: 2,
    cancelButtonIndex: 3,
  },
  Several: {
    title: 'Conditions',
    message: 'Choose one or two',
    options: CONDITIONS[0],
    selectButtonIndexs: [0],
    colorsValues: [undefined, '#2CBD82'],
    menuGroup: ['Entry', 'Exit'],
    // The lists stand in the order of `menuGroup`: 0 is Entry, with the same list as `options`,
    // and 1 is Exit.
    getMenuOptionsData: (tab) => CONDITIONS[tab],
    multiOkCancel: true,
  },
  'Many rows': {
    options: [...numbers(1, 40).map((day) => `${day} days`), 'Cancel'],
    selectButtonIndex: 29,
    cancelButtonIndex: 40,
  },
};

const LEVERAGE = {pickerData: numbers(1, 20).map((times) => `${times}X`), selectedValue: ['3X']};
/**
 * One object for each choice of the first wheel, its value being the list that belongs to it; '30'
 * is found only under Minutes.
 */
const LINKED: Record<string, string[]>[] = [{Minutes: ['1', '5', '15', '30']}, {Hours: ['1', '4']}, {Days: ['1']}];
/**
 * Six columns: day, month, year, hour, minute, second. The last three come from `[23, 59, 59]`,
 * each running from '00' to its limit. `selectedValue` keeps the same order and types, so the year
 * is a number and the others are padded texts.
 */
const DATE = {
  pickerData: [twoDigits(1, 31), twoDigits(1, 12), numbers(2023, 2027), ...[23, 59, 59].map((to) => twoDigits(0, to))],
  selectedValue: ['31', '01', 2025, '09', '30', '00'],
};

export function SheetSamples() {
  // The panel keeps its own open state; the ref gives the button its `show`.
  const panel = useRef<PopuPanelHandle>(null);
  // The drawer shows what this state says, so `onRequestClose` has to set it back to false, or it
  // would stay open.
  const [isDrawerOpen, setDrawerOpen] = useState(false);
  return (
    <>
      <Section title="Sheets">
        {Object.entries(SHEETS).map(([label, config]) => (
          <Opener key={label} label={label} open={() => ActionSheet.showActionSheetWithOptions(config, tell)} />
        ))}
        <Opener label="Panel" open={() => panel.current?.show()} />
        <Opener label="Drawer" open={() => setDrawerOpen(true)} />
        <PopuPanel ref={panel} title="Start robot">
          <View style={styles.content}>
            <Note>Pull this sheet down, or press beside it.</Note>
            <OrderCountInput range={{min: 1, max: 20, step: 1}} count={5} aria-label="Orders" />
          </View>
        </PopuPanel>
        <SidePanel visible={isDrawerOpen} edge="end" swipe width={wp(80)} onRequestClose={() => setDrawerOpen(false)}>
          <View style={styles.content}>
            <Note>Push this drawer aside, or press beside it.</Note>
          </View>
        </SidePanel>
      </Section>
      <Section title="Wheels">
        <Opener label="Wheel" open={() => ExPicker({...LEVERAGE, pickerTitleText: 'Leverage'})} />
        <Opener label="Linked" open={() => ExPicker({pickerData: LINKED, selectedValue: ['Minutes', '30']})} />
        <Opener label="Date" open={() => void ExPickerTimer({...DATE, pickerTitleText: 'Start', callback: tell})} />
      </Section>
    </>
  );
}

const styles = StyleSheet.create({content: {padding: 16, gap: 20}});
