/*
 * Describes a Bybit key for the tabbed page; without a passphrase label the form neither demands
 * nor sends one.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {bindPage} from './BindPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.BYBIT,
  guide: 'bybit',
  video: 'bybit_api',
  labels: {
    // Looked up at each use, not at import.
    apikey: () => LANAGER_STR('my_bybit_api_key_name'),
    secretkey: () => LANAGER_STR('my_bybit_secret_key_name'),
  },
  waitsForAnswer: true,
  addressSeparator: ',',
  replaceCaption: 'my_edit',
};

export default bindPage(settings);
