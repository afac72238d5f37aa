/*
 * Describes a Bitget key for the tabbed page; the passphrase label is what makes the form demand
 * and send one.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {bindPage} from './BindPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.BITGET,
  guide: 'bitget',
  video: 'bitget_api',
  labels: {
    // A function, so the text is looked up at each use.
    apikey: () => LANAGER_STR('my_bitget_api_key_name'),
    secretkey: () => LANAGER_STR('my_bitget_secret_key_name'),
    passphrase: () => LANAGER_STR('my_bitget_api_passphrase'),
  },
  waitsForAnswer: false,
  addressSeparator: ',',
};

export default bindPage(settings);
