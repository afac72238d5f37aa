import type {Phone} from './phone';

/** Signs in on the Signals tab, and opens the form of a new signal. */
export async function openNewSignal(phone: Phone) {
  const page = await phone.open();
  await phone.tab('Signals').click();
  await phone.press('Sign in/Sign up');
  await phone.signIn('idle@korvane.test');
  await page.getByText('Create signal').click();
  await phone.button('Add: Open').waitFor();
  return page;
}

/** Adds a factor through the picker. */
export async function addFactor(phone: Phone, condition: 'Open' | 'Close', name: string, tab?: string) {
  await phone.press(`Add: ${condition}`);
  if (tab) await phone.tab(tab).click();
  await phone.page.getByRole('link', {name: `Tutorial: ${name}`}).waitFor();
  await phone.press(name);
  await phone.tab('Pattern signals').waitFor({state: 'detached'});
}
