/*
 * Checks which theme name and accent reach a child of the theme provider, using the real theme
 * reducer. The device's appearance is played by spies and the clock by fake timers, so a test
 * decides when the device changes and when the provider's waiting time ends. A last test reads the
 * colour tables directly.
 */
import {configureStore} from '@reduxjs/toolkit';
import {act, render} from '@testing-library/react-native';
import {Appearance} from 'react-native';
import {Provider} from 'react-redux';

import {isNIMBRA} from '../../core/config';
import theme, {setIsFollowSystem, toggleTheme} from '../../core/store/slices/theme';
import {Text} from '../Text';
import {coloursOf, korvex_dark_theme, korvex_light_theme, strategyDirectionColours} from './colours';
import {PaperProviderWrapper} from './ThemeProvider';
import {useColours, useThemeName} from './useColours';

jest.mock('../../core/config', () => ({isNIMBRA: jest.fn(), isKORVEX: jest.fn()}));

const edition = (hasLight: boolean) => jest.mocked(isNIMBRA).mockReturnValue(hasLight);

function Shown() {
  const {primary} = useColours();
  return <Text>{`${useThemeName()} ${primary}`}</Text>;
}

/** The app under a device that looks `appearance` and can change. */
function start(appearance: 'light' | 'dark' | null, ownSets = false) {
  jest.spyOn(Appearance, 'getColorScheme').mockReturnValue(appearance as never);
  // Does nothing until the provider subscribes, and again once it has unsubscribed.
  let change: (colorScheme: string | null) => void = () => {};
  jest.spyOn(Appearance, 'addChangeListener').mockImplementation((listener) => {
    change = (colorScheme) => listener({colorScheme} as never);
    return {remove: () => (change = () => {})} as never;
  });
  const store = configureStore({reducer: {theme}});
  // Without own sets the provider puts the shared pair back, which matters because the sets in
  // force outlive a test.
  const sets = ownSets ? {combinedTheme: korvex_light_theme, combinedDarkTheme: korvex_dark_theme} : {};
  const screen = render(
    <Provider store={store}>
      <PaperProviderWrapper {...sets}>
        <Shown />
      </PaperProviderWrapper>
    </Provider>,
  );
  return {store, screen, deviceTurns: (next: string | null) => act(() => change(next))};
}

// Must come before drawing, or the provider would start its timer on the real clock.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an edition without a light look stays dark, in its own colours', () => {
  edition(false);
  const {store, screen} = start('light', true);
  act(() => {
    store.dispatch(toggleTheme('light'));
    store.dispatch(setIsFollowSystem(true));
  });
  expect(screen.getByText('dark #6C6AEB')).toBeTruthy();
  expect(coloursOf('dark').checkbox).toBeUndefined();
});

test('follows the device at the start, and the last of several quick changes a second after the first', () => {
  edition(true);
  const {screen, deviceTurns} = start('light');
  expect(screen.getByText('light #EA5703')).toBeTruthy();
  deviceTurns('dark');
  deviceTurns('light');
  // The timer began with the first change and isn't restarted. The turn at 900 only replaces the
  // remembered value, so 100 more are enough to apply 'dark'.
  act(() => void jest.advanceTimersByTime(900));
  deviceTurns('dark');
  expect(screen.getByText('light #EA5703')).toBeTruthy();
  act(() => void jest.advanceTimersByTime(100));
  expect(screen.getByText('dark #ff5504')).toBeTruthy();
});

test('a change that waits is dropped when the user stops following, and a device without appearance changes nothing', () => {
  edition(true);
  const {store, screen, deviceTurns} = start(null);
  deviceTurns('light');
  act(() => void store.dispatch(setIsFollowSystem(false)));
  // Well past the window of 1000, so the timer has fired and found the flag off.
  act(() => void jest.advanceTimersByTime(2000));
  expect(screen.getByText('dark #ff5504')).toBeTruthy();
});

test('a direction without colours of its own takes those of type 8', () => {
  const colours = coloursOf('dark');
  expect(strategyDirectionColours(colours, 6)).toEqual(strategyDirectionColours(colours, 8));
  // Type 4 has its own colour, which shows that the fallback doesn't cover everything.
  expect(strategyDirectionColours(colours, 4).color).toBe('rgba(64, 149, 229, 1)');
});
