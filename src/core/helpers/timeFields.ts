/** The latest time that is taken for seconds; greater numbers are milliseconds. */
const LAST_SECOND = 2147483647;

export function getNumStr(value: number | string, width = 2, fill = '0'): string {
  return String(value).padStart(width, fill);
}

export function toMilliseconds(time: number, unit = 1000): number {
  return time > LAST_SECOND ? time : time * unit;
}

/** The padded fields of a time, in UTC or in the device's zone. */
export function fieldsOf(date: Date, isUtc: boolean) {
  return isUtc
    ? {
        year: String(date.getUTCFullYear()),
        month: getNumStr(date.getUTCMonth() + 1),
        day: getNumStr(date.getUTCDate()),
        hour: getNumStr(date.getUTCHours()),
        minute: getNumStr(date.getUTCMinutes()),
        second: getNumStr(date.getUTCSeconds()),
      }
    : {
        year: String(date.getFullYear()),
        month: getNumStr(date.getMonth() + 1),
        day: getNumStr(date.getDate()),
        hour: getNumStr(date.getHours()),
        minute: getNumStr(date.getMinutes()),
        second: getNumStr(date.getSeconds()),
      };
}
export type Fields = ReturnType<typeof fieldsOf>;
