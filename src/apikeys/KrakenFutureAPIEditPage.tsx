import {PlatformApi} from '../core/tables/platformApi';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  // A Kraken key without a kind is one for futures.
  exchange: PlatformApi.KRAKEN,
  guide: 'kraken_future',
  labels: {apikey: () => 'Public key', secretkey: () => 'Private key'},
  waitsForAnswer: true,
  explainsInvalidKey: true,
  addressSeparator: ' ',
};

export default keyPage(settings);
