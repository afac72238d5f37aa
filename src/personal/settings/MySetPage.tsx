/*
 * Draws the settings page as a column of menu rows, leaving out the language row unless SetManager
 * allows it. The rows read their values from the shared SetManager and ServerInterfaceManager
 * objects. Writing to those objects goes past React, so three rows also hold a copy in state,
 * which makes them redraw. The colour row flips its value at a tap; the others open a list through
 * offerChoice. Language and time zone then go on to settingChanges, as they need more than a plain
 * write.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {isVESPRA} from '../../core/config';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {RedGreen, SetManager, type RouteName} from '../../core/SetManager';
import {languageChoices} from '../../i18n/languageChoices';
import {LANAGER_STR} from '../../i18n/lookup';
import {languageName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Layout} from '../../ui/kit/Layout';
import {ScrollView} from '../../ui/kit/ScrollView';
import {SwitchSign} from '../../ui/kit/Switch';
import {offerChoice} from '../../ui/offerChoice';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {RowRule} from '../InfoRow';
import {MenuRow} from '../menu/MenuRow';
import {changeLanguage, changeTimeZone} from './settingChanges';
import {startTabChoices, startTabLabel, timeZoneChoices} from './settingChoices';

/** Colours of rises and falls, language, start tab and time zone. */
export default function MySetPage() {
  return (
    <Layout>
      <ScrollView contentContainerStyle={styles.page}>
        <ColourRow />
        <RowRule />
        {SetManager.instance.isShowLang && (
          <>
            <LanguageRow />
            <RowRule />
          </>
        )}
        <StartTabRow />
        <RowRule />
        <TimeZoneRow />
        <RowRule />
      </ScrollView>
    </Layout>
  );
}

function ColourRow() {
  const settings = SetManager.instance;
  const [colours, setColours] = useState(settings.currRedGreen);
  // Switch, picture and next value all follow from this: with GreenRed held the switch is on
  // beside 'greenadd', and a tap writes RedGreen.
  const isGreenRise = colours === RedGreen.GreenRed;
  const change = () => {
    settings.currRedGreen = isGreenRise ? RedGreen.RedGreen : RedGreen.GreenRed;
    // Read back after the write, so the row shows what SetManager now holds.
    setColours(settings.currRedGreen);
  };
  const end = (
    <View style={styles.value}>
      <Picture source={getImgByName(isGreenRise ? 'greenadd' : 'redadd')} resizeMode="contain" style={styles.colours} />
      <SwitchSign value={isGreenRise} />
    </View>
  );
  return (
    <MenuRow icon="red_green" text={LANAGER_STR('my_set_currRedGreen')} isOn={isGreenRise} onPress={change} end={end} />
  );
}

function LanguageRow() {
  const {lang} = SetManager.instance;
  const choose = () =>
    offerChoice({
      choices: languageChoices(),
      textOf: languageName,
      selected: lang,
      // The row doesn't wait. On success changeLanguage itself moves on to Home; when it returns
      // false the page stays as it is.
      onChoose: (code) => void changeLanguage(code),
    });
  return <ValueRow icon="language" text="my_set_currLanguage" value={languageName(lang)} onPress={choose} />;
}

function StartTabRow() {
  const settings = SetManager.instance;
  const [route, setRoute] = useState(settings.initialRouteName);
  // Two steps: the tab gives a text key, the key gives the text. They can differ, as Signal has
  // the key 'backtest_order_letter'.
  const nameOf = (tab: RouteName) => LANAGER_STR(startTabLabel(tab));
  const choose = () =>
    offerChoice({
      title: LANAGER_STR('my_set_initialRouteName'),
      choices: startTabChoices(),
      textOf: nameOf,
      selected: route,
      onChoose: (tab) => {
        settings.initialRouteName = tab;
        // Without this the row would go on showing the former tab, and the list would mark it as
        // selected.
        setRoute(tab);
      },
    });
  return <ValueRow icon="launcher" text="my_set_initialRouteName" value={nameOf(route)} onPress={choose} />;
}

function TimeZoneRow() {
  const [zone, setZone] = useState(ServerInterfaceManager.ins.TimeZone);
  // Sent even if it stands here already: the service may have refused it, or another tab may have changed it since.
  const change = (next: string) => {
    // Shown at once, before the service answers. What timezoneSet throws is caught in
    // changeTimeZone and told by a toast.
    setZone(next);
    void changeTimeZone(next);
  };
  const device = UtilTimeEx.getSystemUtcHourStr();
  // The zones are compared as strings, so `device` must be written as in the list. For a device in
  // 'UTC+8' that row alone gets the note in brackets; 'UTC+7' reads "UTC+7, 00:00".
  const textOf = (choice: string) =>
    choice === device ? `${choice}, 00:00  (${LANAGER_STR('my_set_time_zone_current')})` : `${choice}, 00:00`;
  const choose = () =>
    offerChoice({
      title: `UTC ${LANAGER_STR('my_set_time_zone_title')}`,
      message: isVESPRA() ? '' : LANAGER_STR('my_set_time_zone_tips'),
      choices: timeZoneChoices(device),
      textOf,
      selected: zone,
      onChoose: change,
    });
  return <ValueRow icon="time_zone" text="my_set_time_zone_title" value={zone} onPress={choose} />;
}

interface ValueRowProps {
  icon: string;
  /** Key of the label. */
  text: TextKey;
  /**
   * Drawn as it comes, unlike `text`: the caller looks up any translation first.
   */
  value: string;
  onPress: () => void;
}

function ValueRow({icon, text, value, onPress}: ValueRowProps) {
  const colours = useColours();
  const end = (
    <View style={styles.value}>
      <Text numberOfLines={1} style={{color: colours.lv2_title}}>
        {value}
      </Text>
      <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />
    </View>
  );
  return <MenuRow icon={icon} text={LANAGER_STR(text)} onPress={onPress} end={end} />;
}

const styles = StyleSheet.create({
  page: {paddingBottom: 24},
  value: {flexDirection: 'row', alignItems: 'center', gap: 8, maxWidth: '55%'},
  colours: {width: 24, height: 24},
  arrow: {width: 16, height: 16},
});
