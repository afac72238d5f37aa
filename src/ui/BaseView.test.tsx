/*
 * Mounts a screen, a popup and a row built on the base classes and checks who gets the back
 * button, how often the hooks run and when a row is redrawn. Navigation and app events share one
 * fake listener table: components subscribe through addListener, emit plays the events in order,
 * and count shows what is still subscribed.
 */
import {act, render, screen} from '@testing-library/react-native';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {fillRegistry, type Registry} from '../core/registry';
import * as appState from '../platform/appState';
import {BaseItem} from './BaseItem';
import {BaseView, Localization_Change, type BaseViewProps} from './BaseView';
import {ExView} from './ExView';
import type {ScreenEvent, ScreenNavigation} from './navigationTypes';
import {back} from './testing';
import {Text} from './Text';

const onBackAndroid = jest.fn();
const listeners = new Map<string, Set<() => void>>();
const addListener = (event: string, handler: () => void) => {
  const handlers = listeners.get(event) ?? new Set();
  listeners.set(event, handlers.add(handler));
  return {remove: () => handlers.delete(handler)};
};
/**
 * Handlers subscribe and unsubscribe while they run, as willFocus does for the blur events, so
 * each round goes over a copy of the set.
 */
const emit = (...events: (ScreenEvent | string)[]) =>
  act(() => events.forEach((event) => [...(listeners.get(event) ?? [])].forEach((handler) => handler())));
const count = () => [...listeners.values()].reduce((sum, {size}) => sum + size, 0);

beforeEach(() => {
  listeners.clear();
  onBackAndroid.mockClear();
  fillRegistry({
    NIM_COMMONMANAGER: {onBackAndroid} as unknown as Registry['NIM_COMMONMANAGER'],
  });
  // Puts the language event in the same table, so that emit can fire it and count includes it.
  jest.spyOn(ExEventEmitter, 'addListener').mockImplementation(addListener as never);
});

const entered = jest.fn();
const left = jest.fn();
const texts = jest.fn();

class Bots extends BaseView<{}, {own: number}> {
  static displayName = 'Bots';
  /**
   * The base sets these two hooks as instance fields, which would hide methods of the same name on
   * the subclass; they have to be fields here too.
   */
  _enterAppActive = entered;
  _enterAppBackground = left;
  handleLocalizationNotification = texts;

  constructor(props: BaseViewProps) {
    super(props);
    // Without the spread refreshDisplayCount would start undefined and turn into NaN at the first
    // refresh.
    this.state = {...this.state, own: 1};
  }

  renderContentView() {
    return <Text>{`own ${this.state.own}, ${this.state.isFocus ? 'focused' : 'away'}`}</Text>;
  }
}

class Popup extends ExView<{onClose: () => void}> {
  componentDidMount() {
    super.componentDidMount();
    this.registerHardwareBackPress();
  }
  goBack() {
    this.props.onClose();
  }
  render() {
    return null;
  }
}

const navigation = {addListener} as unknown as ScreenNavigation;

test('a screen owns the back button while it is focused', () => {
  render(<Bots navigation={navigation} isPreventingGoingBack />);
  emit('willFocus', 'focus', 'didFocus');
  expect(screen.getByText('own 1, focused')).toBeTruthy();
  expect(back()).toBe(true);
  // Mounting, focus and didFocus each register the button, yet one press is reported once, under
  // the displayName.
  expect(onBackAndroid.mock.calls).toEqual([['Bots']]);
  emit('willBlur', 'blur', 'didBlur');
  expect(back()).toBe(false);
});

test('a popup above the screen takes the press while it is mounted', () => {
  const close = jest.fn();
  // No focus event is needed here, because the screen already takes the button when it mounts.
  render(<Bots navigation={navigation} isPreventingGoingBack />);
  const popup = render(<Popup onClose={close} />);
  back();
  expect([close.mock.calls.length, onBackAndroid.mock.calls.length]).toEqual([1, 0]);
  popup.unmount();
  back();
  expect([close.mock.calls.length, onBackAndroid.mock.calls.length]).toEqual([1, 1]);
});

test('a screen hears once of each change of the app, and of nothing after it is gone', () => {
  const watchers = new Set<(state: appState.ForegroundState) => void>();
  jest.spyOn(appState, 'watchAppState').mockImplementation((watcher) => {
    watchers.add(watcher);
    return () => watchers.delete(watcher);
  });
  const {unmount} = render(<Bots navigation={navigation} isFixRefreshing />);
  emit('willFocus', 'focus', 'didFocus');
  // "background", "inactive" and "background" each count as leaving; only "active" straight after
  // "background" counts as entering, which gives 3 and 1. Registering again first drops the old
  // watcher. Were the three from mounting, focus and didFocus all alive, they would share
  // _appState and give 11 and 1.
  for (const state of ['background', 'inactive', 'background', 'active'] as const)
    watchers.forEach((watcher) => watcher(state));
  expect([left.mock.calls.length, entered.mock.calls.length]).toEqual([3, 1]);
  emit(Localization_Change);
  expect(texts).toHaveBeenCalledTimes(1);
  unmount();
  // Seven subscriptions have to go: four focus events, the language event, and the two blur events
  // added at willFocus.
  expect([watchers.size, count()]).toEqual([0, 0]);
});

test('a row is drawn again only for another object or selection', () => {
  class Row extends BaseItem<{name: string}> {
    render() {
      return <Text>{this.props.itemInfo.name}</Text>;
    }
  }
  const info = {name: 'old'};
  const {rerender} = render(<Row itemInfo={info} />);
  // The row compares object identity, so a change made in place isn't drawn until a copy is
  // passed.
  info.name = 'new';
  rerender(<Row itemInfo={info} />);
  expect(screen.getByText('old')).toBeTruthy();
  rerender(<Row itemInfo={{...info}} />);
  expect(screen.getByText('new')).toBeTruthy();
});
