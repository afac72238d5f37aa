/*
 * Lets the user pick the start and end of a back-test and hands both to the caller. The two times
 * are held here as milliseconds, and each row edits one of them through the wheel picker. Nothing
 * reaches the caller before the confirm button is pressed; cancelling drops the picks. The dialog
 * neither closes itself nor starts a test, so both are up to the callbacks.
 */
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {wp} from '../../core/helpers/screen';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {Touchable} from '../../ui/kit/Touchable';
import {ModalFrame} from '../../ui/overlay/ModalFrame';
import {PopupButtons} from '../../ui/overlay/PopupButtons';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {hidePicker} from '../../ui/pickers/ExPicker';
// The wheels come with the dialog. Fetched only at a tap, on a slow line, they could open after it has closed.
import '../../ui/pickers/ExPickerTimer';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {TradeBackTestState} from '../TradeBackTestState';
import {checkInputInvalid, type RangeFault} from './TrendTest';

interface SelectTimeProps {
  /** Milliseconds: the start that is offered while no test has set one. */
  startTime: number;
  /**
   * Called by the cancel button and handed to the back-press hook as well, so it has to close the
   * dialog.
   */
  cancel: () => void;
  /** Gets the range in milliseconds, and what is wrong with it. */
  confirm: (start: number, end: number, fault: RangeFault) => void;
}

/** The range of a back-test, picked in the user's time zone. */
export function BackTestSelectTime({startTime, cancel, confirm}: SelectTimeProps) {
  const colours = useColours();
  // A start of 0 in TradeBackTestState counts as not set, and the prop is used instead. Both are
  // read only when the dialog opens; later changes don't move the picked start.
  const [startTimeValue, setStart] = useState(TradeBackTestState.backtestStartTime || startTime);
  // The end is the moment of opening. The initialiser is a function, so the clock is not read
  // again on each draw.
  const [finishTimeValue, setFinish] = useState(() => Date.now());
  useBackPress(cancel);
  // Returns hidePicker as the clean-up, so wheels that are still open go away together with the
  // dialog.
  useEffect(() => hidePicker, []);
  const title = `${LANAGER_STR('backTest_time')}(${ServerInterfaceManager.ins.TimeZone})`;
  return (
    <ModalFrame label={title}>
      <View style={[styles.box, {backgroundColor: colours.background}]}>
        <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
          {title}
        </Text>
        <Time label="common_start_date" value={startTimeValue} onChange={setStart} />
        <Time label="common_end_date" value={finishTimeValue} onChange={setFinish} />
        <PopupButtons
          lineColor={colours.assist_line}
          cancel={{label: LANAGER_STR('common_cancel'), color: colours.lv2_title, onPress: cancel}}
          confirm={{
            label: LANAGER_STR('common_backTest'),
            color: colours.primary,
            // The range is checked at the press, with the values then shown. confirm is called
            // even when there is a fault, and the caller has to look at its third argument.
            onPress: () => confirm(startTimeValue, finishTimeValue, checkInputInvalid(startTimeValue, finishTimeValue)),
          }}
        />
      </View>
    </ModalFrame>
  );
}

interface TimeProps {
  label: 'common_start_date' | 'common_end_date';
  /**
   * Milliseconds. With 0 the wheels open at the present time instead.
   */
  value: number;
  onChange: (time: number) => void;
}

/** Every turn of a wheel counts at once. */
function Time({label, value, onChange}: TimeProps) {
  const colours = useColours();
  const zone = ServerInterfaceManager.ins.TimeZone;
  // One offset serves both for writing the time and for reading the picked one back. With two
  // different offsets the time would shift at every pick.
  const offset = UtilTimeEx.converTimeZoneUtc(zone);
  const text = UtilTimeEx.getDateTimeToString(value, offset);
  const pick = () => {
    // The present year in the user's zone, which around New Year can differ from the device's. In
    // 2026 the wheels are given the years 2024 to 2027.
    const year = Number(UtilTimeEx.getDateTimeToString(Date.now(), offset, 'YYYY'));
    void NIM_COMMONMANAGER.showTimeZonePicker(
      value || Date.now(),
      LANAGER_STR(label),
      zone,
      year - 2,
      year + 1,
      ({pickedValue: [day, month, picked, hour, minute, second]}) => {
        // The wheels give day, month and year in this order, then the time. Picks of 05, 01, 2026,
        // 15, 30 and 00 become "05/01/2026 15:30:00", which is read back as a time in the same
        // zone.
        const next = `${day}/${month}/${picked} ${hour}:${minute}:${second}`;
        onChange(UtilTimeEx.getStringToDateTime(next, offset));
      },
    );
  };
  return (
    <View style={styles.row}>
      <Text style={[styles.label, {color: colours.lv2_title}]}>{LANAGER_STR(label)}</Text>
      <Touchable
        aria-label={`${LANAGER_STR(label)}: ${text}`}
        onPress={pick}
        style={[styles.field, {borderColor: colours.input_border}]}>
        <Text style={[styles.value, {color: colours.lv1_title}]}>{text}</Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {width: wp(82), borderRadius: 10, paddingTop: 18, gap: 14, overflow: 'hidden'},
  title: {fontSize: 16, fontWeight: 'bold', textAlign: 'center', paddingHorizontal: 12},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8, paddingHorizontal: 16},
  label: {flexShrink: 1, fontSize: 13},
  field: {height: 40, paddingHorizontal: 10, justifyContent: 'center', borderWidth: 1, borderRadius: 6},
  value: {fontSize: 13},
});
