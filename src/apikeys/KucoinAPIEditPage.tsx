/*
 * Describes the KuCoin key form, which has three fields, and builds its page.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.KUCOIN,
  guide: 'kucoin',
  video: 'kucoin_futures_api',
  labels: {
    apikey: () => 'Key',
    secretkey: () => 'Secret',
    // Its presence makes the form draw the third field.
    passphrase: () => LANAGER_STR('my_kucoin_api_passphrase'),
  },
  waitsForAnswer: false,
  addressSeparator: ',',
};

export default keyPage(settings);
