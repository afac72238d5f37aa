import {fillRegistry} from '../core/registry';
import {LANAGER_STR} from './lookup';
import {ZKLocalization} from './ZKLocalization';

type Lookup = (key: string, ...values: unknown[]) => string;

const realText = ZKLocalization.prototype.locales;

/** For tests: a text reads as its key followed by its values, or as `text` makes it. Result codes keep their words. */
export function showTextKeys(text: Lookup = (key, ...values) => [key, ...values].join(' ')): void {
  jest.spyOn(ZKLocalization.prototype, 'locales').mockImplementation(function (this: ZKLocalization, key, ...values) {
    return key.startsWith('errorcode') ? realText.call(this, key, ...values) : text(key, ...values);
  });
  fillRegistry({LANAGER_STR});
}
