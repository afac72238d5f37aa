import {ExStorage} from '../core/ExStorage';
import {UtilsEx} from '../core/helpers/UtilsEx';
import {applicationName} from '../platform/appInfo';

/** How often one notice or mail has popped up on one day of the year. */
export class NowDayCfgVO {
  nowDay = 0;
  popuNoticeCount = 0;
  id = 0;
}

/** The settings that hold the records of warning notices and of unread mails. */
export const KEY_NOWDAY_CFG = applicationName + 'NowDay_Cfg';
export const KEY_EMAIL_NOWDAY_CFG = applicationName + 'EmailNowDay_Cfg';

export const readDayRecord = (key: string): NowDayCfgVO | undefined =>
  ExStorage.instance.getSSDValue<NowDayCfgVO>(key) ?? undefined;

/** Today's record; the one of another day gives way to a fresh one. */
export function dayRecordOfToday(key: string): NowDayCfgVO {
  const stored = readDayRecord(key);
  return stored?.nowDay === UtilsEx.getNowDay() ? stored : startDay(key);
}

export function countPopup(key: string, id: number, popuNoticeCount: number) {
  const stored = readDayRecord(key);
  if (stored) ExStorage.instance.setSSDValue(key, {...stored, id, popuNoticeCount});
  else startDay(key);
}

function startDay(key: string): NowDayCfgVO {
  const record = {...new NowDayCfgVO(), nowDay: UtilsEx.getNowDay()};
  ExStorage.instance.setSSDValue(key, record);
  return record;
}
