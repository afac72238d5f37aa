/*
 * Times four taps in the app, each through `opening`, which gives the first answer and the
 * finished screen. Both helpers below build their keys from the tap's name, and these must agree,
 * because the bench looks up each figure's time by its key.
 */
import {opening, type Opening} from '../openings';
import {row, type Figure} from '../row';

const TAPS = {
  tab: 'the tab "Trades"',
  bot: 'a running bot',
  modify: '"Modify"',
  coins: '"Launch" under the coins of a strategy',
};

const figuresOf = ([tap, title]: string[]): [string, Figure][] => [
  [`${tap} answer`, {title: `a tap on ${title}, on a slow phone: any answer`, unit: 'ms'}],
  [`${tap} screen`, {title: `a tap on ${title}, on a slow phone: its screen`, unit: 'ms', aim: '2 x'}],
];

/**
 * An opening under `tab` becomes the entries "tab answer" and "tab screen".
 */
const timesOf = (openings: Record<keyof typeof TAPS, Opening>) =>
  Object.fromEntries(
    Object.entries(openings).flatMap(([tap, {answer, screen}]) => [
      [`${tap} answer`, answer],
      [`${tap} screen`, screen],
    ]),
  );

/** Each screen is opened for the first time. The floor lists further prices after a tap on one. */
export default row({
  figures: Object.fromEntries(Object.entries(TAPS).flatMap(figuresOf)),
  rounds: 7,
  async measure(phone) {
    const page = await phone.openSignedIn();
    const tab = await opening(phone.tab('Trades'), 'Robot(4)');
    const bot = await opening(page.getByRole('link', {name: /BTC/}).first(), 'Parameters');
    const modify = await opening(phone.button('Modify'), 'Update');
    // The last tap is measured signed in as another account, after the three that follow from one
    // another.
    await phone.openSignedIn('idle@korvane.test');
    await phone.tab('Trades').click();
    await phone.press('Spot AI DCA');
    const coins = await opening(phone.button('Launch'), 'AI Mode');
    return timesOf({tab, bot, modify, coins});
  },
  async measureFloor(phone) {
    const page = await phone.open();
    const pushed = await opening(page.getByText('BTCUSDT'), 'ATOMUSDT');
    // One tap on the floor serves as the measure for all four, so each app figure is divided by
    // the same opening.
    return timesOf({tab: pushed, bot: pushed, modify: pushed, coins: pushed});
  },
});
