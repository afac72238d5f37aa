/*
 * Checks overlays through rendered components: what counts as an open dialog, who gets the back
 * button, and how layers are built. Most tests open a popup or panel, press back or inspect the
 * tree, and then compare `isDialogOpen` with what is on the screen.
 */
import {act, screen} from '@testing-library/react-native';
import {createRef} from 'react';
import {StyleSheet} from 'react-native';

import {AlertEx} from '../AlertEx';
import {AboveKeyboard} from '../kit/AboveKeyboard';
import {back, pass, renderOverlays, renderScreen} from '../testing';
import {Text} from '../Text';
import {ALERT_BTN_TYPE, type AlertResult} from './alertButtons';
import {isDialogOpen, showOverlay} from './overlayHost';
import {PopuPanel, type PopuPanelHandle} from './PopuPanel';
import {SidePanel} from './SidePanel';

jest.useFakeTimers();

test('a popup that fails to draw leaves the stack', () => {
  // React logs the error that the boundary catches; one such message is kept out of the test's
  // output.
  jest.spyOn(console, 'error').mockImplementationOnce(() => {});
  const Broken = () => {
    throw new Error('Broken');
  };
  renderOverlays();
  act(() => void showOverlay(<Broken />));
  expect(isDialogOpen()).toBe(false);
});

// Hidden must not mean unmounted: the ordinary query misses the text, while the one that includes
// hidden elements still finds it.
test('a side panel that waits out of sight covers nothing and leaves the back button alone', () => {
  const close = jest.fn();
  renderScreen(
    <SidePanel visible isHidden onRequestClose={close}>
      <Text>Menu</Text>
    </SidePanel>,
  );
  expect([isDialogOpen(), back(), screen.queryByText('Menu')]).toEqual([false, false, null]);
  expect(screen.getByText('Menu', {includeHiddenElements: true})).toBeTruthy();
});

test('the back button closes the bubble over a row, and leaves the screen beneath it alone', async () => {
  renderOverlays();
  let answer!: Promise<AlertResult | undefined>;
  // `act` gets a function that returns nothing, since the promise settles only after the back
  // press below; it is kept in `answer` for that.
  act(() => void (answer = AlertEx.ShowAddFavrtTips({})));
  expect(back()).toBe(true);
  await expect(answer).resolves.toBe(ALERT_BTN_TYPE.CANCEL);
  expect([isDialogOpen(), back()]).toEqual([false, false]);
});

test('a phone keeps the zIndex of a side panel inside its layer, so that a later dialog lies above it', () => {
  renderScreen(
    <SidePanel visible onRequestClose={() => {}}>
      <Text>Menu</Text>
    </SidePanel>,
  );
  // From the first element with a positive zIndex, the walk goes up to a view with
  // `collapsable={false}`. Without such an ancestor it ends at null and the test fails.
  const raised = screen.UNSAFE_root.findAll(({props}) => StyleSheet.flatten(props.style)?.zIndex > 0)[0]!;
  let holder = raised.parent;
  while (holder && holder.props.collapsable !== false) holder = holder.parent;
  expect(holder).not.toBeNull();
});

test('a sheet that the keyboard pushes up ends below the status bar', () => {
  renderScreen(<PopuPanel visible height={0.8} title="Sheet" />, {top: 32});
  expect(screen.UNSAFE_getByType(AboveKeyboard).findByProps({collapsable: false}).children[0]).toHaveStyle({
    paddingTop: 32,
  });
});

// The last column is how often `close` must have run. The press is taken in both cases, so it
// never reaches the screen beneath.
test.each([
  ['closes by the back button and tells its owner', false, 1],
  ['that is not closable stays, and still takes the press', true, 0],
])('a bottom panel %s', async (_, isUnClose, closings) => {
  const panel = createRef<PopuPanelHandle>();
  const close = jest.fn();
  renderScreen(<PopuPanel ref={panel} visible={false} title="Sheet" {...{close, isUnClose}} />);
  act(() => panel.current!.show());
  expect(back()).toBe(true);
  await pass(1000);
  expect(close).toHaveBeenCalledTimes(closings);
  // A closable panel ends with both values false; one with `isUnClose` is still visible and still
  // counts as an open dialog.
  expect([panel.current!.visible(), isDialogOpen()]).toEqual([isUnClose, isUnClose]);
});
