import {Linking} from 'react-native';

import {openURL} from './linking';

test.each([
  ['https://exchange.test', true],
  ['bybitapp://oauth?x=1', true],
  ['mailto:a@b.test', true],
  ['javascript:alert(1)', false],
  [' java\nscript:alert(1)', false],
  ['DATA:text/html,x', false],
  ['file:///etc/hosts', false],
  ['intent://x#Intent;end', false],
  ['content://x', false],
  ['blob:x', false],
])('the address %j is handed to the system: %s', async (url, isHanded) => {
  const system = jest.spyOn(Linking, 'openURL').mockClear().mockResolvedValue(true);
  expect(await openURL(url)).toBe(isHanded);
  expect(system.mock.calls).toEqual(isHanded ? [[url]] : []);
});
