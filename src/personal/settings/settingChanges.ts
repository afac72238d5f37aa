import {ExEventEmitter} from '../../core/ExEventEmitter';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import {Localization_Change} from '../../core/tables/eventNames';
import {switchLanguage} from '../../i18n/prepareLanguage';
import {failureText} from '../../net/NetFailure';
import {ServerInterfaceManager} from '../../net/ServerInterfaceManager';
import {Toast} from '../../ui/Toast';

/** Changes the app's language and starts over at the first tab; the news load again in the new language. */
export async function changeLanguage(code: string): Promise<boolean> {
  if (!(await switchLanguage(code))) return false;
  NIM_APPMODEL.InfoModelState.dispose();
  ExEventEmitter.emit(Localization_Change, code);
  rootNavigate('Home');
  return true;
}

/** A member's zone is kept by the service, a visitor's until the app ends. */
export async function changeTimeZone(zone: string): Promise<void> {
  const service = ServerInterfaceManager.ins;
  if (!NIM_APPMODEL.isLogin) {
    service.TimeZone = zone;
    return;
  }
  try {
    // A refusal is told by it.
    await service.timezoneSet(zone);
  } catch (error) {
    Toast.show(failureText(error));
  }
}
