/** The days that a chart without records shows as a flat line: the last 15, oldest first, in seconds. */
export const quietDays = (): number[] =>
  Array.from({length: 15}, (_, place) => Math.floor(Date.now() / 1000) - (14 - place) * 86400);
