/*
 * Checks that the device's zone leads the list, that no zone comes twice and that the count fits.
 */
import {timeZoneChoices} from './settingChoices';

// 12 + 1 + 12 zones make 25; UTC+13 isn't among them and makes 26.
test.each([
  ['UTC+8', 25, ['UTC+8', 'UTC+12', 'UTC+11', 'UTC+10', 'UTC+9', 'UTC+7']],
  ['UTC+0', 25, ['UTC+0', 'UTC+12']],
  ['UTC-12', 25, ['UTC-12', 'UTC+12']],
  ['UTC+13', 26, ['UTC+13', 'UTC+12']],
])('a device in %s chooses among %i zones, its own first', (device, count, first) => {
  const zones = timeZoneChoices(device);
  expect(zones.slice(0, first.length)).toEqual(first);
  expect(new Set(zones).size).toBe(zones.length);
  expect(zones).toHaveLength(count);
});
