import type {Phone} from './phone';

/** What a person does on the account pages. Screens below the one in sight stay in the document. */
export function accountSteps(phone: Phone) {
  const text = (words: string | RegExp) => phone.page.getByText(words).filter({visible: true}).last();
  const input = (name: string, place = 0) =>
    phone.page.getByLabel(name, {exact: true}).filter({visible: true}).nth(place);
  const fillMail = (mail: string, place = 0) => input('Please enter your e-mail', place).fill(mail);

  /** Does what makes the service send a code, and gives that code. */
  async function mailedCode(mail: string, ask: () => Promise<unknown>): Promise<string> {
    await Promise.all([phone.page.waitForResponse(/mailCode$/), ask()]);
    return (await phone.codes(mail)).code;
  }

  return {
    input,
    fillMail,
    mailedCode,
    see: (words: string | RegExp) => text(words).waitFor(),
    fillCode: (code: string) => input('Verification code').fill(code),
    getCode: (mail: string) => mailedCode(mail, () => phone.press(/^(Get code|Retrieve)$/)),
    openMenu: () => phone.press('Personal info'),
    async sendPassword(mail: string, password = 'Demo1234!') {
      await fillMail(mail);
      await input('Please enter your password').fill(password);
      await phone.press('Sign in');
    },
    /** Answers the offer to save the password. */
    async answerOffer(answer = 'Later') {
      await phone.press(answer);
      await phone.button('Later').waitFor({state: 'hidden'});
    },
  };
}
