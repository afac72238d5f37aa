/** @jest-environment node */
import {DEMO, startTestService, type TestService} from './testService';

let service: TestService;

// Each test gets a service of its own, because the tests change read marks, chats and tickets that
// another test would then find altered.
beforeEach(async () => {
  service = await startTestService();
});
afterEach(() => service.server.close());

/** Someone signed in, who asks a path and gets the answer's body. */
async function person(mail: string) {
  // The token is fetched once and kept in the returned function, so several people can stay signed
  // in side by side.
  const token = await service.signIn(mail);
  return async (path: string, body?: object) => (await service.post(path, body, token)).body;
}

test('a mail that was read says so', async () => {
  const demo = await person(DEMO.mail);
  // `readed` is taken out before the mail is marked, so the last line can compare 0 with 1.
  const [{id, readed}] = (await demo('v1/mails')).data;
  await demo('v1/readMails', {ids: [id]});
  expect([readed, (await demo('v1/mails')).data[0].readed]).toEqual([0, 1]);
});

test('a chat is unread for the one written to, and closed to others', async () => {
  const [demo, newcomer, stranger] = await Promise.all(
    [DEMO.mail, 'new@korvane.test', 'idle@korvane.test'].map(person),
  );
  const {data: coach} = await newcomer('v2/chats/player', {
    inviteId: service.world.accounts.byMail(DEMO.mail)!.ownInvite,
  });
  await newcomer('v2/chats/add', {to_player_id: coach.otherId, message: {uuid: 'a', text: 'Hello'}});

  // The sender's own message must not count as unread for the sender.
  expect((await newcomer('v2/chats/new', {playerIds: []})).data.ids).toEqual([]);
  const [id] = (await demo('v2/chats/new', {playerIds: []})).data.ids;
  expect((await demo('v2/chats/detail', {id})).data).toMatchObject([
    {_id: 'a', text: 'Hello', user: {name: 'Newcomer'}},
  ]);
  // The refusal is looked for in the result code, not in the HTTP status.
  expect((await stranger('v2/chats/detail', {id})).code).not.toBe(0);
  await demo('v2/chats/read', {id});
  expect((await demo('v2/chats/new', {playerIds: []})).data.ids).toEqual([]);
});

test('a message sent twice is one, and the partner may delete it', async () => {
  const [talker, coach] = await Promise.all(['talker@korvane.test', 'coach@korvane.test'].map(person));
  const [{id, from_player_id}] = (await coach('v2/chats/list')).data;
  // The ids of the latest two messages, newest first.
  const newest = async () =>
    (await coach('v2/chats/detail', {id, quantity: 2})).data.map(({_id}: {_id: string}) => _id);
  // Both rounds send the uuid 'a'. Stored twice, they would fill both places of `newest` and push
  // 'coaching-500' out.
  for (let times = 0; times < 2; times++) await talker('v2/chats/reply', {id, message: {uuid: 'a', text: 'Hello'}});
  expect(await newest()).toEqual(['a', 'coaching-500']);
  await coach('v2/chats/del/detail', {otherId: from_player_id, uuid: 'a'});
  expect(await newest()).toEqual(['coaching-500', 'coaching-499']);
});

test('a ticket is answered after a while, and counts as unread until it is opened', async () => {
  const demo = await person(DEMO.mail);
  const unread = async () => (await demo('v1/getNewFeedback')).count;
  await demo('v1/t/a/feedback/add', {type: 2, desc: 'A question', screenshots: []});
  expect(await unread()).toBe(0);
  // The answer comes only with this wait: the count is 0 before it and 1 after.
  service.wait(60);
  expect(await unread()).toBe(1);
  const [{id}] = (await demo('v1/feedbacks', {page_num: 0})).data;
  // Asking for the detail is what clears the unread count; the list request above does not open
  // the ticket.
  expect((await demo('v1/feedbackDetail', {id})).data).toMatchObject({status: 1, chats: [{system: true}]});
  expect(await unread()).toBe(0);
  await demo('v1/closeFeedback', {id});
  expect((await demo('v1/replyFeedback', {id, content: 'More'})).code).not.toBe(0);
});
