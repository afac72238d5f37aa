/*
 * Holds what the sample pages share: a page that can switch its theme, titled sections, notes, and
 * buttons that open a sample. The page keeps the theme in its own state and gives it to everything
 * below through `DarkLightContext`, and also sends it to the store. Results travel from `Opener`
 * to `tell`, which shows them in a toast.
 */
import {useState, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {useDispatch} from 'react-redux';

import {setIsFollowSystem, toggleTheme} from '../../core/store/slices/theme';
import {KitButton} from '../kit/KitButton';
import {ScrollView} from '../kit/ScrollView';
import {Text} from '../Text';
import {coloursOf} from '../theme/colours';
import {DarkLightContext, useColours, useThemeName} from '../theme/useColours';
import {Toast} from '../Toast';

/** A page of samples in either theme. Popups follow only in the edition that may be light. */
export function GalleryPage({children}: {children: ReactNode}) {
  const dispatch = useDispatch();
  // The hook runs at each render, but only its first answer counts. Later changes of the theme
  // elsewhere don't reach this page.
  const [theme, setTheme] = useState(useThemeName());
  const turn = () => {
    const other = theme === 'dark' ? 'light' : 'dark';
    setTheme(other);
    dispatch(toggleTheme(other));
    // The theme is now one chosen by hand, so following the system is switched off along with it.
    dispatch(setIsFollowSystem(false));
  };
  // The background comes from `coloursOf(theme)`, because a component that provides a context
  // can't read its own value from it: a hook here would see the one from further up.
  return (
    <DarkLightContext value={theme}>
      <ScrollView style={{backgroundColor: coloursOf(theme).background}} contentContainerStyle={styles.page}>
        <Opener label="Other theme" open={turn} />
        {children}
      </ScrollView>
    </DarkLightContext>
  );
}

export function Section({title, children}: {title: string; children: ReactNode}) {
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

export const Note = ({children}: {children: string}) => <Text style={{color: useColours().lv1_title}}>{children}</Text>;

/**
 * Takes any number of results, so it can serve as a callback as it is: `tell('a', 1)` shows
 * `Result: ["a",1]`. Undefined results show as null.
 */
export const tell = (...results: unknown[]) => Toast.show(`Result: ${JSON.stringify(results)}`);

/** A button that opens something; what a promise of it gives is told. */
export function Opener({label, open}: {label: string; open: () => unknown}) {
  const press = () => {
    const result = open();
    // Only promises are reported. What other calls return is dropped, so a sample with a callback
    // can put `void` before its call and be told once.
    if (result instanceof Promise) void result.then(tell);
  };
  return (
    <KitButton mode="outlined" labelStyle={styles.label} onPress={press}>
      {label}
    </KitButton>
  );
}

const styles = StyleSheet.create({
  page: {padding: 16, gap: 20},
  section: {gap: 10},
  title: {fontSize: 16, fontWeight: 'bold'},
  items: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, alignItems: 'center'},
  label: {fontSize: 14},
});
