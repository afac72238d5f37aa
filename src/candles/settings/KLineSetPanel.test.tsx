/*
 * Presses buttons of the panel under fake timers and records each `onChange` as a row, to fix the
 * order of saving and applying.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {Provider} from 'react-redux';

import {fillAppRegistry} from '../../app/fillAppRegistry';
import {store} from '../../core/registry';
import {KLineSetPanel} from './KLineSetPanel';

test('each change is saved at once, the last is applied after a rest, and closing cancels only that', () => {
  fillAppRegistry();
  jest.useFakeTimers();
  const reports: unknown[] = [];
  render(
    <Provider store={store}>
      <KLineSetPanel
        onCancel={() => {}}
        onChange={({indicatorsCfg}, apply) =>
          reports.push([apply ? 'apply' : 'save', ...Object.values(indicatorsCfg).map(({params}) => params.name)])
        }
      />
    </Provider>,
  );
  // The second press comes 150 ms after the first, within the delay of 200, so the first change is
  // saved but never applied.
  for (const label of ['MA', 'VoL']) {
    fireEvent.press(screen.getByText(label));
    act(() => jest.advanceTimersByTime(150));
  }
  // 150 + 50 ms after the second press its apply is due.
  act(() => jest.advanceTimersByTime(50));
  fireEvent.press(screen.getByText('RSI'));
  screen.unmount();
  // Long enough for the third change's apply, had unmounting not cancelled it.
  jest.advanceTimersByTime(1000);
  expect(reports).toEqual([
    ['save', 'Volume', '', 'MACD'],
    ['save', '', '', 'MACD'],
    ['apply', '', '', 'MACD'],
    ['save', '', '', 'Connors RSI'],
  ]);
});
