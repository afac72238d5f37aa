export type WheelValue = string | number;
/** One wheel; several wheels; or linked wheels, where each row carries the data of the next wheel. */
export type PickerData = WheelValue[] | WheelValue[][] | Record<string, LinkedRows>[];
type LinkedRows = WheelValue[] | Record<string, LinkedRows>[];

export interface PickedRows {
  pickedValue: WheelValue[];
  pickedIndex: number[];
}

const isLinked = (rows: unknown): rows is Record<string, LinkedRows>[] =>
  Array.isArray(rows) && typeof rows[0] === 'object' && !Array.isArray(rows[0]);

/** The rows of each wheel while these rows are picked. */
export function wheelsOf(data: PickerData, picked: readonly number[] = []): WheelValue[][] {
  if (!isLinked(data)) return Array.isArray(data[0]) ? (data as WheelValue[][]) : [data as WheelValue[]];
  const wheels: WheelValue[][] = [];
  let rows: LinkedRows = data;
  while (isLinked(rows)) {
    const labels: string[] = rows.map((row) => Object.keys(row)[0]);
    const at: number = Math.min(picked[wheels.length] ?? 0, labels.length - 1);
    wheels.push(labels);
    rows = rows[at][labels[at]];
  }
  return [...wheels, rows as WheelValue[]];
}

/** A number finds its row however the row writes it: 2 finds "02". */
const isSame = (row: WheelValue, value: WheelValue) =>
  String(row) === String(value) || (String(row).trim() !== '' && Number(row) === Number(value));

/** The rows that show these values, wheel by wheel; the first row where a value isn't there. */
export function rowsOf(data: PickerData, values: readonly WheelValue[] = []): number[] {
  const picked: number[] = [];
  for (let at = 0; at < wheelsOf(data, picked).length; at++) {
    const rows = wheelsOf(data, picked)[at];
    picked.push(
      Math.max(
        0,
        rows.findIndex((row) => values[at] !== undefined && isSame(row, values[at])),
      ),
    );
  }
  return picked;
}

export function pickedRows(data: PickerData, picked: readonly number[]): PickedRows {
  const wheels = wheelsOf(data, picked);
  const pickedIndex = wheels.map((rows, at) => Math.min(picked[at] ?? 0, rows.length - 1));
  return {pickedIndex, pickedValue: wheels.map((rows, at) => rows[pickedIndex[at]])};
}

const HOUR = 3;
const SHORT_MONTHS = [4, 6, 9, 11];

/**
 * The values of the wheels year, month, day (or day, month, year), hour, minute and second with a day that its
 * month has; the same list when the day was right. Which end holds the year shows in its rows.
 */
export function withValidDay(values: WheelValue[], wheels: readonly WheelValue[][]): WheelValue[] {
  const [year, day] = Number(wheels[0][0]) > 31 ? [0, 2] : [2, 0];
  const month = Number(values[1]);
  const isLeap = Number(values[year]) % 4 === 0;
  const last = month === 2 ? (isLeap ? 29 : 28) : SHORT_MONTHS.includes(month) ? 30 : 31;
  if (Number(values[day]) <= last) return values;
  return values.map((value, at) => (at === day ? last : at === HOUR ? value : parseInt(String(value), 10)));
}
