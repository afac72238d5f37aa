/*
 * Checks the sentence that the sandbox prints at its start, and how the addresses in it are read
 * out of a built page.
 */
import {mkdtempSync, rmSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';

import {addressesIn, greeting} from './greeting';

// The ending `[^,]*$` also rules out an ", unless …" clause. The relative '/res/' resolves to
// localhost:4010 and therefore counts as this service.
test.each([
  ['no setting', {}, /the local service \(demo@[^,]*$/],
  ['this service', {service: 'http://127.0.0.1:4010/api/', resources: '/res/'}, /the local service \(demo@[^,]*$/],
  ['another port', {service: 'http://localhost:4020/api/'}, / http:\/\/localhost:4020$/],
  ['the real service', {service: 'https://api.example.com/'}, / https:\/\/api\.example\.com$/],
  [
    'a host whose install configuration may name the real service',
    {resources: 'https://files.example.com/a'},
    /the local service .*, unless https:\/\/files\.example\.com names another one$/,
  ],
])('with %s for the app, the greeting names its address and the service that it talks to', (_, addresses, service) => {
  const text = greeting(4010, addresses);
  expect(text).toMatch(/^The app at http:\/\/localhost:4010 talks to /);
  expect(text).toMatch(service);
});

test('a served build tells the addresses that it was made with, whatever the settings are by now', () => {
  const build = mkdtempSync(path.join(tmpdir(), 'build-'));
  // `JSON.stringify` puts no space after a colon, which is the form that `addressesIn` searches
  // for. `root` is a neighbour that it has to pass over.
  const early = {root: [], install: 'https://files.example.com/install.json', prices: 'https://api.example.com/prices'};
  writeFileSync(path.join(build, 'index.html'), `<script>headStart(${JSON.stringify(early)});</script>`);
  expect(addressesIn(build)).toEqual({service: early.prices, resources: early.install});
  rmSync(build, {recursive: true});
});
