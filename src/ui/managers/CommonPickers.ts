/*
 * Offers lists of choices on wheels or an action sheet and hands the user's choice to a callback.
 * The single-wheel methods turn their data into labels and share one private method, which loads
 * the picker when it is needed and reports the picked entry as text and index. If the picker
 * doesn't load or gives no choice, their callback isn't called. The time picker loads another
 * module and passes the callback straight to it.
 */
import {EventProtocol} from '../../core/EventProtocol';
import {Common} from '../../core/helpers/Common';
import {loadOrTell} from '../../core/helpers/loadOrTell';
import {UtilTimeEx} from '../../core/helpers/UtilTimeEx';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {ActionSheet} from '../ActionSheet';

/**
 * Both ends count: 0 to 23 gives 24 entries.
 */
const twoDigits = (from: number, to: number): string[] =>
  Array.from({length: to - from + 1}, (_, step) => UtilTimeEx.getNumStr(from + step));

interface PickedTime {
  pickedValue: (string | number)[];
  pickedIndex: number[];
}

/** The wheel pickers and sheets that many creation pages share. */
export class CommonPickers extends EventProtocol {
  private async pick(
    data: (string | number)[],
    current: string | number,
    titleKey: TextKey,
    picked: (value: string, index: number) => void,
  ): Promise<void> {
    const wheels = await loadOrTell(import('../pickers/ExPicker'));
    const choice = await wheels?.ExPicker({
      pickerData: data,
      selectedValue: [current],
      pickerTitleText: LANAGER_STR(titleKey),
      isLoop: false,
    });
    if (choice) picked(String(choice.pickedValue[0]), choice.pickedIndex[0] ?? 0);
  }

  showLevagePick(
    levels: (string | number)[] | undefined,
    current: string | number,
    done: (level: string) => void,
  ): void {
    // A missing or empty list gives the levels 1 to 20.
    const list = levels?.length ? levels : Array.from({length: 20}, (_, step) => step + 1);
    // The current level gets the same X as the list, so that it equals one of the entries: 5 is
    // shown as 5X and reaches the callback as the string 5.
    void this.pick(
      list.map((level) => `${level}X`),
      `${current}X`,
      'trade_bot_leverage_adjust',
      (value) => done(value.replace('X', '')),
    );
  }

  showDaysPick(days: number[], current: number, done: (day: number) => void): void {
    const label = (day: number) => Common.format(LANAGER_STR('last_n_days'), day);
    // The labels are translated text, so the day is found by the index and not by the picked
    // value.
    void this.pick(days.map(label), label(current), 'date_select', (_, index) => done(days[index]!));
  }

  showKPeroidPick(periods: (string | number)[], current: string | number, done: (period: string) => void): void {
    void this.pick(periods, current, 'trade_bot_KPeroid', done);
  }

  showDaySheet(days: number[], current: number, done: (day: number) => void): void {
    const options = [...days.map((day) => `${day} ${LANAGER_STR('date_day2')}`), LANAGER_STR('common_cancel')];
    ActionSheet.showActionSheetWithOptions(
      {options, cancelButtonIndex: days.length, selectButtonIndex: days.indexOf(current)},
      (index: unknown) => {
        // Cancel stands at index days.length, one past the last day, so it finds no day and the
        // callback isn't called.
        const day = days[index as number];
        if (day !== undefined) done(day);
      },
    );
  }

  /** Wheels for a moment in the given time zone; the callback hears every turn of a wheel. */
  async showTimeZonePicker(
    date: Date | number = new Date(),
    title = '',
    zone = '',
    firstYear = 2021,
    endYear = 2050,
    done?: (picked: PickedTime) => void,
  ): Promise<void> {
    const wheels = await loadOrTell(import('../pickers/ExPickerTimer'));
    // The end year itself is left out: 2021 and 2050 give 2021 to 2049.
    const years = Array.from({length: endYear - firstYear}, (_, step) => firstYear + step);
    const local = UtilTimeEx.getDateTimeToString(
      Number(date),
      UtilTimeEx.converTimeZoneUtc(zone),
      'DD MM YYYY HH mm ss',
    );
    // The parts come in the order of the format above. Only the year becomes a number below,
    // because its wheel holds numbers and the others hold strings.
    const [day, month, year, hour, minute, second] = local.split(' ');
    await wheels?.ExPickerTimer({
      pickerData: [twoDigits(1, 31), twoDigits(1, 12), years, twoDigits(0, 23), twoDigits(0, 59), twoDigits(0, 59)],
      selectedValue: [day!, month!, Number(year), hour!, minute!, second!],
      pickerTitleText: `${title}(${zone})`,
      callback: done,
    });
  }
}
