/*
 * Checks the phones' web view on Android when a page fails to load and when the system ends the
 * process that draws it. The tests render the component, find the native view beneath the library
 * and call its event props by hand. The app's state is mocked, so a test decides when the app
 * counts as seen.
 */
import {act, fireEvent, render, screen} from '@testing-library/react-native';

import {Text} from '../ui/Text';
import {currentAppState, watchAppState} from './appState';
import {PlatformWebView} from './webview';

jest.mock('./appState', () => ({currentAppState: jest.fn(() => 'active'), watchAppState: jest.fn(() => () => {})}));

jest.mock('react-native-webview/lib/NativeRNCWebViewModule', () => ({
  __esModule: true,
  default: {isFileUploadSupported: () => true, shouldStartLoadWithLockIdentifier() {}},
}));

const nativeView = () => screen.UNSAFE_queryAllByType('RNCWebView' as never)[0];

/** What the system tells the view, as the library hands it on. */
const tell = (event: string, nativeEvent: object) => {
  // Links the two methods below: once preventDefault has run, isDefaultPrevented answers true.
  let isPrevented = false;
  act(() =>
    nativeView()!.props[event]({
      nativeEvent,
      persist() {},
      preventDefault: () => (isPrevented = true),
      isDefaultPrevented: () => isPrevented,
    }),
  );
};

test('a page that can’t load offers another try, in place of the words of the library', () => {
  const onError = jest.fn();
  render(
    <PlatformWebView
      source={{uri: 'https://guide.test'}}
      onError={onError}
      renderError={(retry) => <Text onPress={retry}>Try again</Text>}
    />,
  );
  expect(screen.queryByText('Try again')).toBeNull();
  tell('onLoadingError', {code: -2, description: 'net::ERR_INTERNET_DISCONNECTED', url: 'https://guide.test'});
  expect(onError).toHaveBeenCalledTimes(1);
  expect(screen.queryByText(/Domain|Error/)).toBeNull();
  fireEvent.press(screen.getByText('Try again'));
  expect(screen.queryByText('Try again')).toBeNull();
});

test('a page whose process was ended in the background gets a new view when the app is seen again', () => {
  render(<PlatformWebView source={{uri: 'https://guide.test'}} />);
  // The library gives each mounted view a module name of its own, so a different name at the end
  // proves a new mount.
  const {messagingModuleName: first} = nativeView()!.props;
  // Has to come before the event: the hook looks at the state as soon as the process has ended,
  // and with "active" it would bring a new view at once.
  jest.mocked(currentAppState).mockReturnValue('background');
  tell('onRenderProcessGone', {didCrash: false});
  expect(nativeView()).toBeUndefined();
  jest.mocked(currentAppState).mockReturnValue('active');
  // The hook's listener ignores its argument and asks currentAppState again, so the line above is
  // what brings the view back.
  act(() => jest.mocked(watchAppState).mock.lastCall![0]('active'));
  expect(nativeView()!.props.messagingModuleName).not.toBe(first);
});
