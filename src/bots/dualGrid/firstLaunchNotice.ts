import {ExStorage} from '../../core/ExStorage';
import {StrategyManager} from '../../model/StrategyManager';
import {ALERT_BTN_TYPE} from '../../ui/Alert';

const ACCEPTED = 'AlertTradeDualGrid';

/**
 * A dual grid counts its profit otherwise than the exchange does. That is told before each launch, until someone has
 * gone on from there on this device. Gives whether the launch goes on.
 */
export async function acceptsNotice(): Promise<boolean> {
  const settings = ExStorage.instance;
  if (settings.getSSDValue(ACCEPTED)) return true;
  if ((await StrategyManager.ins.profitLostTips()) !== ALERT_BTN_TYPE.OK) return false;
  settings.setSSDValue(ACCEPTED, true);
  return true;
}
