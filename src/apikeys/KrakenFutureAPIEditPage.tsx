import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  // A Kraken key without a kind is one for futures.
  exchange: PlatformApi.KRAKEN,
  title: () => LANAGER_STR('my_kraken_future'),
  guide: 'kraken_future',
  labels: {apiKey: () => 'Public key', secretKey: () => 'Private key'},
  waitsForAnswer: true,
  explainsInvalidKey: true,
  addressSeparator: ' ',
};

export default keyPage(settings);
