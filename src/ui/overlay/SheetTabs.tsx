/*
 * Draws one pressable tab per label in a strip that scrolls sideways. The owner keeps the open
 * tab: a press only reports its index through `onOpen`, and the highlight moves when `current`
 * comes back changed.
 */
import {StyleSheet, View} from 'react-native';

import {Pressable} from '../kit/Pressable';
import {ScrollView} from '../kit/ScrollView';
import {Text} from '../Text';
import {useColours, useThemeName} from '../theme/useColours';

interface SheetTabsProps {
  /**
   * The labels serve as React keys too, so they must differ from one another.
   */
  tabs: string[];
  /**
   * Index into `tabs`; a value outside the list highlights none.
   */
  current: number;
  onOpen: (tab: number) => void;
}

/** The strip of tabs above the rows of an action sheet. */
export function SheetTabs({tabs, current, onOpen}: SheetTabsProps) {
  const colours = useColours();
  // On the light sheet the pale letters couldn't be read.
  const restColour = useThemeName() === 'light' ? colours.lv1_title : 'rgba(233,234,236, 1)';
  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.tabs}>
      {tabs.map((tab, index) => {
        const isCurrent = index === current;
        return (
          <Pressable
            key={tab}
            role="tab"
            aria-selected={isCurrent}
            hitSlop={4}
            onPress={() => onOpen(index)}
            style={styles.slot}>
            <View style={[styles.tab, {backgroundColor: isCurrent ? colours.primary : 'rgba(118, 125, 255, 0.25)'}]}>
              <Text style={[styles.text, {color: isCurrent ? colours.textinput_input_color : restColour}]}>{tab}</Text>
            </View>
            <View style={[styles.pointer, {borderTopColor: isCurrent ? colours.searchfor : 'transparent'}]} />
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

/**
 * `flexGrow: 1` on the content and the slots lets a few tabs fill the width, while many overflow
 * and scroll. The pointer is a box without content whose borders form a triangle 10 wide and 5
 * high, pointing down. Tabs at rest keep it in transparent form, so all slots have the same
 * height.
 */
const styles = StyleSheet.create({
  strip: {flexGrow: 0, flexShrink: 0},
  tabs: {flexGrow: 1, paddingHorizontal: 12, paddingTop: 12, gap: 8},
  slot: {flexGrow: 1, alignItems: 'center'},
  tab: {
    alignSelf: 'stretch',
    height: 37,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
  text: {fontSize: 14, fontWeight: 'bold'},
  pointer: {
    borderWidth: 5,
    borderBottomWidth: 0,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    marginBottom: 5,
  },
});
