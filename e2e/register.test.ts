import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('a visitor makes an account, and a wrong code is told and forgiven', async () => {
  const page = await phone.open({keep: ['savePassword']});
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await page.getByText('Sign in/Sign up').first().click();
  await page.getByRole('button', {name: 'Sign up now'}).click();
  await page.getByRole('heading', {name: 'Sign up now'}).waitFor();

  const submit = page.getByRole('button', {name: 'Sign up now'}).last();
  await page.getByPlaceholder('Please enter your e-mail').last().fill('ann@korvane.test');
  await page.getByPlaceholder('Please enter your password').last().fill('Abcdef1!');
  await page.getByRole('button', {name: 'Get code'}).last().click();
  await page.getByText('Send completed').waitFor();
  const code = page.getByPlaceholder('Verification code').last();
  await code.fill('000000');
  await submit.click();
  await page.getByText('The verification code has expired').waitFor();

  await code.fill((await phone.codes('ann@korvane.test')).code);
  await submit.click();
  await page.getByText('Registration completed').waitFor();
  await page.getByText('Save password').waitFor();
  expect(phone.errors).toEqual([]);
});
