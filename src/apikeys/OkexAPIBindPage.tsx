/*
 * Describes the OKX key with its passphrase and builds the page with `bindPage`, not `keyPage`; of
 * its two tips the second appears as a warning.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {bindPage} from './BindPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.OK,
  guide: 'ok',
  video: 'ok_api',
  labels: {
    apikey: () => 'API Key',
    secretkey: () => 'Secret Key',
    passphrase: () => LANAGER_STR('my_ok_api_passphrase'),
  },
  waitsForAnswer: false,
  addressSeparator: ',',
  tips: ['my_api_tip4', 'my_api_tip5'],
};

export default bindPage(settings);
