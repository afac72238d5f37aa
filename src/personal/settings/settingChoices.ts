import {isVESPRA} from '../../core/config';
import {RouteName} from '../../core/SetManager';
import type {TextKey} from '../../i18n/textKey';

const START_TABS: Record<RouteName, {label: TextKey; offered: () => boolean}> = {
  Home: {label: 'Home', offered: () => true},
  Markets: {label: 'Markets', offered: () => true},
  Trades: {label: 'Trades', offered: () => !isVESPRA()},
  Signal: {label: 'backtest_order_letter', offered: isVESPRA},
  Assets: {label: 'Assets', offered: () => !isVESPRA()},
  Charts: {label: 'candle', offered: isVESPRA},
};

/** The tabs of this edition, any of which the app may start with. */
export const startTabChoices = (): RouteName[] =>
  Object.values(RouteName).filter((route) => START_TABS[route].offered());

/** Key of the tab's text. */
export const startTabLabel = (route: RouteName): TextKey => START_TABS[route].label;

const HOURS = Array.from({length: 12}, (_, index) => 12 - index);

/** The device's own zone first, then the others, east to west; each once. */
export function timeZoneChoices(deviceZone: string): string[] {
  const zones = [...HOURS.map((hours) => `UTC+${hours}`), 'UTC+0', ...HOURS.map((hours) => `UTC-${hours}`)];
  return [deviceZone, ...zones.filter((zone) => zone !== deviceZone)];
}
