/*
 * Takes people through sign-up, a password reset and a change of e-mail address. The shared
 * account steps fetch the codes and fill the forms, while the tests decide what is entered and
 * when. Wrong codes go in on purpose, to see that a form survives them and then goes on with the
 * right ones.
 */
import {accountSteps} from './accountSteps';
import {testPhone} from './phone';

const phone = testPhone();
const {press} = phone;
const {answerOffer, fillCode, fillMail, getCode, input, mailedCode, openMenu, see, sendPassword} = accountSteps(phone);

test('a visitor makes an account, and a wrong code is told and forgiven', async () => {
  const page = await phone.open();
  await phone.tab('Trades').click();
  await press('Sign in/Sign up');
  await press('Sign up now');
  await page.getByRole('heading', {name: 'Sign up now'}).waitFor();

  await input('Please enter your e-mail').fill('ann');
  await page.getByRole('menuitem', {name: 'ann@gmail.com'}).click();
  await input('Please enter your password').fill('Abcdef1!');
  const code = await getCode('ann@gmail.com');
  await fillCode('000000');
  await press('Sign up now');
  await see('The verification code has expired');

  // This code was fetched before the wrong one was sent, and has to work even after that failure.
  await fillCode(code);
  await press('Sign up now');
  await see('Registration completed');
  await phone.button('Save password').waitFor();
  // The toast's upper edge must lie above 422, which is half of 844.
  const toast = await page.getByText('Registration completed').boundingBox();
  expect(toast!.y).toBeLessThan(844 / 2);
  await answerOffer();
  await page.getByRole('tab', {name: 'Trades', exact: true, selected: true}).waitFor();
  // The failed try may stand in the list too, so the last request is the one to look at.
  expect((await phone.requests('v2/auth/signup')).at(-1)!.body).toMatchObject({invitation: 'NIMBRA', push: null});
});

test('a forgotten password is replaced by one with a blank at its end, which then signs in', async () => {
  await phone.open();
  await press('1.Sign in');
  await press('Forget the password?');
  await input('Please enter a new password').fill('Abcdef1! ');
  await fillMail('new@korvane.test');
  await fillCode(await getCode('new@korvane.test'));
  await press('Reset');
  await see('Reset completed');
  await sendPassword('new@korvane.test', 'Abcdef1! ');
  await answerOffer();
});

test('a member moves the account to another address, and mends the first code at the end', async () => {
  await phone.openSignedIn('new@korvane.test');
  await openMenu();
  await press('Security');
  await press(/^E-mail/);
  const first = await mailedCode('new@korvane.test', () => press('Change email'));
  // The code just mailed is held back in `first` and a wrong one goes in, so that the form has to
  // ask for it again after the new address is confirmed.
  await fillCode('000000');
  await fillMail(' moved@example.org');
  await fillCode(await getCode('moved@example.org'));
  await press('Confirm');
  await see(/sent to: new\*\*@/);
  // The blanks around the code, like the one before the address above, must not spoil it.
  await input('Verification code', 1).fill(` ${first} `);
  await press('Confirm');
  await see('Modify completed');
  await press('Security');
  await see('mov**@**e.org');
});
