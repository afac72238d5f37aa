import {Component, type ReactNode} from 'react';
import {View} from 'react-native';

import {SetManager} from '../core/SetManager';
import {BackSlot} from './overlay/backButton';
import {Text} from './Text';
import {ZKStyles} from './theme/legacyStyles';
import {DarkLightContext} from './theme/useColours';
import {Toast} from './Toast';

interface ExViewProps {
  /** What the host of the popup offers for these calls. */
  doStartLoading?: (text?: string) => void;
  doStopLoading?: () => void;
  doSwitchStatusBarColor?: (value?: unknown) => void;
}

interface ExViewState {
  refreshDisplayCount: number;
}

/**
 * Not for new code: a popup is a function, with a `Watched` controller where it has rules.
 *
 * The base of class popups and panels. A popup that answers the back button calls `registerHardwareBackPress` after
 * mounting; the answer goes with the popup.
 */
export class ExView<P = {}, S = {}> extends Component<P & ExViewProps, S & ExViewState> {
  static contextType = DarkLightContext;

  state = {refreshDisplayCount: 0} as S & ExViewState;

  /** True from mounting until unmounting. */
  isMount = false;

  private readonly backSlot = new BackSlot();

  get isDark(): boolean {
    return (this.context ?? SetManager.instance.currentTheme) === 'dark';
  }

  componentDidMount() {
    this.isMount = true;
  }

  componentWillUnmount() {
    this.isMount = false;
    this.removeHardwareBackPress();
  }

  /** Every popup closes itself here. */
  goBack() {}

  onBackPress(): boolean {
    this.goBack();
    return true;
  }

  registerHardwareBackPress() {
    this.backSlot.register(() => this.onBackPress());
  }

  removeHardwareBackPress() {
    this.backSlot.remove();
  }

  doRefreshDisplay() {
    if (this.isMount) {
      this.setState((state) => ({...state, refreshDisplayCount: state.refreshDisplayCount + 1}));
    }
  }

  doShowMsg(text: string) {
    Toast.show(text);
  }

  doStartLoading(text?: string) {
    this.props.doStartLoading?.(text);
  }

  doStopLoading() {
    this.props.doStopLoading?.();
  }

  doSwitchStatusBarColor(value?: unknown) {
    this.props.doSwitchStatusBarColor?.(value);
  }

  render(): ReactNode {
    return (
      <View style={[ZKStyles.RootView, ZKStyles.ErrorContentView]}>
        <Text style={ZKStyles.ErrorContentMsgText}>請實現render()方法</Text>
      </View>
    );
  }
}
