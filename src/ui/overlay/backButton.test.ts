/*
 * Checks the order in which back handlers are asked, and how slots and the shared popup answer
 * change it. The handler list lives in the module and outlasts a test, so each test takes its
 * handlers off again.
 */
import {registerBackAnswer, removeBackAnswer} from './backAnswer';
import {addBackListener, BackSlot, pressBack} from './backButton';

const pressed: string[] = [];
const note =
  (name: string, takes = true) =>
  () => {
    pressed.push(name);
    return takes;
  };
/**
 * Empties the shared log before the press and returns a copy, so a later press can't alter an
 * earlier result.
 */
const press = () => {
  pressed.length = 0;
  return {taken: pressBack(), asked: [...pressed]};
};

test('asks the newest handler first and stops at the first that takes the press', () => {
  const releases = [
    addBackListener(note('screen')),
    addBackListener(note('popup')),
    addBackListener(note('passing', false)),
  ];
  expect(press()).toEqual({taken: true, asked: ['passing', 'popup']});
  releases[1]();
  // The second call finds nothing left to remove; 'screen' must still be there for the next press.
  releases[1]();
  expect(press()).toEqual({taken: true, asked: ['passing', 'screen']});
  releases.forEach((release) => release());
  expect(press()).toEqual({taken: false, asked: []});
});

// Both handlers decline, so the press runs through the whole list: a leftover earlier place would
// show up as a second 'first'.
test('registering a slot again makes it the newest and keeps it single', () => {
  const first = new BackSlot();
  first.register(note('first', false));
  const release = addBackListener(note('second', false));
  first.register(note('first', false));
  expect(press().asked).toEqual(['first', 'second']);
  first.remove();
  release();
});

// The newest handler removes 'closed' in the middle of the press and returns undefined, which
// doesn't count as taking it.
test('a handler that an earlier one took off the list is not asked', () => {
  const release = addBackListener(note('closed'));
  const closing = addBackListener(() => release());
  expect(press()).toEqual({taken: false, asked: []});
  closing();
});

test('popups share one answer: the latest counts, and releasing it frees the screen', () => {
  const release = addBackListener(note('screen'));
  registerBackAnswer(note('dialog'));
  registerBackAnswer(note('tip'));
  expect(press().asked).toEqual(['tip']);
  removeBackAnswer();
  expect(press().asked).toEqual(['screen']);
  release();
});
