/*
 * Mounts the list of running bots over a real TradeSpotController, answers its requests by hand,
 * and checks which rows are drawn and what taps do. The mock of BotLogos serves as a record of row
 * drawings, while the texts on screen show figures that change without one. The store of running
 * bots outlives a page, so it has to forget its bots before a test opens the next one.
 */
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react-native';
import {useEffect} from 'react';

import {POLL_TIME, runningBots} from '../bots/runningBots';
import {navigationRef} from '../core/navigation';
import {ReqAction} from '../net/ReqAction';
import {BotLogos} from './BotLogos';
import {botReply, sentTo, startTest, type BotFields} from './testing';
import {TradeSpotController} from './TradeSpotController';
import {TradeStrategyRuningPage} from './TradeStrategyRuningPage';

// Every drawing of a row draws its logos.
jest.mock('./BotLogos', () => ({BotLogos: jest.fn(() => null)}));
/**
 * Taking the calls out of the mock's record makes a second call tell only the rows drawn since the
 * first.
 */
const drawn = () =>
  jest
    .mocked(BotLogos)
    .mock.calls.splice(0)
    .map(([{symbol}]) => symbol);

/**
 * Replies to the newest request for the list, so one must have been sent before: on opening, or
 * after another POLL_TIME.
 */
const answer = (...bots: BotFields[]) =>
  act(async () => {
    sentTo(ReqAction.Robots)
      .at(-1)!
      .reply({code: 0, data: bots.map(botReply)});
    await jest.advanceTimersByTimeAsync(100);
  });
const wait = (milliseconds: number) => act(async () => void (await jest.advanceTimersByTimeAsync(milliseconds)));

const press = (text: string) => fireEvent.press(screen.getByText(text), {nativeEvent: {}});

const bots: BotFields[] = [
  {id: 1, symbol: 'BTCUSDT', usdtTotal: 30, gains: 1},
  {id: 2, symbol: 'ETHUSDT', usdtTotal: 20, gains: 1.2511},
  {id: 3, symbol: 'SOLUSDT', usdtTotal: 10, c: 0},
];

/** The page as its screen keeps it. */
function openPage(): TradeSpotController {
  const list = new TradeSpotController();
  function Screen() {
    useEffect(() => list.connect(), []);
    return <TradeStrategyRuningPage list={list} isFocused />;
  }
  render(<Screen />);
  return list;
}

beforeEach(() => {
  jest.useFakeTimers();
  startTest();
  runningBots.forget();
});
afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

test('an answer draws only the rows that differ by more than their live figures, also one that had no price before', async () => {
  const list = openPage();
  await answer(...bots);
  expect(drawn()).toEqual(['BTCUSDT', 'ETHUSDT', 'SOLUSDT']);

  await wait(POLL_TIME);
  // BTC gets a new price and ETH new gains, which need no drawing of their rows. SOL goes from a
  // price of 0 to 5, and that does draw its row.
  await answer({...bots[0]!, c: 101}, {...bots[1]!, gains: 1.5, gains_percent: 0.075}, {...bots[2]!, c: 5, gains: 2});
  expect(drawn()).toEqual(['SOLUSDT']);
  expect(screen.getByRole('link', {name: /ETH/})).toHaveTextContent(/\+\$1\.57\.50%/);

  const navigate = jest.fn();
  navigationRef.current = {navigate} as never;
  press('ETH');
  expect(navigate).toHaveBeenCalledWith('TradeGridBotDetail', expect.objectContaining({info: list.listTradeSpot[1]}));
});

test('a long press starts a selection, in which a tap marks a row, also one without a price', async () => {
  openPage();
  await answer(...bots);
  // Marks nothing by itself: after the tap on SOL the count is 1, not 2.
  fireEvent(screen.getByText('BTC'), 'longPress');
  press('SOL');
  expect(screen.getByText('Select all(1)')).toBeOnTheScreen();
  expect(screen.getByRole('checkbox', {name: /SOL/})).toBeChecked();
});
