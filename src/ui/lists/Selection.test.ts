/*
 * Follows one `Selection` while `rows`, which it reads anew through its callback, is replaced
 * under it.
 */
import {Selection, SelectionMark} from './Selection';

test('the mark follows the list, and what the list loses is chosen no more', () => {
  let rows = [1, 2, 3];
  const selection = new Selection(() => rows);
  selection.toggle(3);
  selection.toggle(1);
  expect([[...selection.keys], selection.mark]).toEqual([[3, 1], SelectionMark.SOME]);
  const {keys} = selection;
  rows = [4, 3, 1];
  selection.keepListed();
  // The same set: rows aren't drawn again at each poll.
  expect(selection.keys).toBe(keys);
  // Row 1 is gone, and the one chosen row is now the whole list, so the mark turns from `SOME` to
  // `ALL`.
  rows = [3];
  selection.keepListed();
  expect([[...selection.keys], selection.mark]).toEqual([[3], SelectionMark.ALL]);
  selection.toggleAll();
  expect(selection.mark).toBe(SelectionMark.NONE);
  selection.toggleAll();
  expect([...selection.keys]).toEqual([3]);
});
