import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('a new member binds an exchange key, corrects it after a refusal, and deletes it again', async () => {
  const page = await phone.open();
  const {press} = phone;
  const type = (name: string, text: string) => page.getByRole('textbox', {name, exact: true}).fill(text);
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await press('Sign in/Sign up');
  await phone.signIn('new@korvane.test');

  await press('Bind API');
  await page.getByRole('button', {name: /^KuCoin/}).click();
  await type('Key', 'public-key');
  await type('Secret', 'secret-key');
  await type('API Passphrase', 'wrong phrase');
  await press('Bind');
  await press('Confirm');
  await page.getByText('Incorrect API Passphrase').waitFor();
  await type('API Passphrase', 'right phrase');
  await press('Bind');
  await press('Confirm');

  await page.getByRole('button', {name: /^KuCoin.*Update$/}).click();
  await press('Next');
  await press('Delete');
  await page.getByRole('dialog').getByRole('button', {name: 'Delete', exact: true}).click();
  await page.getByText('Delete completed').waitFor();
  await page.getByRole('button', {name: /^KuCoin.*Bind$/}).waitFor();
  const [refused, bound] = await phone.requests('v1/addKey');
  expect(refused!.body.passphrase).toBe('wrong phrase');
  expect(bound!.body).toEqual({api: 'kucoin', apikey: 'public-key', secretkey: 'secret-key', passphrase: 'right phrase'});
  expect(phone.errors).toEqual([]);
});
