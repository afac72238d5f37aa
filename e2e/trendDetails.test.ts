/*
 * Opens single bots from the list and changes their positions by hand, checking the panel, the
 * messages, the page and the bodies sent to one path. A successful change leads back to the list,
 * so the tests open the bot again before they read its new size. Some tests lose an answer or move
 * the clock on between opening the panel and confirming, to see that nothing is sent twice or on a
 * side the person hasn't read.
 */
import {testPhone} from './phone';

const phone = testPhone();
const {press, tab, type} = phone;

const POSITION = 'v1/t/a/manual/position';
const bodies = async (path: string) => (await phone.requests(path)).map(({body}) => body);
const see = (text: string | RegExp) =>
  phone.page.getByText(text, {exact: true}).filter({visible: true}).first().waitFor();

async function openBot(name: RegExp, mail = 'trader@korvane.test') {
  const page = await phone.openSignedIn(mail);
  await tab('Trades').click();
  await page.getByRole('link', {name}).click();
  return page;
}

test('a spot bot’s position is raised by hand and sold as a whole', async () => {
  const page = await openBot(/Spot Supertrend.*SOL/);
  await press('Position');
  const slider = page.getByRole('slider', {name: 'Volume'});
  const {width} = (await slider.boundingBox())!;
  // The first drag by mouse counts like any other. It waits until the panel has come to rest.
  await slider.dragTo(slider, {sourcePosition: {x: 12, y: 22}, targetPosition: {x: width / 2, y: 22}});
  // The middle of the slider must give a value with two digits before the point; one that stayed
  // at its start would not.
  await expect(page.getByRole('textbox', {name: 'Volume'}).inputValue()).resolves.toMatch(/^\d\d\./);
  await type('Volume', '0.001');
  await press('Ok');
  // An amount below the minimum is answered by a message. The first body checked at the end has
  // 0.5, so 0.001 was never sent.
  await see(/^Min increase of 0.03\d SOL$/);
  await type('Volume', '0,5');
  await see(/^= \$7\d\.\d+$/);
  await press('Ok');
  await see('Increase of position succeeded');

  await page.getByRole('link', {name: /Spot Supertrend.*SOL/}).click();
  // The page shows the raised size, about 1 SOL from before plus the 0.5 just added.
  await see(/^1\.5\d?$/);
  await press('Position');
  await page.getByRole('radio', {name: 'Decrease'}).click();
  // Two pixels from the right end stand for the whole position.
  await slider.click({position: {x: width - 2, y: 22}});
  await press('Ok');
  await see('Reduction of position succeeded');
  await page.getByRole('link', {name: /Spot Supertrend.*SOL/}).click();
  await see('Position Size(SOL)');
  await see(/^(0|\$0\.00)$/);
  const [more, less] = await bodies(POSITION);
  expect(more).toEqual({id: less.id, volume: 0.5});
  // A decrease is sent as a negative volume. Selling everything takes slightly more than 1.5, so a
  // rounded 1.5 would leave a rest behind.
  expect(less.volume).toBeLessThan(-1.5);
});

test('a change whose answer is lost is told, and the page follows the list', async () => {
  await openBot(/Futures DMA.*ETC/);
  await see('Trailing Stop');
  await press('Position');
  // The status says nothing about whether the change was carried out, so the message has to leave
  // that open.
  await phone.disturb({path: POSITION, status: 502, times: 1});
  await press('Ok');
  await see(/may have been/);
  await press('Got it');
  await see('Parameters');
  // One request in all: repeating it unasked could change the position twice.
  expect(await bodies(POSITION)).toHaveLength(1);
});

test('a copy hides its leader’s indicators, on spot and on futures', async () => {
  const page = await openBot(/Spot Supertrend.*DOT/, 'follower@korvane.test');
  await see('Non public');
  expect(await page.getByText('Non public').count()).toBe(2);
  await page.goBack();
  await page.getByRole('link', {name: /Futures Supertrend.*LTC/}).click();
  await see('Non public');
});

test('a bot that turns under its open page or panel is enlarged on the side that the screen then says', async () => {
  const name = /Futures AI Beta.*TRX/;
  const page = await openBot(name);
  const panel = page.getByRole('dialog');
  const isLong = async () => (await panel.getByRole('heading').textContent())!.endsWith('Long');
  const refused = page.getByText(/Nothing was sent/);
  const raised = page.getByText('Increase of position succeeded');
  await see('Short');
  // Moves on a day at a time, for at most 40, until the bot has turned to Long. The panel is
  // closed and opened anew each time to read its heading afresh.
  for (let tries = 0; tries < 40; tries++) {
    await phone.advance(24 * 3600);
    await press('Position');
    // Leaves the panel open, because the next loop starts from it.
    if (await isLong()) break;
    await press('Cancel');
    await panel.waitFor({state: 'hidden'});
  }
  await see('Long');

  // Nobody has read what the service tells only after the tap. Where nothing has happened, the change is made.
  let count = 0;
  // Here the panel stays open while a day passes, so its heading may be out of date when Ok is
  // pressed. If the bot has turned, the press is refused, the heading changes to Short and the
  // loop ends.
  for (let tries = 0; tries < 40 && (await isLong()); tries++) {
    await phone.advance(24 * 3600);
    await press('Ok');
    await refused.or(raised).waitFor();
    if (await raised.isVisible()) {
      // Only changes that went through are counted. They close the panel, so the bot and its panel
      // are opened again for the next day.
      count += 1;
      await page.getByRole('link', {name}).click();
      await press('Position');
    }
    // The message has to be gone before the next round, which would otherwise take it for its own
    // answer.
    await refused.or(raised).waitFor({state: 'hidden'});
  }
  await see('Short');
  // The refused press must not have reached the service, so there are exactly as many requests as
  // successes.
  expect(await bodies(POSITION)).toHaveLength(count);
  // The same panel now says Short, and confirming what it says goes through as one more request.
  await press('Ok');
  await raised.waitFor();
  await page.getByRole('link', {name: /Futures AI Beta.*Short.*TRX/}).waitFor();
  expect(await bodies(POSITION)).toHaveLength(count + 1);
});
