/*
 * Describes the form for a Kraken key of kind 1, which sets it apart from a futures key without a
 * kind.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {keyPage} from './KeyPage';
import type {KeySettings} from './keySettings';

export const settings: KeySettings = {
  exchange: PlatformApi.KRAKEN,
  kind: 1,
  guide: 'kraken_spot',
  labels: {apikey: () => 'API key', secretkey: () => 'Private key'},
  waitsForAnswer: true,
  explainsInvalidKey: true,
  addressSeparator: ' ',
};

export default keyPage(settings);
