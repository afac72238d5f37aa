/*
 * Builds the Binance key page from settings; here an invalid key leads to an offered guide instead
 * of a toast.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.BINANCE,
  guide: 'binance',
  video: 'binance_api',
  labels: {apikey: () => 'API Key', secretkey: () => 'Secret Key'},
  waitsForAnswer: true,
  explainsInvalidKey: true,
  addressSeparator: ' ',
};

export default keyPage(settings);
