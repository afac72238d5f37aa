import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.BINANCE,
  title: () => LANAGER_STR('my_binance'),
  guide: 'binance',
  video: 'binance_api',
  labels: {apiKey: () => 'API Key', secretKey: () => 'Secret Key'},
  waitsForAnswer: true,
  explainsInvalidKey: true,
  addressSeparator: ' ',
};

export default keyPage(settings);
