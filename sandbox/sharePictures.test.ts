/** @jest-environment node */
import {startTestService, type TestService} from './testService';

/**
 * One service is enough for the whole file, as the test only reads lists and asks for pictures.
 */
let service: TestService;

beforeAll(async () => {
  service = await startTestService();
});
afterAll(() => service.server.close());

test('bots and orders are drawn for their owner; what isn’t there is answered with a code', async () => {
  const token = await service.signIn();
  const {data: bots} = (await service.post('v2/t/a/robot/list', {}, token)).body;
  const {data: orders} = (await service.post('v1/tradingLog', {pageNum: 0}, token)).body;
  // A refusal is JSON with a code, a picture has none and is known by its content type.
  const draw = async (path: string, id: number, session = token) => {
    const {headers, body} = await service.post(path, {id, lang: 'en', from_time: 0}, session);
    return body?.code ?? headers['content-type'];
  };
  const stranger = await service.signIn('trader@korvane.test');
  // Another owner's bot and an order that doesn't exist get the same code; an unknown token
  // already fails with 401.
  expect([
    await draw('v2/robot/shared', bots[0].id),
    await draw('v2/order/shared', orders[0].id),
    await draw('v2/robot/shared', bots[0].id, stranger),
    await draw('v2/order/shared', 0),
    await draw('v2/robot/shared', bots[0].id, 'old'),
  ]).toEqual(['image/png', 'image/png', 540002, 540002, 401]);
});
