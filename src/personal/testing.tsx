import {fireEvent, screen} from '@testing-library/react-native';

import {sentTo, settled} from '../auth/testing';
import {pass} from '../ui/testing';

/** For tests: answers the newest request of a path, with a success unless the fields say otherwise. */
export function answer(path: string, fields: object = {}) {
  sentTo(path)
    .at(-1)!
    .reply({code: 0, ...fields});
  return settled();
}

/** Chooses a row of the open sheet. */
export async function chooseRow(text: string) {
  fireEvent.press(screen.getAllByText(text).at(-1)!);
  await pass(500);
}
