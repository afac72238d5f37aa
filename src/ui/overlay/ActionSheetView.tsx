/*
 * Draws an action sheet from a configuration: optional tabs, a heading, scrolling rows, a separate
 * cancel row and an optional pair of buttons. Rows, cancel index and marked rows are copied into
 * state, since tabs and taps change them. A tap goes through `tapRow`, which decides whether it
 * does nothing, changes the marks or closes. Closing only reports through `callback`; the sheet
 * slides away once the owner sets `closing`, and `onClosed` is handed to the sliding sheet.
 */
import {useRef, useState} from 'react';
import {StyleSheet, useWindowDimensions, View, type LayoutChangeEvent, type ScrollView as Scroller} from 'react-native';

import {useSafeAreaInsets} from '../../platform/safeArea';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ActionSheetConfig, CloseSheet} from '../ActionSheet';
import {ScrollView} from '../kit/ScrollView';
import {Text} from '../Text';
import {hairlines} from '../theme/hairlines';
import {useColours} from '../theme/useColours';
import {ALERT_BTN_TYPE} from './alertButtons';
import {getSafeAreaInset, isLandscape} from './device';
import {RoundButton} from './RoundButton';
import {SheetRow} from './SheetRow';
import {firstSelection, tapRow} from './sheetSelection';
import {SheetTabs} from './SheetTabs';
import {SlidingSheet} from './SlidingSheet';

interface ActionSheetViewProps {
  config: ActionSheetConfig;
  /**
   * Gets the index of a row or the code of a button, together with the marked rows.
   */
  callback: CloseSheet;
  /** The result is told and the sheet slides away. */
  closing?: boolean;
  onClosed?: () => void;
}

export function ActionSheetView({config, callback, closing = false, onClosed}: ActionSheetViewProps) {
  const colours = useColours();
  const sheetStyle = useSheetFrame();
  // The configuration gives only the starting value: a new `config` on a mounted sheet doesn't
  // replace the rows, the cancel index or the marks.
  const [options, setOptions] = useState(config.options);
  const [cancelIndex, setCancelIndex] = useState(config.cancelButtonIndex);
  const [selected, setSelected] = useState(() => firstSelection(config));
  const [tab, setTab] = useState(0);

  const scroller = useRef<Scroller>(null);
  /** A long sheet opens with its selected row in sight. */
  const reveal = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    // Half the greatest height is taken off so that the row lands near the middle. With a limit of
    // 600, a row at 900 scrolls to 600, while one at 100 would give -200 and is held at 0.
    scroller.current?.scrollTo({y: Math.max(0, layout.y - sheetStyle.maxHeight / 2), animated: false});
  };

  const tap = (index: number) => {
    const outcome = tapRow(index, selected, cancelIndex, config);
    if (!outcome) return;
    if ('close' in outcome) {
      // The marks on screen are cleared for -1, but the callback still gets the selection that
      // came with the outcome.
      if (outcome.close === -1) setSelected([]);
      callback(outcome.close, outcome.selection);
      return;
    }
    // Without `close` the sheet stays open, and `changeData` hears the new marks straight away.
    setSelected(outcome.selection);
    config.changeData?.(outcome.selection);
  };

  const openTab = (next: number) => {
    const rows = config.getMenuOptionsData?.(next);
    // If there is no loader, or it doesn't return a list, the current tab and its rows stay.
    if (!Array.isArray(rows)) return;
    setOptions(rows);
    setTab(next);
    // A tab's rows bring their cancel row last, so 6 rows put it at 5. An absent cancel row, or
    // one at index 0, is left as it is.
    if (cancelIndex !== undefined && cancelIndex > 0) setCancelIndex(rows.length - 1);
  };

  // `index` counts within `options`, cancel row included, because taps, marks and the cancel check
  // all use that count.
  const row = (index: number, isFirst = false) => (
    <SheetRow
      text={options[index]}
      index={index}
      config={config}
      isCancel={index === cancelIndex}
      isFirst={isFirst}
      selected={selected.includes(index)}
      onPress={() => tap(index)}
      close={callback}
    />
  );
  const rule = <View style={[styles.rule, {backgroundColor: colours.assist_line}]} />;
  const hasTitle = Boolean(config.title || config.message);
  // The indices are taken before filtering, so the rows keep their numbers: 4 options with the
  // cancel row at 1 leave 0, 2 and 3.
  const rows = options.map((_, index) => index).filter((index) => index !== cancelIndex);

  // A request to close, such as the back button, reports the cancel index, which may be undefined.
  // The `in` test further down skips the cancel section when that index lies outside the rows. The
  // first row is told that it is first only when no heading stands above it, and it then has no
  // rule over it either.
  return (
    <SlidingSheet
      visible={!closing}
      onClosed={onClosed}
      onRequestClose={() => callback(cancelIndex, selected)}
      backdropColor={colours.masking_layer_bgcolor}
      backdropOpacity={1}
      label={config.title || config.message || LANAGER_STR('common_options')}
      style={[styles.sheet, {backgroundColor: colours.block}, sheetStyle]}>
      {config.menuGroup && <SheetTabs tabs={config.menuGroup} current={tab} onOpen={openTab} />}
      <ScrollView ref={scroller} style={[styles.section, {backgroundColor: colours.background}]} bounces={false}>
        {hasTitle && (
          <View style={styles.heading}>
            {config.title ? (
              <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
                {config.title}
              </Text>
            ) : null}
            {config.message ? <Text style={[styles.message, {color: colours.lv1_title}]}>{config.message}</Text> : null}
          </View>
        )}
        {rows.map((index, place) => (
          <View key={index} onLayout={index === config.selectButtonIndex ? reveal : undefined}>
            {(place > 0 || hasTitle) && rule}
            {row(index, place === 0 && !hasTitle)}
          </View>
        ))}
      </ScrollView>
      {cancelIndex !== undefined && cancelIndex in options && (
        <View style={[styles.cancelSection, {backgroundColor: colours.background}]}>{row(cancelIndex)}</View>
      )}
      {config.multiOkCancel && (
        <>
          {rule}
          <View style={[styles.pair, {backgroundColor: colours.background}]}>
            <RoundButton
              label={LANAGER_STR('common_cancel')}
              color={colours.share_color}
              backgroundColor={colours.button_bottom_bgcolor1}
              onPress={() => callback(ALERT_BTN_TYPE.CANCEL, selected)}
            />
            <RoundButton
              label={LANAGER_STR('common_ok')}
              color={colours.secondary}
              backgroundColor={colours.searchfor}
              onPress={() => callback(ALERT_BTN_TYPE.OK, selected)}
            />
          </View>
        </>
      )}
    </SlidingSheet>
  );
}

/** Where the sheet may lie: clear of the unsafe edges, and narrower on a phone that lies on its side. */
function useSheetFrame() {
  const window = useWindowDimensions();
  const measured = useSafeAreaInsets();
  const byDevice = getSafeAreaInset();
  // The larger inset wins, so an edge that one source reports as 0 is still kept clear if the
  // other knows it.
  const top = Math.max(measured.top, byDevice.top);
  const bottom = Math.max(measured.bottom, byDevice.bottom);
  // On its side, a window of 800 by 360 gives a width of 340, as 360 - 20 exceeds a third of 800.
  return {
    paddingBottom: bottom,
    // A strip stays free above a long sheet, for the tap that closes it.
    maxHeight: window.height - top - 44,
    width: isLandscape() ? Math.max(window.width / 3, window.height - 20) : ('100%' as const),
  };
}

/**
 * The section is as high as its rows and is the part that shrinks when the sheet reaches its
 * greatest height. The rows then scroll, while the cancel row and the buttons stay in sight.
 */
const styles = StyleSheet.create({
  sheet: {alignSelf: 'center', maxWidth: '100%', borderTopLeftRadius: 8, borderTopRightRadius: 8},
  section: {borderRadius: 8, flexGrow: 0, flexShrink: 1},
  cancelSection: {marginTop: 16},
  heading: {paddingVertical: 14, paddingHorizontal: 16, gap: 6},
  title: {fontSize: 16, fontWeight: 'bold', textAlign: 'center', userSelect: 'none'},
  message: {fontSize: 14, textAlign: 'center', userSelect: 'none'},
  rule: {height: hairlines(2)},
  pair: {flexDirection: 'row', gap: 16, padding: 16},
});
