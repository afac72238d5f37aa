import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.HUOBI,
  title: () => LANAGER_STR('my_huobi'),
  guide: 'huobi',
  video: 'huobi_api',
  labels: {apiKey: () => 'Access Key', secretKey: () => 'Secret Key'},
  waitsForAnswer: true,
  addressSeparator: ',',
};

export default keyPage(settings);
