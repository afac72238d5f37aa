/*
 * Builds the Gateio key page from settings; without a passphrase label, only key and secret are
 * checked.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.GATEIO,
  guide: 'gateio',
  video: 'gateio_api',
  labels: {apikey: () => 'Key', secretkey: () => 'Secret'},
  waitsForAnswer: true,
  addressSeparator: ',',
};

export default keyPage(settings);
