import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {bindPage} from './BindPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.BITGET,
  title: () => LANAGER_STR('my_bitget'),
  guide: 'bitget',
  video: 'bitget_api',
  labels: {
    apiKey: () => LANAGER_STR('my_bitget_api_key_name'),
    secretKey: () => LANAGER_STR('my_bitget_secret_key_name'),
    passphrase: () => LANAGER_STR('my_bitget_api_passphrase'),
  },
  waitsForAnswer: false,
  addressSeparator: ',',
};

export default bindPage(settings);
