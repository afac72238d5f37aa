/*
 * Runs new tickets and replies from input to request, with the picker, resizing and upload mocked
 * and the service's answers given by hand. Many actions are started without waiting, so that a
 * test can close the page, delete a picture or answer in between. The mocks are shared by the
 * tests and get working defaults before each one, which single cases then override.
 */
import {NetManager} from '../../net/NetManager';
import {pickPhoto, resizePhoto} from '../../platform/photos';
import {answer, bodiesOf, pass, startInbox} from '../testing';
import {FeedBackType} from './feedbackRecords';
import {NewTicket} from './NewTicket';
import {OpenTicket} from './OpenTicket';

// Jest hoists this call above the imports, so the modules under test receive the mocks as well.
jest.mock('../../platform/photos', () => ({pickPhoto: jest.fn(), resizePhoto: jest.fn()}));

const PHOTO = {uri: 'file', width: 10, height: 10, size: 100};
const leave = jest.fn();
const upload = jest.spyOn(NetManager, 'uploadImage');
const [pick, resize] = [jest.mocked(pickPhoto), jest.mocked(resizePhoto)];

let inbox: ReturnType<typeof startInbox>;
// Resetting drops overridden behaviour along with recorded calls, which is why the defaults have
// to be given again each time.
beforeEach(() => {
  inbox = startInbox();
  leave.mockReset();
  pick.mockReset().mockResolvedValue(PHOTO);
  resize.mockReset().mockResolvedValue(PHOTO);
  upload.mockReset().mockResolvedValue({code: 0, url: 'a.jpg'});
});

/**
 * Gives an opened ticket that is ready to send, and the function that closes its page.
 */
function form(type = FeedBackType.bug, desc = 'It hangs') {
  const ticket = new NewTicket(type, leave);
  ticket.setDesc(desc);
  return {ticket, close: ticket.open()};
}

// Each row fills in one more field than the row before, so the next missing one is named. The last
// description consists of line breaks alone and counts as empty.
test.each([
  [{}, 'x', 'my_feedback_exchange_placeholder'],
  [{platform: 'ok'}, 'x', 'my_feedback_trading_type_placeholder'],
  [{platform: 'ok', tradeType: 1}, 'x', 'my_feedback_trading_pair_placeholder'],
  [{platform: 'ok', tradeType: 1, symbolValue: 'btc'}, '\n\n', 'my_feedback_problem_desc_placeholder'],
])('a trading ticket of %j and %j is neither sent nor given a picture', async (subject, desc, text) => {
  const {ticket} = form(FeedBackType.trading, desc);
  ticket.setSubject(subject);
  await ticket.send();
  await ticket.addPicture();
  // The text is told twice, once for sending and once for the picture; neither gets as far as a
  // request or the picker.
  expect([inbox.told, bodiesOf('feedback/add'), pick.mock.calls]).toEqual([[text, text], [], []]);
});

// Each row breaks one step on the way from picker to upload. Whatever fails, loading must end, or
// the form would stay blocked.
test.each([
  ['a cancelled picker', () => pick.mockResolvedValue(null), []],
  ['a failing picker', () => pick.mockRejectedValue(new Error('denied')), ['picture_not_opened']],
  ['a failed resize', () => resize.mockRejectedValue(new Error('no picture')), ['picture_not_opened']],
  ['a large file', () => resize.mockResolvedValue({...PHOTO, size: 534774}), ['my_info_max_img_size']],
  ['an answer without a name', () => upload.mockResolvedValue({code: 0}), [expect.any(String)]],
])('%s leaves no picture and no spinner', async (_what, arrange, told) => {
  arrange();
  const {ticket} = form();
  await ticket.addPicture();
  expect([ticket.images, ticket.btnLoading, inbox.told]).toEqual([[], false, told]);
});

test('nothing is sent during an upload, whose picture leaves no gap after a deletion', async () => {
  const {ticket} = form(FeedBackType.bug, ' ');
  await ticket.addPicture();
  // The extra argument of setTimeout is handed to resolve, so this upload answers after 500 ms.
  upload.mockReturnValue(new Promise((resolve) => setTimeout(resolve, 500, {code: 0, url: 'b.jpg'})));
  void ticket.addPicture();
  await pass();
  // The first picture goes while the second is uploading. The finished upload is added to the list
  // as it stands then, so b.jpg alone is sent.
  ticket.removePicture(ticket.images[0]);
  void ticket.send();
  await pass(500);
  void ticket.send();
  expect(bodiesOf('feedback/add')).toEqual([{type: 4, desc: ' ', screenshots: ['b.jpg'], device: 'device'}]);
});

// The third column counts calls of leave. A page closed before the answer isn't left again, and an
// unanswered ticket keeps its page open.
test.each([
  [{}, true, 1, 'my_feedback_post_finish'],
  [{}, false, 0, 'my_feedback_post_finish'],
  [undefined, true, 0, 'unanswered_feedback'],
])('a ticket answered %j, its page open: %s', async (reply, isOpen, leavings, text) => {
  const {ticket, close} = form();
  void ticket.send();
  if (!isOpen) close();
  await answer('feedback/add', reply);
  expect([leave.mock.calls.length, inbox.told, ticket.btnLoading]).toEqual([leavings, [text], false]);
});

test('a ticket that failed to load is no blank one; a refused reply keeps its text', async () => {
  const ticket = new OpenTicket(5, leave);
  ticket.open();
  await answer('feedbackDetail', {code: 4});
  expect([ticket.infoDetail, ticket.hasFailed, inbox.told.length]).toEqual([undefined, true, 1]);
  void ticket.loadingData();
  await answer('feedbackDetail', {data: {id: 5, screenshots: null, chats: [{content: 'Hi', images: null}]}});
  expect(ticket.infoDetail).toMatchObject({screenshots: [], chats: [{content: 'Hi', images: ''}]});

  ticket.setDesc('More');
  await ticket.addPicture();
  for (const reply of [{code: 4}, {}]) {
    void ticket.reply();
    await answer('replyFeedback', reply);
  }
  // Both requests carry the same text and picture, which shows that the refusal with code 4
  // cleared nothing. The second answer empties the draft and causes the third load.
  expect(bodiesOf('replyFeedback')).toEqual(Array(2).fill({id: 5, content: 'More', images: ['a.jpg']}));
  expect([ticket.descValue, ticket.images, bodiesOf('feedbackDetail').length]).toEqual(['', [], 3]);
});
