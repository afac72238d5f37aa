import {act, fireEvent, render} from '@testing-library/react-native';

import {fillRegistry} from '../core/registry';
import {settings} from '../platform/settings';
import {pressBack} from './overlay/backButton';
import WebViewPage from './WebViewPage';

const mockView = {props: {} as any, goBack: jest.fn()};

jest.mock('../platform/webview', () => {
  const {useImperativeHandle} = jest.requireActual('react');
  return {
    PlatformWebView(props: any) {
      mockView.props = props;
      useImperativeHandle(props.ref, () => ({goBack: mockView.goBack}));
      return null;
    },
  };
});
jest.mock('../i18n/lookup', () => ({LANAGER_STR: (key: string) => key}));

const onBackAndroid = jest.fn();

function open(params: Record<string, unknown>) {
  const options: Record<string, any> = {};
  const navigation = {
    addListener: () => ({remove() {}}),
    getParam: (name: string, fallback: unknown) => params[name] ?? fallback,
    setOptions: (change: object) => Object.assign(options, change),
    goBack: jest.fn(),
  };
  const screen = render(<WebViewPage navigation={navigation as never} />);
  const moveTo = (title: string, canGoBack: boolean) =>
    act(() => mockView.props.onNavigationStateChange({url: '', title, canGoBack, loading: false}));
  return {options, navigation, screen, moveTo, press: (side: string) => fireEvent.press(render(options[side]).root)};
}

beforeEach(() => {
  jest.clearAllMocks();
  fillRegistry({NIM_COMMONMANAGER: {onBackAndroid} as never});
});

test('back goes through the pages first, close leaves at once', () => {
  const {navigation, moveTo, press} = open({url: 'https://a.b/guide'});
  moveTo('Second', true);
  press('headerLeft');
  expect(pressBack()).toBe(true);
  expect(mockView.goBack).toHaveBeenCalledTimes(2);
  expect(navigation.goBack).not.toHaveBeenCalled();
  press('headerRight');
  expect(navigation.goBack).toHaveBeenCalledTimes(1);

  moveTo('First', false);
  press('headerLeft');
  expect(navigation.goBack).toHaveBeenCalledTimes(2);
  expect(pressBack()).toBe(true);
  expect(onBackAndroid).toHaveBeenCalledWith('WebViewPage');
});

test('the header follows the pages unless the caller named it', () => {
  const named = open({title: 'FAQ'});
  named.moveTo('Page', false);
  expect(named.options.title).toBe('FAQ');
  const unnamed = open({});
  unnamed.moveTo('Page', false);
  expect(unnamed.options.title).toBe('Page');
});

test('the address is escaped as a whole, and given settings win', () => {
  open({url: 'https://a.b/ü x%20?q=[1]'});
  expect(mockView.props.source).toEqual({uri: 'https://a.b/%C3%BC%20x%2520?q=%5B1%5D'});
  const source = {uri: 'https://sign.in'};
  open({url: 'https://a.b', webViewProps: {source}});
  expect(mockView.props.source).toBe(source);
});

test('a page that fails to load says so and offers another try; a refused one only says so', () => {
  open({url: 'https://a.b/guide'});
  const retry = jest.fn();
  const failure = render(mockView.props.renderError(retry));
  failure.getByText('home_webview_loading_fail');
  fireEvent.press(failure.getByText('common_try_again'));
  expect(retry).toHaveBeenCalledTimes(1);
  failure.rerender(mockView.props.renderError());
  expect(failure.queryByText('common_try_again')).toBeNull();
});

test("a release loads no plain http, whatever the caller's own check allows", () => {
  const release = jest.replaceProperty(settings, 'isRelease', true);
  open({webViewProps: {onShouldStartLoadWithRequest: (url: string) => !url.includes('#answer')}});
  const addresses = ['https://sign.in', 'http://sign.in', 'https://sign.in#answer'];
  expect(addresses.map(mockView.props.onShouldStartLoadWithRequest)).toEqual([true, false, false]);
  release.restore();
});
