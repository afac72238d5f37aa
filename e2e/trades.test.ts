import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('running bots are paused together, one batch fails in part, and the log is narrowed down', async () => {
  const page = await phone.open();
  const {press} = phone;
  const choose = async (entry: string) => {
    await press('Function');
    await page.getByText(entry, {exact: true}).last().click();
  };
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await page.getByRole('tab', {name: /^Robot/}).click();
  await press('Sign in/Sign up');
  await phone.signIn();

  await page.getByRole('tab', {name: 'Robot(4)'}).click();
  await page.getByText('Spot AI Grid', {exact: true}).hover();
  await page.mouse.down();
  const all = page.getByRole('checkbox', {name: 'Select all(0)'});
  await all.waitFor();
  await page.mouse.up();
  await all.click();
  await choose('Pause');
  await page.getByText('Modify completed').waitFor();
  await page.getByText('Manual Paused').nth(3).waitFor();
  expect((await phone.requests('v2/t/a/robot/pause'))[0]!.body).toMatchObject({ids: {length: 4}, enable: 1});

  // From here on it closes the report.
  await page.removeLocatorHandler(page.getByRole('button', {name: 'Got it', exact: true}));
  await page.getByRole('checkbox', {name: /Spot AI Grid/}).click();
  await phone.disturb({path: 'v1/updateStrategy', code: 540002, times: 1});
  await choose('Order Size');
  await page.getByRole('textbox').fill('80');
  await press('Confirm');
  await page.getByText('0 of 1 robots changed').waitFor();
  await page.getByText('Bot not found').waitFor();
  await press('Got it');
  expect(await phone.requests('v1/updateStrategy')).toHaveLength(1);

  await page.getByRole('tab', {name: 'Record', exact: true}).click();
  await page.getByText('Spot Funnel Grid', {exact: true}).first().waitFor();
  await press('Search');
  await press('Futures');
  const narrowed = page.waitForResponse(/tradingLog$/);
  await page.getByRole('dialog').getByRole('button', {name: 'Search', exact: true}).click();
  await narrowed;
  await page.getByRole('dialog').waitFor({state: 'hidden'});
  expect((await phone.requests('v1/tradingLog')).at(-1)!.body).toMatchObject({pageNum: 0, futures: 'spot'});
  expect(phone.errors).toEqual([]);
});
