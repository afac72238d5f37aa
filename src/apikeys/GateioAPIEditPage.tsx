import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR} from '../i18n/lookup';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.GATEIO,
  title: () => LANAGER_STR('my_gateio'),
  guide: 'gateio',
  video: 'gateio_api',
  labels: {apiKey: () => 'Key', secretKey: () => 'Secret'},
  waitsForAnswer: true,
  addressSeparator: ',',
};

export default keyPage(settings);
