import {Component, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {ExEventEmitter} from '../core/ExEventEmitter';
import {NIM_COMMONMANAGER} from '../core/registry';
import {SetManager} from '../core/SetManager';
import {Localization_Change} from '../core/tables/eventNames';
import {watchAppState} from '../platform/appState';
import type {EventSubscription, ScreenEvent, ScreenNavigation} from './navigationTypes';
import {BackSlot} from './overlay/backButton';
import {Text} from './Text';
import {DarkLightContext} from './theme/useColours';
import {Toast} from './Toast';

export {Localization_Change, TimeZone_Change} from '../core/tables/eventNames';

export interface BaseViewProps {
  navigation?: ScreenNavigation;
  /** While focused, the screen owns the back button. */
  isPreventingGoingBack?: boolean;
  /** While focused, the screen watches the app going to the background and coming back. */
  isFixRefreshing?: boolean;
}

interface BaseViewState {
  refreshDisplayCount: number;
  isFocus: boolean;
  backgroundColor: string;
}

/**
 * Not for new code: a screen is a function, with a `Watched` controller where it has rules.
 *
 * The base of class screens. A screen draws its body in `renderContentView` and calls the base's hook when it
 * overrides one. What comes before the first drawing is done in its constructor, also adding to the state:
 * `this.state = {...this.state, own: 1}`.
 *
 * The back button counts two presses as one way out only when they come from the same screen. Release builds
 * shorten class names, so a screen that owns the button names itself in `static displayName`.
 */
export class BaseView<P = {}, S = {}> extends Component<P & BaseViewProps, S & BaseViewState> {
  static contextType = DarkLightContext;
  static displayName?: string;

  state = {refreshDisplayCount: 0, isFocus: false, backgroundColor: 'transparent'} as S & BaseViewState;

  /** The last state of the app that the screen saw. */
  _appState = '';
  /** Runs when the app comes back from the background. */
  _enterAppActive: () => void = () => {};
  /** Runs at every other change of the app's state. */
  _enterAppBackground: () => void = () => {};
  /** Answers the back button while the screen owns it. */
  onBackPress: () => boolean = () => {
    const {displayName, name} = this.constructor as typeof BaseView;
    NIM_COMMONMANAGER.onBackAndroid(displayName ?? name);
    return true;
  };

  private readonly backSlot = new BackSlot();
  private subscriptions: EventSubscription[] = [];
  private blurSubscriptions: EventSubscription[] = [];
  private stopAppState: (() => void) | undefined;

  get isDark(): boolean {
    return (this.context ?? SetManager.instance.currentTheme) === 'dark';
  }

  componentDidMount() {
    const listen = (event: ScreenEvent, handler: (event?: unknown) => void) => {
      const subscription = this.props.navigation?.addListener?.(event, handler);
      if (subscription) this.subscriptions.push(subscription);
    };
    listen('willFocus', (event) => this.componentWillFocus(event));
    listen('didFocus', (event) => this.componentDidFocus(event));
    listen('focus', () => this.componentFocus());
    listen('blur', () => this.componentBlur());
    this.takeFocusWork();
    this.subscriptions.push(
      ExEventEmitter.addListener(Localization_Change, () => this.handleLocalizationNotification()),
    );
  }

  componentWillUnmount() {
    removeAll(this.subscriptions);
    removeAll(this.blurSubscriptions);
    this.dropFocusWork();
  }

  /** The screen is about to gain the focus. */
  componentWillFocus(_event?: unknown) {
    removeAll(this.blurSubscriptions);
    const {navigation} = this.props;
    if (!navigation) return;
    this.blurSubscriptions.push(
      navigation.addListener('willBlur', (event) => this.componentWillBlur(event)),
      navigation.addListener('didBlur', (event) => this.componentDidBlur(event)),
    );
  }

  /** The screen has the focus and its transition is over. */
  componentDidFocus(_event?: unknown) {
    this.setFocus(true);
    this.takeFocusWork();
    this.doRefreshDisplay();
  }

  /** The screen became the focused one. Comes beside the will and did events, so focus work may run twice. */
  componentFocus() {
    this.setFocus(true);
    this.doRefreshDisplay();
    this.takeFocusWork();
  }

  componentWillBlur(_event?: unknown) {
    this.setFocus(false);
    this.dropFocusWork();
    this.reset();
  }

  componentBlur() {
    this.setFocus(false);
    this.reset();
    this.dropFocusWork();
  }

  componentDidBlur(_event?: unknown) {
    removeAll(this.blurSubscriptions);
  }

  /** Runs whenever the screen loses the focus: the place to clear what shouldn't outlast a visit. */
  reset() {}

  /** Runs when the language changed. */
  handleLocalizationNotification() {}

  /** Draws the screen again; with `force` false only while it has the focus. */
  doRefreshDisplay(force = true) {
    if (force || this.state.isFocus) {
      this.setState((state) => ({...state, refreshDisplayCount: state.refreshDisplayCount + 1}));
    }
  }

  goBack() {
    this.props.navigation?.goBack();
  }

  doShowMsg(text: string) {
    Toast.show(text);
  }

  doStartLoading(text = '') {
    void Toast.showLoading(text);
  }

  doStopLoading() {
    Toast.hidden();
  }

  registerHardwareBackPress() {
    this.backSlot.register(() => this.onBackPress());
  }

  removeHardwareBackPress() {
    this.backSlot.remove();
  }

  reisterAppState() {
    this.unReisterAppState();
    this.stopAppState = watchAppState((next) => {
      if (this._appState.includes('background') && next === 'active') this._enterAppActive();
      else this._enterAppBackground();
      this._appState = next;
    });
  }

  unReisterAppState() {
    this.stopAppState?.();
    this.stopAppState = undefined;
  }

  private setFocus(isFocus: boolean) {
    this.setState((state) => ({...state, isFocus}));
  }

  private takeFocusWork() {
    if (this.props.isFixRefreshing) this.reisterAppState();
    if (this.props.isPreventingGoingBack) this.registerHardwareBackPress();
  }

  private dropFocusWork() {
    if (this.props.isFixRefreshing) this.unReisterAppState();
    if (this.props.isPreventingGoingBack) this.removeHardwareBackPress();
  }

  renderHeader(): ReactNode {
    return null;
  }

  renderContentView(): ReactNode {
    return <Text style={styles.placeholder}>请实现BaseView.renderContentView 方法</Text>;
  }

  render(): ReactNode {
    return (
      <View style={[styles.root, {backgroundColor: this.state.backgroundColor}]}>
        {this.renderHeader()}
        {this.renderContentView()}
      </View>
    );
  }
}

/** Removes them and empties the list. */
const removeAll = (subscriptions: EventSubscription[]) =>
  subscriptions.splice(0).forEach((subscription) => subscription?.remove());

const styles = StyleSheet.create({
  root: {flex: 1, width: '100%', alignItems: 'center', justifyContent: 'center'},
  placeholder: {fontSize: 20},
});
