/*
 * Runs a `ChatList` on the inbox that is started anew before each test: saved state is dispatched,
 * the list is shown, requests are answered by path, and rows, request bodies and store are
 * compared. The order of `answer` and `pass` matters, because pages, polls and verifications merge
 * into the rows as they arrive.
 */
import {setChatsDataList, setChatsDetailByChatID, setUnReadids} from '../../core/store/slices/chat';
import {RefreshState} from '../../ui/lists/RefreshState';
import {answer, bodiesOf, ME, pass, sentTo, startInbox} from '../testing';
import {ChatList} from './ChatList';

const [PAGE, POLL, VERIFY] = ['chats/list', 'chats/new', 'verification/list'];

let inbox: ReturnType<typeof startInbox>;
// `void` keeps the hook from returning the inbox, since Jest accepts nothing but a promise or
// undefined there.
beforeEach(() => void (inbox = startInbox()));

/**
 * The time defaults to the id, so a higher id sorts first unless a test passes a time of its own.
 */
const chat = (id: number, time = id) => {
  const user = {_id: 9, name: 'Ann', avatar: '', inviteCode: 'A'};
  const lastChatDetail = {_id: 'm', created_at: time, status: 0, user};
  return {
    id,
    time,
    status: 0,
    last_reply_id: 9,
    from_player_id: 9,
    user,
    other_user: {...user, _id: ME},
    lastChatDetail,
  };
};
const ids = ({listData}: ChatList) => listData.map(({id}) => id);

test('saved chats show at once, and stay until the service says that they are gone', async () => {
  inbox.store.dispatch(setChatsDataList([chat(1), chat(2), chat(3)]));
  // Chat 8 has saved messages but no row, so it shows that verification covers both stores.
  for (const chatId of [1, 2, 8]) inbox.store.dispatch(setChatsDetailByChatID({chatId, messages: []}));
  const list = new ChatList();
  list.show();
  expect(ids(list)).toEqual([3, 2, 1]);
  await answer(PAGE, {data: [chat(4), chat(3)]});
  // The rows 4, 3, 2, 1 and the saved 1, 2, 8, less the page's 4 and 3, leave 2, 1, 8 to verify.
  expect([ids(list), bodiesOf(VERIFY)]).toEqual([[4, 3, 2, 1], [{chatIds: [2, 1, 8]}]]);
  await answer(VERIFY, {data: {noIds: ['2', 8]}});
  const {chatsDataList, chatsDetail} = inbox.store.getState().chat;
  expect([Object.keys(chatsDataList), Object.keys(chatsDetail)]).toEqual([['1', '3', '4'], ['1']]);
});

test('a failed page is asked for again, and one of known chats leads on to the next', async () => {
  const list = new ChatList();
  list.show();
  await answer(PAGE, {data: [chat(5)]});
  list.pages.loadMore();
  // Polls that fall due here are skipped, because the second page is still out.
  await pass(2000);
  await answer(PAGE, {code: 4});
  expect([list.refreshState, inbox.told.length, sentTo(POLL)]).toEqual([RefreshState.Failure, 1, []]);
  list.pages.loadMore();
  // Chat 5 is known already, so the list doesn't grow and asks for page 2 by itself.
  await answer(PAGE, {data: [chat(5)]});
  await answer(PAGE, {data: [chat(4)]});
  expect([ids(list), bodiesOf(PAGE).map(({pageNum}) => pageNum)]).toEqual([
    [5, 4],
    [0, 1, 1, 2],
  ]);
});

test('a poll reorders the rows, and leaves them alone when it says nothing new', async () => {
  const list = new ChatList();
  const hide = list.show();
  await answer(PAGE, {data: [chat(2), chat(1)]});
  const data = {chatList: [chat(1, 50), chat(6)]};
  await pass(1000);
  await answer(POLL, {data});
  const {listData} = list;
  await pass(1000);
  await answer(POLL, {data});
  hide();
  await pass(3000);
  // Time 50 lifts chat 1 above 6 and 2. The second, equal poll must keep the very same array, and
  // hiding ends the polls at two.
  expect([ids(list), list.listData === listData, sentTo(POLL).length]).toEqual([[1, 6, 2], true, 2]);
});

test('opening an unread chat takes it off the unread ones, also when its id came as a text', async () => {
  inbox.store.dispatch(setUnReadids([1, 2]));
  const list = new ChatList();
  list.show();
  await answer(PAGE, {data: [{...chat(2), id: '2'}]});
  // Not awaited, because `open` waits for the answer given next. The second `open` finds status 1
  // and sends nothing.
  void list.open(list.listData[0]);
  await answer('chats/read', {});
  await list.open(list.listData[0]);
  expect([inbox.store.getState().chat.unReadids, bodiesOf('chats/read')]).toEqual([[1], [{id: 2}]]);
});
