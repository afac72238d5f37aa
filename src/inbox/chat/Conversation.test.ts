/*
 * Plays the service to a `Conversation`: a test opens it, answers pages, polls and writes by path
 * in a chosen order, and compares the messages, the saved copy and the request bodies. `open`
 * starts a visit, and `opened` also answers its first page. Much depends on what is still
 * unanswered at a given moment, so moving an `answer` or a `pass` changes the case under test.
 */
import {changeAccount} from '../../core/accountGuard';
import {setChatsDetailByChatID} from '../../core/store/slices/chat';
import {answer, bodiesOf, ME, pass, sentTo, startInbox} from '../testing';
import {Conversation} from './Conversation';

/**
 * Jest lifts the mock above the imports and lets its factory use outer variables whose names begin
 * with `mock`. The counter is read when an id is made, so the ids run own1, own2 within each test.
 */
let mockIds = 0;
jest.mock('../../platform/uuid', () => ({newUuid: () => `own${++mockIds}`}));

const [PAGE, POLL, REPLY, DELETE] = ['chats/detail', 'chats/new/detail', 'chats/reply', 'chats/del/detail'];
const IDS = {chatId: 3, otherId: 9};

let inbox: ReturnType<typeof startInbox>;
beforeEach(() => {
  // Empties the set of conversations that are still sending, so `Conversation.of` can't return one
  // left over from the test before.
  changeAccount();
  mockIds = 0;
  inbox = startInbox();
});

/**
 * The number serves as id and as second, so a higher one is newer. The sender is the partner, 9.
 */
const message = (number: number) => ({_id: `${number}`, text: 'Hi', created_at: number, status: 1, user: {_id: 9}});
/** The newest first. */
const span = (newest: number, oldest: number) =>
  Array.from({length: newest - oldest + 1}, (_, place) => message(newest - place));
const shown = ({messages}: Conversation) => messages.map(({_id, delivery}) => (delivery ? `${_id} ${delivery}` : _id));
const saved = () => inbox.store.getState().chat.chatsDetail[3];

function open(copy?: ReturnType<typeof span>, ids = IDS) {
  // Must come before `Conversation.of`, whose constructor reads the saved copy.
  if (copy) inbox.store.dispatch(setChatsDetailByChatID({chatId: 3, messages: copy}));
  const chat = Conversation.of(ids);
  return {chat, close: chat.open()};
}

async function opened(page: ReturnType<typeof span>) {
  const visit = open();
  await answer(PAGE, {data: page});
  return visit;
}

test('the first page replaces the saved copy, but not what was sent or polled meanwhile', async () => {
  const {chat} = open(span(2, 1));
  expect([shown(chat), inbox.toasts.showLoading.mock.calls]).toEqual([['2', '1'], []]);
  // Does nothing, as the first page is still out; hence the single page request below.
  chat.loadEarlier();
  chat.send({text: 'Hello'});
  await answer(REPLY, {});
  await pass(1000);
  await answer(POLL, {data: [message(4), message(3)]});
  await answer(PAGE, {data: [message(3), message(2)]});
  // 4 and own1 came after the request and stay, 3 is in both answers but appears once, and 1 goes
  // because the page lacks it.
  expect(shown(chat)).toEqual(['4', 'own1', '3', '2']);
  expect(bodiesOf(PAGE)).toEqual([{id: 3, pageNum: 0, quantity: 45}]);
});

test.each([[{code: 4}], [undefined]])('a first page answered %j is told, and leaves the copy', async (reply) => {
  const {chat} = open(span(2, 1));
  await answer(PAGE, reply);
  expect([shown(chat), saved().length, inbox.told.length]).toEqual([['2', '1'], 2, 1]);
  // No page is held yet, so this asks for page 0 again and not for page 1.
  chat.retry();
  await answer(PAGE, {data: span(3, 2)});
  expect(shown(chat)).toEqual(['3', '2']);
});

test('older pages are added once, a failed one is asked for again, and only the newest are saved', async () => {
  const {chat} = await opened(span(100, 56));
  chat.loadEarlier();
  await pass(2000);
  // A poll is skipped while an older page is out; once that page has failed, polling resumes.
  expect(sentTo(POLL)).toEqual([]);
  await answer(PAGE);
  await pass(1000);
  expect([chat.history, sentTo(POLL).length]).toEqual(['failed', 1]);
  chat.retry();
  // The same 45 messages again, as if new ones had pushed them back a page. Nothing is added, so
  // page 2 is asked for at once.
  await answer(PAGE, {data: span(100, 56)});
  await answer(PAGE, {data: span(57, 50)});
  chat.loadEarlier();
  await answer(PAGE, {data: []});
  chat.loadEarlier();
  expect(bodiesOf(PAGE).map(({pageNum}) => pageNum)).toEqual([0, 1, 1, 2, 3]);
  // 45 and the six from 55 to 50 make 51, of which the newest 45 are saved.
  expect([chat.messages.length, saved().length]).toEqual([51, 45]);
});

test('after a deletion no older message is skipped', async () => {
  const {chat} = await opened(span(100, 56));
  chat.loadEarlier();
  await answer(PAGE, {data: span(55, 11)});
  chat.delete('100');
  await answer(DELETE, {});
  chat.loadEarlier();
  // 89 messages fill one whole page, so page 1 is read again. Page 2 would now begin at 9 and skip
  // 10.
  expect(bodiesOf(PAGE).at(-1).pageNum).toBe(1);
});

test('polls wait for one another, add only news, and end with the page or the account', async () => {
  const {chat, close} = await opened(span(100, 56));
  const before = chat.messages;
  await pass(5000);
  expect(sentTo(POLL).length).toBe(1);
  // The first page ended at second 56, so unknown messages from the partner up to then count as
  // history, not as news.
  await answer(POLL, {data: [...span(100, 40), {...message(39), created_at: 56}]});
  expect(chat.messages).toBe(before);
  close();
  open();
  // The new visit would poll even with its first page out; the account change is what stops it.
  changeAccount();
  await pass(5000);
  expect(sentTo(POLL).length).toBe(1);
});

test('a line of the same second as the whole first page is new', async () => {
  const at = 100;
  // With all lines at 100 the limit is drawn at 99, so a further line at 100 still counts as news.
  const {chat} = await opened(span(100, 56).map((line) => ({...line, created_at: at})));
  await pass(1000);
  await answer(POLL, {data: [{...message(101), created_at: at}]});
  expect(shown(chat)[0]).toBe('101');
});

test('what went to another device, or was lost with an answer, comes to its place', async () => {
  const {chat} = await opened([message(5), message(2)]);
  await pass(1000);
  // A lost answer may have carried messages, so the next poll reads the first page instead and
  // puts 6, 4 and 3 in place.
  await answer(POLL);
  await pass(1000);
  await answer(PAGE, {data: [message(6), message(5), message(4), message(3), message(2)]});
  expect(shown(chat)).toEqual(['6', '5', '4', '3', '2']);
  chat.returned();
  await pass(1000);
  // All 45 are unknown, so there may be a gap before the held ones; the first page is loaded anew
  // and replaces them.
  await answer(PAGE, {data: span(90, 46)});
  await answer(PAGE, {data: span(90, 46)});
  expect([shown(chat).length, inbox.told]).toEqual([45, []]);
  await pass(1000);
  expect(sentTo(POLL).length).toBe(2);
});

test('messages go out in turn; one that fails stays, also saved, until it is sent again under its id', async () => {
  const {chat, close} = await opened([]);
  chat.send({text: 'One'});
  chat.send({image: 'a.jpg'});
  await pass();
  expect(sentTo(REPLY).length).toBe(1);
  await answer(REPLY, {code: 4});
  close();
  // own2 is still going out, so this gives the same conversation and shows how that ends.
  const second = open();
  await answer(REPLY, {});
  expect(shown(second.chat)).toEqual(['own2', 'own1 unsent']);
  second.close();

  const {chat: third} = open();
  await answer(PAGE, {data: [{...message(1), _id: 'own2', user: {_id: ME}}]});
  expect(shown(third)).toEqual(['own1 unsent', 'own2']);
  third.resend('own1');
  await answer(REPLY, {});
  // The resent message moves to the top under its old id, so both request bodies are equal.
  expect([shown(third), inbox.told.length]).toEqual([['own1', 'own2'], 1]);
  const first = {id: 3, message: {uuid: 'own1', text: 'One', name: 'Me', avatar: ''}};
  expect(bodiesOf(REPLY)).toEqual([
    first,
    {id: 3, message: {uuid: 'own2', images: 'a.jpg', name: 'Me', avatar: ''}},
    first,
  ]);
});

test('a deleted message goes at once, and comes back to its place when the deletion fails', async () => {
  const {chat} = await opened(span(3, 1));
  chat.delete('2');
  chat.send({text: 'Hello'});
  expect(shown(chat)).toEqual(['own1 sending', '3', '1']);
  await answer(DELETE, {code: 4});
  // Its place is found by the older message 1. The former index would put it above 3, since own1
  // has come in on top.
  expect([shown(chat), inbox.told.length]).toEqual([['own1 sending', '3', '2', '1'], 1]);
  expect(bodiesOf(DELETE)).toEqual([{otherId: 9, uuid: '2'}]);
});

test('without a chat nothing is loaded, and an unsent message waits for the chat that comes to be', async () => {
  const {chat, close} = open(undefined, {chatId: 0, otherId: 9});
  chat.send({text: 'Hello'});
  await answer('chats/add');
  await pass(3000);
  close();
  expect([bodiesOf('chats/add')[0].to_player_id, sentTo(PAGE), sentTo(POLL)]).toEqual([9, [], []]);
  // The unsent message was saved without a chat id, and is found again through the partner.
  expect(shown((await opened(span(1, 1))).chat)).toEqual(['own1 unsent', '1']);
  expect(Object.keys(inbox.store.getState().chat.chatsDetail)).toEqual(['3']);
});

test('the first message makes a chat, which the page then follows', async () => {
  const {chat, close} = open(undefined, {chatId: 0, otherId: 9});
  chat.send({text: 'Hello'});
  await answer('chats/add', {});
  // The chat's id isn't known yet, so this goes out through `chats/add` as well.
  chat.send({text: 'Again'});
  const others = {id: 8, from_player_id: 5, user: {_id: 5}, other_user: {_id: ME}};
  // The first chat belongs to another partner and must be passed over; the second gives id 3, and
  // loading and polling begin.
  await answer('chats/list', {data: [others, {...others, id: 3, from_player_id: ME, other_user: {_id: 9}}]});
  await answer('chats/add', {});
  await answer(PAGE, {data: [{...message(1), _id: 'own1', user: {_id: ME}}]});
  await pass(1000);
  await answer(POLL, {data: [message(5)]});
  chat.send({text: 'Well?'});
  await answer(REPLY, {});
  // One list request is enough: the id was known when the second `chats/add` was answered.
  expect([shown(chat), bodiesOf('chats/list').length]).toEqual([['own3', '5', 'own2', 'own1'], 1]);
  close();
  await pass(3000);
  expect([bodiesOf(PAGE)[0].id, sentTo(POLL).length, saved().length]).toEqual([3, 1, 4]);
});
