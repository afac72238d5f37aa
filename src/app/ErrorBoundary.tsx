import {Component, type ErrorInfo, type ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {tellLostPart} from '../core/helpers/loadOrTell';
import {Logger} from '../core/helpers/Logger';
import {rootNavigate} from '../core/navigation';
import {RouteName, SetManager} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {isNetFailure} from '../net/NetFailure';
import {stackFrames} from '../platform/errorStack';
import {watchErrors} from '../platform/globalErrors';
import {restartApp} from '../platform/updates';
import {Text} from '../ui/Text';
import {TextButton} from '../ui/kit/TextButton';
import {Toast} from '../ui/Toast';

interface Props {
  children: ReactNode;
  errorPage?: ReactNode;
}

interface State {
  hasError: boolean;
  /** The start tab itself fails, so there is nothing to go back to. */
  isStuck: boolean;
}

/** Errors closer together than this count as one series. */
const QUIET_TIME = 5000;
const MOST_IN_A_ROW = 3;

/** Files each crash with the service and brings the user back to the start tab. */
export class ErrorBoundary extends Component<Props, State> {
  state: State = {hasError: false, isStuck: false};
  private stopWatching: (() => void) | undefined = undefined;
  private inARow = 0;
  private lastAt = 0;
  private telling: ReturnType<typeof setTimeout> | undefined = undefined;
  /** The first lines of the tickets of this launch: a fault that keeps coming is filed once. */
  private readonly filed = new Set<string>();

  static getDerivedStateFromError(): Partial<State> {
    return {hasError: true};
  }

  componentDidMount(): void {
    this.stopWatching = watchErrors({
      onError: (error) =>
        this.getFeedBack(
          `${error instanceof Error ? error.message : describe(error)}\\n${JSON.stringify(stackFrames(error))}`,
        ),
      onRejection: (id, reason) => {
        const text = reason instanceof Error ? String(reason) : describe(reason);
        Logger.Warn(`Possible Unhandled Promise Rejection (id: ${id}):\n${text}`);
        // A request that failed on the way is no crash.
        if (isNetFailure(reason)) return;
        if (isLoadFailure(reason)) void tellLostPart('common_page_not_loaded');
        else this.getFeedBack(text);
      },
      onRejectionHandled: (id) =>
        Logger.Info(
          `Promise Rejection Handled (id: ${id})\nEarlier messages of the form "Possible Unhandled Promise Rejection (id: ${id}):" can be ignored.`,
        ),
    });
  }

  componentDidCatch(error: Error, info: ErrorInfo): void {
    this.getFeedBack(`${String(error)}\n${JSON.stringify(info)}`, true);
  }

  componentWillUnmount(): void {
    this.stopWatching?.();
    clearTimeout(this.telling);
  }

  private getFeedBack(text: string, isScreenGone = false): void {
    Logger.Error(text);
    this.inARow = Date.now() - this.lastAt < QUIET_TIME ? this.inARow + 1 : 1;
    this.lastAt = Date.now();
    if (this.inARow > MOST_IN_A_ROW) {
      // Whatever keeps failing out of sight must not take the screens away.
      if (isScreenGone) this.giveUp();
      return;
    }
    this.setState({hasError: false}, () => rootNavigate(SetManager.instance.initialRouteName));
    // Once the screens are drawn, as the start tab may fail at once.
    clearTimeout(this.telling);
    this.telling = setTimeout(() => Toast.show(LANAGER_STR('common_crash_recovered')));
    void this.file(text);
  }

  /** The next launch begins with Home, as the chosen start tab would fail there too, and lock the person out. */
  private giveUp(): void {
    clearTimeout(this.telling);
    SetManager.instance.initialRouteName = RouteName.Home;
    this.setState({isStuck: true});
  }

  /** A ticket may fail long after the crash, when the user is at work again: that is only logged. */
  private async file(text: string): Promise<void> {
    const [headline = ''] = text.split(/\n|\\n/);
    if (this.filed.has(headline)) return;
    this.filed.add(headline);
    try {
      const {CRASH_REPORT, MyFeedBackController} = await import('../inbox/feedback/lateController');
      await MyFeedBackController.addFeedbackNew(CRASH_REPORT, undefined, undefined, undefined, text);
    } catch (error) {
      Logger.Warn(`The crash was not filed: ${String(error)}`);
    }
  }

  render(): ReactNode {
    const {hasError, isStuck} = this.state;
    if (isStuck) {
      return (
        <View style={styles.stuck}>
          <Text style={styles.stuckText}>{LANAGER_STR('common_crash')}</Text>
          <TextButton
            selector
            btnStyle={styles.restart}
            textName={LANAGER_STR('feedback_error_restart')}
            onPress={() => void restartApp()}
          />
        </View>
      );
    }
    return hasError ? (this.props.errorPage ?? null) : this.props.children;
  }
}

/** The browser fetches parts of the app when they are first needed, which fails without a connection. */
const isLoadFailure = (reason: unknown): boolean => reason instanceof Error && reason.name === 'AsyncRequireError';

function describe(value: unknown): string {
  if (typeof value === 'string') return value;
  try {
    return JSON.stringify(value) ?? String(value);
  } catch {
    return String(value);
  }
}

const styles = StyleSheet.create({
  stuck: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 32, backgroundColor: '#1f2630'},
  stuckText: {fontSize: 16, color: '#fff', textAlign: 'center'},
  restart: {height: 44, borderRadius: 22, paddingHorizontal: 32},
});
