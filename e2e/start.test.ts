import {Phone} from './phone';

const phone = new Phone();

beforeAll(() => phone.start());
afterAll(() => phone.stop());
beforeEach(async () => {
  await phone.reset();
  phone.errors.length = 0;
});

const tab = (name: string) => phone.page.getByRole('tab', {name, exact: true});

const selected = (name: string) => phone.page.getByRole('tab', {name, exact: true, selected: true});

test('a visitor lands on the start tab and walks through the tabs and back', async () => {
  const page = await phone.open();
  await tab('Home').waitFor();
  await tab('Markets').click();
  await selected('Markets').waitFor();
  await page.goBack();
  await selected('Home').waitFor();
  expect(phone.errors).toEqual([]);
});

test('starts without the install configuration and with a service that refuses', async () => {
  await phone.disturb({path: 'nim/install', silent: true});
  await phone.disturb({path: 'v2/nas/auth/common/cfg', status: 500});
  await phone.disturb({path: 'v2/as/auth/account/symbols', status: 500});
  await phone.open();
  await tab('Home').waitFor();
  expect(phone.errors).toEqual([]);
});

test('speaks the language of the device', async () => {
  await phone.open({locale: 'zh-CN'});
  await tab('行情').waitFor();
});
