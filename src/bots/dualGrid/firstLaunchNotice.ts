import {ExStorage} from '../../core/ExStorage';
import {NIM_ALERT_BTN_TYPE, NIM_STRATEGYMANAGER} from '../../core/registry';

const ACCEPTED = 'AlertTradeDualGrid';

/**
 * A dual grid counts its profit otherwise than the exchange does. That is told before each launch, until someone has
 * gone on from there on this device. Gives whether the launch goes on.
 */
export async function acceptsNotice(): Promise<boolean> {
  const settings = ExStorage.instance;
  if (settings.getSSDValue(ACCEPTED)) return true;
  if ((await NIM_STRATEGYMANAGER.profitLostTips()) !== NIM_ALERT_BTN_TYPE.OK) return false;
  settings.setSSDValue(ACCEPTED, true);
  return true;
}
