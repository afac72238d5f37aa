import {act, screen} from '@testing-library/react-native';
import {createRef} from 'react';

import {back, pass, renderOverlays, renderScreen} from '../testing';
import {Text} from '../Text';
import {isDialogOpen, showOverlay} from './overlayHost';
import {PopuPanel, type PopuPanelHandle} from './PopuPanel';
import {SidePanel} from './SidePanel';

jest.useFakeTimers();

test('a popup that fails to draw leaves the stack', () => {
  jest.spyOn(console, 'error').mockImplementationOnce(() => {});
  const Broken = () => {
    throw new Error('Broken');
  };
  renderOverlays();
  act(() => void showOverlay(<Broken />));
  expect(isDialogOpen()).toBe(false);
});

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
  expect([panel.current!.visible(), isDialogOpen()]).toEqual([isUnClose, isUnClose]);
});
