/*
 * Runs a Mailbox through loading, reading, deleting and paging, with each service reply supplied
 * by the test. The checks compare the rows and unread count that reached the model, the request
 * bodies that were sent, and the messages that were shown.
 */
import {answer, bodiesOf, startInbox} from '../testing';
import {Mailbox} from './Mailbox';

let inbox: ReturnType<typeof startInbox>;
beforeEach(() => void (inbox = startInbox()));

/**
 * The total of 40 matches no list here, so the expected counts show that the model counts its
 * unread rows instead of taking over the reply's sum.
 */
const mails = (...ids: number[]) => ({sumUnRead: 40, data: ids.map((id) => ({id, title: 'Mail', readed: 0}))});
/** The model's mails, the read ones in brackets, and its unread count. */
const held = () => [
  inbox.info.messageList.map(({id, readed}) => (readed ? `(${id})` : id)).join(' '),
  inbox.info.sumUnRead,
];

async function loaded(...selected: number[]) {
  const box = new Mailbox();
  box.list.reload();
  await answer('v1/mails', mails(1, 2, 3, 4));
  box.setMutiplie(true);
  for (const mail of box.list.rows) if (selected.includes(mail.id)) box.selection.toggle(mail.id);
  return box;
}

test('an opened mail is read at once, and stays so when the service fails', async () => {
  const box = await loaded();
  box.open(box.list.rows[1]);
  await answer('readMails');
  // Takes the row anew, since reading replaced the record; its readed is 1 now, so no second
  // request goes out.
  box.open(box.list.rows[1]);
  expect([held(), bodiesOf('readMails')]).toEqual([['1 (2) 3 4', 3], [{ids: [2]}]]);
});

test('"All Read" marks the selected mails only, which stay selected', async () => {
  const box = await loaded(1, 3);
  void box.readSelected();
  await answer('readMails', {});
  await box.readSelected();
  expect([held(), box.selected.length, bodiesOf('readMails')]).toEqual([['(1) 2 (3) 4', 2], 2, [{ids: [1, 3]}]]);
  expect(inbox.told).toEqual(['common_op_succ', 'info_choose_unread_email']);
});

test.each([
  [{}, ['2 4', 2], false, 'common_op_succ'],
  [{code: 4}, ['1 2 3 4', 4], true, "You don't have permission for this operation"],
  [undefined, ['1 2 3 4', 4], true, 'unanswered_mails'],
])('"Clear all" answered %j', async (reply, left, isMutiplie, text) => {
  const box = await loaded(1, 3);
  void box.deleteSelected();
  await answer('delMails', reply);
  expect(bodiesOf('delMails')).toEqual([{ids: [1, 3]}]);
  expect([held(), box.isMutiplie, inbox.told.at(-1)]).toEqual([left, isMutiplie, text]);
});

test('the mails that a deletion moved forward are not skipped', async () => {
  const box = await loaded();
  void box.delete(box.list.rows[0]);
  await answer('delMails', {});
  // Three rows remain of a page of 4, and floor(3 / 4) is 0, so page 0 is asked for again. Once
  // mail 5 is added, floor(4 / 4) leads to page 1.
  box.list.loadMore();
  await answer('v1/mails', mails(2, 3, 4, 5));
  box.list.loadMore();
  await answer('v1/mails', mails(6));
  expect([held(), bodiesOf('v1/mails').map(({pageNum}) => pageNum)]).toEqual([
    ['2 3 4 5 6', 5],
    [0, 0, 1],
  ]);
});
