/*
 * Checks who reads that a launch goes on when its page closes under it: only a person still on the
 * same account, and only while the work is unfinished.
 */
import {changeAccount} from '../core/accountGuard';
import {showTextKeys} from '../i18n/testing';
import {catchToasts} from '../ui/toastTesting';
import {PageMask} from './PageMask';

const nextTask = () => new Promise((resolve) => setTimeout(resolve));

test.each<[string, (end: () => void) => void, string[]]>([
  ['reads that it goes on', () => {}, ['trade_launch_goes_on']],
  ['reads nothing more once it has ended', (end) => end(), []],
  ['leaves nothing of it to the next account', changeAccount, []],
])('whoever goes back during a launch %s', async (_name, before, told) => {
  const toasts: string[] = [];
  showTextKeys();
  catchToasts((text) => void toasts.push(text));
  const mask = new PageMask();
  let end = () => {};
  void mask.sending(() => new Promise<void>((resolve) => (end = resolve)), 'trade_launch_goes_on');
  before(end);
  // `sending` lowers its flag in a `finally` that runs some microtasks after `end`, so closing in
  // the same turn would still find the launch under way.
  await nextTask();
  mask.close();
  await nextTask();
  expect(toasts).toEqual(told);
});
