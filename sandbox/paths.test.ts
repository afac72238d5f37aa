/** @jest-environment node */
import {readdirSync, readFileSync} from 'node:fs';
import path from 'node:path';

import {startTestService, type TestService} from './testService';

let service: TestService;

// One service serves all tests here, so what one request changes is still there for the next.
beforeAll(async () => {
  service = await startTestService();
});
afterAll(() => service.server.close());

const SOURCE = path.join(__dirname, '..', 'src');

/** The files that hold a table of paths, and the names under which the app reads it. */
const TABLES: Record<string, string[]> = {
  'net/Action.ts': ['Action'],
  'net/ReqAction.ts': ['ReqAction'],
  'net/routes.ts': ['routes', 'routes_path', 'global'],
  'net/signalPaths.ts': ['signal'],
  'inbox/chat/chatRequests.ts': ['chatPaths'],
};
/**
 * Finds a row only with two spaces of indent, single quotes and a comma at its end. A row in
 * another layout would drop out of the check unnoticed.
 */
const TABLE_ROW = /^ {2}(\w+): '([^']+)',$/gm;

/** The paths that the app's code names: in so many words, or by their key in a table. */
function calledPaths(): Set<string> {
  const read = (file: string) => readFileSync(path.join(SOURCE, file), 'utf8');
  // Table rows are cut out, so that being listed does not yet count as being called.
  const code = readdirSync(SOURCE, {recursive: true, encoding: 'utf8'})
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.|testing/.test(file))
    .map((file) => (file in TABLES ? read(file).replace(TABLE_ROW, '') : read(file)))
    .join('\n');
  // A bare name such as 'login' has none of these prefixes and is found only through a table.
  const called = new Set([...code.matchAll(/'((?:v\d|push|simulate)\/[\w/]+)'/g)].map(([, written]) => written));
  for (const [file, names] of Object.entries(TABLES)) {
    for (const [, key, listed] of read(file).matchAll(TABLE_ROW)) {
      // The closing `\b` keeps a key `mail` from being taken as used where the code reads
      // `Action.mails`.
      if (new RegExp(`\\b(${names.join('|')})\\.${key}\\b`).test(code)) called.add(listed);
    }
  }
  return called;
}

test('every path that the app can call is answered', async () => {
  const called = [...calledPaths()];
  // Guards the search itself: if it found nothing, the check below would pass with nothing asked.
  expect(called).toEqual(expect.arrayContaining(['login', 'v1/createRobotBatch', 'v1/feedbacks', 'v2/chats/list']));
  const unknown = [];
  // Only a 404 counts as unknown; a refusal for want of a token is still an answer.
  for (const asked of called) if ((await service.post(asked)).status === 404) unknown.push(asked);
  expect(unknown).toEqual([]);
});

test('every path answers an empty body with a result code, to visitors and members', async () => {
  const failing = [];
  for (const token of [undefined, await service.signIn()]) {
    for (const asked of service.routes.paths) {
      const reply = await service.post(asked, {}, token);
      if (reply.status !== 200 || typeof reply.body.code !== 'number') failing.push(`${asked}: ${reply.text}`);
    }
  }
  expect(failing).toEqual([]);
});
