import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(() => phone.reset());

test('a visitor signs in by password and a mailed code, and stands where they wanted to go', async () => {
  const page = await phone.open({keep: ['savePassword']});
  await page.getByRole('tab', {name: 'Trades', exact: true}).click();
  await page.getByText('Sign in/Sign up').first().click();

  const submit = page.getByRole('button', {name: 'Sign in', exact: true});
  await page.getByPlaceholder('Please enter your e-mail').first().fill('twostep@korvane.test');
  await page.getByPlaceholder('Please enter your password').fill('Wrong1234!');
  await submit.click();
  await page.getByText('Incorrect password').waitFor();
  await page.getByPlaceholder('Please enter your password').fill('Demo1234!');
  const codeSent = page.waitForResponse(/mailCode$/);
  await submit.click();
  await codeSent;

  await page.getByLabel('Verification code').last().fill((await phone.codes('twostep@korvane.test')).code);
  await page.getByText('Save password').waitFor();
  await page.getByRole('tab', {name: 'Trades', exact: true, selected: true}).waitFor();
  expect(phone.errors).toEqual([]);
});
