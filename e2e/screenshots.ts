/** Takes the README's pictures of a fresh build: `npx tsx e2e/screenshots.ts`. */
import {mkdirSync} from 'node:fs';
import path from 'node:path';

import {botRoad} from './botRoad';
import {startMachine} from './machine';
import {Phone} from './phone';

const FOLDER = path.join(path.dirname(__dirname), 'docs/pictures');

async function takePictures(phone: Phone) {
  const page = await phone.openSignedIn('trader@korvane.test', {deviceScaleFactor: 2});
  const take = async (name: string) => {
    await phone.loaded();
    // Pictures and charts draw themselves a moment later.
    await page.waitForTimeout(1500);
    await page.screenshot({path: path.join(FOLDER, `${name}.jpg`), type: 'jpeg', quality: 80});
  };
  const road = botRoad(phone);
  await take('home');
  // The figures of a price row lead to the strategies for its coin.
  await page
    .getByText(/^[+-]\d+\.\d+%$/)
    .nth(1)
    .click();
  await phone.press('Spot AI Grid');
  await road.see(/^Max Positions: \$\d+$/);
  await road.backTest();
  await take('form');
  await phone.press('Back');
  await phone.tab('Trades').click();
  await phone.tab(/^Robot/).click();
  await take('bots');
  await road.openBot(/Futures Supertrend/);
  await take('bot');
}

async function main() {
  mkdirSync(FOLDER, {recursive: true});
  const machine = await startMachine();
  await takePictures(new Phone(machine)).finally(machine.stop);
}

void main();
