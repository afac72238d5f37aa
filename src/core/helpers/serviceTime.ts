import dayjs from 'dayjs';

import {NIM_APPMODEL} from '../registry';

/** The answer that tells the service's clock may be on its way for so long. */
const LONGEST_DELAY = 15;

/** The service's clock in seconds, for whatever is compared with its times. Until it is known, the device's stands in. */
export const serviceTime = (): number => NIM_APPMODEL?.AuthState?.userInfo?.timestamp ?? Math.ceil(Date.now() / 1000);

/** The same time of day so many days ago, on the device's calendar. */
export const daysAgo = (days: number): number => dayjs.unix(serviceTime()).subtract(days, 'day').unix();

/** The days until now, as the logs ask for them. The newest order is among them though the clock is known to be late. */
export const lastDays = (days: number) => ({startTime: daysAgo(days), endTime: serviceTime() + LONGEST_DELAY});
