/*
 * Tests a withdrawal from the filled form to the request and its answer. A test opens a form on a
 * stub navigation, calls `next`, and then plays the code screen by calling the `setParams` that
 * was pushed with it. The request stays open until the test replies or drops the connection. The
 * networks' terms come from a mocked load, so they can change between two steps. `settle` must be
 * awaited after each step whose effects are checked.
 */
import {changeAccount} from '../../core/accountGuard';
import {AppModel} from '../../core/AppModel';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {ExStorage} from '../../core/ExStorage';
import {CHANNELSTATE} from '../../core/tables/enums';
import {EVENT_WALLET_CHANGED} from '../../core/tables/eventNames';
import {NO_CHANNEL, type PayChannel} from '../../model/payChannel';
import {Action} from '../../net/Action';
import {sentTo, shownTexts, startTest} from '../../trades/testing';
import {Alert, ALERT_BTN_TYPE, type AlertResult} from '../../ui/Alert';
import {Withdrawal} from './Withdrawal';

/**
 * The spread of `NO_CHANNEL` fills in the fields that a test doesn't care about.
 */
const channelOf = (label: string, network: string, value: string) => ({
  ...{...NO_CHANNEL, label, network, value},
  status: CHANNELSTATE.CHANNELNORMAL,
});
/**
 * Its own minimum lies well above the general 2, so a mix-up of the two would show.
 */
const TRON = {...channelOf('TRC20', 'TRX', 'Tron'), minWithdraw: 20};
const POLYGON = channelOf('Polygon PoS', 'MATIC', 'Polygon');
const ARBITRUM = channelOf('One', 'ARB', 'Arbitrum');
const tooLittle = (least: number) => `Withdrawal amount cannot be less than ${least} USDT`;

/**
 * A timer fires after the promise callbacks that are already due, so steps that wait on nothing
 * else are done by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));
const sent = () => sentTo(Action.Withdraw);
const lastAddress = () => ExStorage.instance.getSSDValue('withdraw_address');
/** The networks as the service has them now. */
let channels: PayChannel[];
let alert: jest.SpiedFunction<typeof Alert.alert>;

beforeEach(() => {
  startTest();
  // With both present the code goes out as `verification`, so a test has to empty the mail to get
  // to Telegram.
  Object.assign(AppModel.instance.AuthState.userInfo, {mail: 'me@example.com', telegram_id: 77});
  // A remembered address can raise a question before the code, so one left by an earlier test must
  // not remain.
  ExStorage.instance.setSSDValue('withdraw_address', '');
  channels = [TRON, POLYGON, ARBITRUM];
  // Reads `channels` at the time of the call: a test that assigns it changes what the next load
  // brings.
  jest.spyOn(AppModel.instance, 'loadConfiguration').mockImplementation(async () => {
    AppModel.instance.CommonState.withdrawList = channels;
    return true;
  });
  // Drops the calls and answers of the test before. Unless a test says otherwise, questions are
  // answered with OK.
  alert = jest.spyOn(Alert, 'alert').mockReset().mockResolvedValue(ALERT_BTN_TYPE.OK);
});

/**
 * The defaults pass the checks for `TRON`, so a test names just what it wants to differ.
 */
function openForm(address = 'Tabc', amount = '25') {
  const navigation = {navigate: jest.fn(), push: jest.fn(), isFocused: jest.fn(() => true)};
  const form = new Withdrawal(navigation);
  const close = form.open();
  form.setAddress(address);
  form.setAmount(amount);
  // Needs a `next` that got as far as the code screen; without a push there is no call to take
  // `setParams` from.
  const giveCode = (code = '123456') => {
    navigation.push.mock.lastCall[1].setParams(code);
    return settle();
  };
  // Goes all the way to the request and returns it unanswered, so the test decides how it ends.
  const send = async (channel: PayChannel = TRON) => {
    await form.next(channel);
    await giveCode();
    return sent().at(-1)!;
  };
  return {form, navigation, close, giveCode, send};
}

// `Number` would read "1e3" as 1000 and "0x20" as 32, both above the minimum of 20, and 400 nines
// as infinity. They are refused all the same. With both fields empty, the address is asked for
// first.
test.each<readonly [PayChannel | undefined, string, string, string]>([
  [undefined, 'Tabc', '25', 'Choose a chain network first'],
  [{...TRON, network: ''}, 'Tabc', '25', 'Choose a chain network first'],
  [
    {...TRON, status: CHANNELSTATE.CHANNELPAUSE},
    'Tabc',
    '25',
    'The selected chain network (TRC20) is currently under maintenance and temporarily unavailable. Please use other networks for deposits or withdrawals.',
  ],
  [TRON, '', '', 'Enter the TRC20 address for withdrawal'],
  [TRON, '0xabc', '25', 'Enter a valid TRC20 address'],
  [POLYGON, 'Tabc', '25', 'Enter a valid Polygon PoS address'],
  // Polygon names no minimum here, so the general one holds.
  [POLYGON, '0xabc', '1.99', tooLittle(2)],
  ...['', '19.99', '25x', '2.5.1', '1e3', '-25', '0x20', '9'.repeat(400)].map(
    (amount) => [TRON, 'Tabc', amount, tooLittle(20)] as const,
  ),
])('case %# is refused before any code is asked for', async (channel, address, amount, text) => {
  const {form, navigation} = openForm(address, amount);
  await form.next(channel);
  // The exact list also proves that a refusal shows one text and not several.
  expect(shownTexts).toEqual([text]);
  expect(navigation.push).not.toHaveBeenCalled();
});

// Blanks, line breaks and zero-width characters are taken out of the address, and a decimal comma
// becomes a point. An amount equal to the minimum passes.
test.each([
  [TRON, ' Tab\nc\u200b ', '20', '{"to":"Tabc","network":"TRX","money":20,"verification":"123456"}'],
  [POLYGON, '0xabc', '20,5', '{"to":"0xabc","network":"MATIC","money":20.5,"verification":"123456"}'],
  [ARBITRUM, 'any', '7', '{"to":"any","network":"ARB","money":7,"verification":"123456"}'],
])('case %# goes out as it was meant', async (channel, address, amount, body) => {
  // The raw text is compared, so the order of the keys counts, and the money must be a number, not
  // a string.
  expect((await openForm(address, amount).send(channel)).body).toBe(body);
});

test('without a mail address the code comes by Telegram, and without either nothing is asked', async () => {
  const {userInfo} = AppModel.instance.AuthState;
  userInfo.mail = '';
  const {form, navigation, send} = openForm();
  expect((await send()).json).toEqual({to: 'Tabc', network: 'TRX', money: 25, telegramCode: '123456'});
  expect(navigation.push).toHaveBeenCalledWith('SafeAuth', {telegramId: 77, setParams: expect.any(Function)});
  // The refusal ends the first withdrawal. While it was still running, the next call would be
  // ignored and prove nothing.
  sent()[0]!.reply({code: 1});
  await settle();

  userInfo.telegram_id = 0;
  await form.next(TRON);
  // Still the one push from before: without a way to get a code, no screen opens.
  expect(navigation.push).toHaveBeenCalledTimes(1);
  expect(shownTexts.at(-1)).toMatch(/Link an e-mail address/);
});

test('one code sends one withdrawal, of what stood there at "Next"', async () => {
  const {form, navigation, giveCode} = openForm();
  await form.next(TRON);
  // The fields can be edited while the code screen is open, but the request keeps the values taken
  // at "Next".
  form.setAddress('Tother');
  form.setAmount('999');
  await giveCode();
  // Ignored, as the request is still open.
  await form.next(TRON);
  expect(navigation.push).toHaveBeenCalledTimes(1);
  sent()[0]!.reply({code: 0});
  await settle();
  // The same code given again after the success must not send a second request.
  await giveCode();

  expect(sent().map(({json}) => json)).toEqual([{to: 'Tabc', network: 'TRX', money: 25, verification: '123456'}]);
  expect(lastAddress()).toBe('Tabc');
  expect(navigation.navigate.mock.calls).toEqual([['MyWaterBills', {isWithdraw: true}]]);
});

test('while the terms are asked for, before the code and after it, nothing can be edited', async () => {
  // Set anew by each load, so a call of `answer` ends the latest one.
  let answer!: () => void;
  jest
    .spyOn(AppModel.instance, 'loadConfiguration')
    .mockImplementation(() => new Promise((resolve) => (answer = () => resolve(true))));
  // This mock doesn't write the state when it resolves, so the networks are put there by hand.
  AppModel.instance.CommonState.withdrawList = channels;
  const {form, giveCode} = openForm();
  const edit = () => {
    form.setAddress('Tother');
    // `takeAll` is a second way to change the amount and must be held back like the setter.
    form.takeAll(999);
    return [form.walletAddrValue, form.countValue];
  };
  const next = form.next(TRON);
  await settle();
  expect(edit()).toEqual(['Tabc', '25']);
  answer();
  await next;
  await giveCode();
  expect(edit()).toEqual(['Tabc', '25']);
  answer();
  await settle();
  expect(sent().map(({json}) => json)).toEqual([expect.objectContaining({to: 'Tabc', money: 25})]);
  sent()[0]!.reply({code: 1});
  await settle();
  // The refusal frees the form, and now the same edits take effect.
  expect(edit()).toEqual(['Tother', '999']);
});

// The same address as last time raises no question. One that differs just in its capitals does,
// and the code is asked for only after an OK.
test.each([
  ['Tabc', ALERT_BTN_TYPE.CANCEL, 0, 1],
  ['TABC', ALERT_BTN_TYPE.CANCEL, 1, 0],
  ['TABC', ALERT_BTN_TYPE.OK, 1, 1],
])('after a withdrawal to %s, with %s: %d question, %d code', async (last, answer, questions, codes) => {
  ExStorage.instance.setSSDValue('withdraw_address', last);
  alert.mockResolvedValue(answer);
  const {form, navigation} = openForm();
  await form.next(TRON);
  expect([alert.mock.calls.length, navigation.push.mock.calls.length]).toEqual([questions, codes]);
});

test.each<[PayChannel[], string]>([
  [[{...TRON, networkFee: 2}], "The network's fee is now 2 USDT. Nothing was sent."],
  [[{...TRON, minWithdraw: 30}], tooLittle(30)],
  [[{...TRON, status: CHANNELSTATE.CHANNELPAUSE}], 'The selected chain network (TRC20) is currently under maintenance'],
  [[POLYGON], 'Choose a chain network first'],
])('what has changed since the person read it is told, before the code and after it: %#', async (changed, text) => {
  const {form, navigation, giveCode} = openForm();
  await form.next(TRON);
  // The first `next` went through on the old terms, so it is the check after the code that stops
  // the request. The second `next` still passes the old `TRON` and is stopped before another code
  // screen opens.
  channels = changed;
  await giveCode();
  await form.next(TRON);
  expect([navigation.push.mock.calls.length, sent().length]).toEqual([1, 0]);
  expect(shownTexts).toEqual([expect.stringContaining(text), expect.stringContaining(text)]);
});

test('a fee that came too late to be read is told first', async () => {
  const {form, navigation} = openForm();
  channels = [{...TRON, networkFee: 2}];
  // The second argument is what the person has read: here it lacks the new fee, so the call tells
  // the fee and stops. Without that argument, the same channel goes through.
  await form.next(channels[0], TRON);
  expect(navigation.push).not.toHaveBeenCalled();
  await form.next(channels[0]);
  expect(navigation.push).toHaveBeenCalledTimes(1);
});

test('a refusal is told, and leaves the fields and the last address', async () => {
  const {form, navigation, send} = openForm();
  (await send()).reply({code: 1});
  await settle();
  expect(shownTexts).toEqual(['Insufficient wallet balance']);
  // The address is not remembered either, as nothing was sent to it.
  expect([form.walletAddrValue, form.countValue, form.isSending, lastAddress()]).toEqual(['Tabc', '25', false, '']);
  expect(navigation.navigate).not.toHaveBeenCalled();
});

test('one without an answer may have been made: it is not repeated, and the balance is read anew', async () => {
  const {navigation, send} = openForm();
  const reloadWallet = jest.fn();
  // Stands for a page that shows the balance: it has to hear of the change exactly once, though
  // the outcome is unknown.
  ExEventEmitter.addListener(EVENT_WALLET_CHANGED, reloadWallet);
  (await send()).loseConnection();
  await settle();
  expect(alert.mock.lastCall![0]!.message).toMatch(/may have been made/);
  expect([sent().length, reloadWallet.mock.calls.length, lastAddress()]).toEqual([1, 1, '']);
  expect(navigation.navigate).not.toHaveBeenCalled();
});

test('a success that comes after the page closed is told, and opens nothing', async () => {
  const {navigation, close, send} = openForm();
  const request = await send();
  // Closing must not abort a request that is already out, since the withdrawal may be made anyway.
  // The success is still told, but the history isn't opened.
  close();
  request.reply({code: 0});
  await settle();
  expect([request.isAborted, shownTexts]).toEqual([false, ['Withdrawal Pending Confirmation']]);
  expect(navigation.navigate).not.toHaveBeenCalled();
});

test('who leaves the page before the terms have come sends nothing, and is told so', async () => {
  const {form, close, giveCode} = openForm();
  await form.next(TRON);
  // Not awaited yet, so that the page closes between the code and the arrival of the terms.
  const isSent = giveCode();
  close();
  await isSent;
  expect([sent(), shownTexts]).toEqual([[], ['Nothing was sent. Please try again.']]);
});

test("neither a code nor a confirmation moves the next account's money", async () => {
  const atCode = openForm();
  await atCode.form.next(TRON);
  // Set after the first form has reached its code screen, so that this address can raise the
  // question for the second form alone.
  ExStorage.instance.setSSDValue('withdraw_address', 'Tother');
  let confirm!: (answer: AlertResult) => void;
  alert.mockReturnValue(new Promise((resolve) => (confirm = resolve)));
  const atQuestion = openForm();
  void atQuestion.form.next(TRON);

  changeAccount();
  // The next account has a mail address too, so a missing one can't be the reason why no code is
  // asked for.
  AppModel.instance.AuthState.userInfo.mail = 'next@example.com';
  void atCode.giveCode();
  confirm(ALERT_BTN_TYPE.OK);
  await settle();
  expect(sent()).toEqual([]);
  expect(atQuestion.navigation.push).not.toHaveBeenCalled();
});

// The result is cut and not rounded: 12.34567 less 2 is 10.34567 and gives 10.345, not 10.346. A
// fee above the amount gives 0 and no negative sum, and so does an amount that isn't a number.
test.each([
  ['20.3', 0.1, '20.2'],
  ['12.34567', 2, '10.345'],
  ['1', 2, '0'],
  ['5x', 2, '0'],
])('of %s less a fee of %d, %s arrives', (amount, fee, received) => {
  expect(openForm('', amount).form.received(fee)).toBe(received);
});
