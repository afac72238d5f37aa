import {createRestartControl} from './restartControl';

test('a restart asked for while forbidden happens once, when restarts are allowed again', async () => {
  const restart = jest.fn(async () => undefined);
  const control = createRestartControl(restart);

  control.disallowRestart();
  await control.restartApp();
  await control.restartApp();
  expect(restart).not.toHaveBeenCalled();

  await control.allowRestart();
  await control.allowRestart();
  expect(restart).toHaveBeenCalledTimes(1);

  await control.restartApp();
  expect(restart).toHaveBeenCalledTimes(2);
});
