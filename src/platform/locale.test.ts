/*
 * Checks that the language is taken from the tag "id-ID" and not from the device's own field,
 * which says "in".
 */
import {getLocales} from './locale';

jest.mock('expo-localization', () => ({
  getLocales: () => [{languageTag: 'id-ID', languageCode: 'in', regionCode: 'ID'}],
}));

test('a phone that calls Indonesian by its old code still speaks it', () => {
  expect(getLocales()[0]).toMatchObject({languageTag: 'id-ID', languageCode: 'id', countryCode: 'ID'});
});
