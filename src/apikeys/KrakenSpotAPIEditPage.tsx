import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.KRAKEN,
  kind: 1,
  title: () => LANAGER_STR('my_kraken_spot'),
  guide: 'kraken_spot',
  labels: {apiKey: () => 'API key', secretKey: () => 'Private key'},
  waitsForAnswer: true,
  explainsInvalidKey: true,
  addressSeparator: ' ',
};

export default keyPage(settings);
