/*
 * Checks the two ways a model passes things on: a chain of executors, walked in order until one of
 * them stops it, and named listeners that may send events themselves.
 */
import {BaseModel} from './BaseModel';

beforeEach(() => jest.spyOn(console, 'log').mockImplementation(() => {}));

test('the chain runs in order, past a failure, until an executor stops it', () => {
  const model = new BaseModel();
  const seen: unknown[] = [];
  const link = (name: string, outcome?: number) => ({exec: (value: unknown) => (seen.push([name, value]), outcome)});
  const stop = link('stop', BaseModel.STOP_PROPAGATION);
  const broken = {
    exec: () => {
      throw new Error('broken');
    },
  };
  // The second `stop` is the same object as the first, so it is refused and the chain keeps four
  // links.
  expect([broken, link('first'), stop, link('last'), stop].map((each) => model.addExcute(each))).toEqual([
    true,
    true,
    true,
    true,
    false,
  ]);
  model.exec(1);
  expect(seen).toEqual([
    ['first', 1],
    ['stop', 1],
  ]);
  expect([model.removeExcute(stop), model.removeExcute(stop)]).toEqual([[stop], []]);
  model.exec(2);
  expect(seen.at(-1)).toEqual(['last', 2]);
});

test('a listener for one event hears only one, even when it sends another', () => {
  const model = new BaseModel();
  const always = jest.fn();
  // Sending the event from inside the listener would recurse without end if a one-time listener
  // were removed after its call instead of before.
  const once = jest.fn(() => model.dispatchEvent({name: 'change', data: 2}));
  model.addOnceEventListener('change', once);
  model.addEventListener('change', always);
  model.dispatchEvent({name: 'change', data: 1});
  expect(once).toHaveBeenCalledTimes(1);
  expect(always).toHaveBeenCalledTimes(2);
  model.removeAllEventListeners();
  model.dispatchEvent({name: 'change'});
  expect(always).toHaveBeenCalledTimes(2);
});
