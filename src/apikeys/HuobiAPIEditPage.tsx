/*
 * Builds the Huobi key page from settings; messages about an empty input use the labels given
 * here.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.HUOBI,
  guide: 'huobi',
  video: 'huobi_api',
  labels: {apikey: () => 'Access Key', secretkey: () => 'Secret Key'},
  waitsForAnswer: true,
  addressSeparator: ',',
};

export default keyPage(settings);
