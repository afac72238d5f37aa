import {NIM_CFG} from '../core/config';
import {NetManager} from '../net/NetManager';
import {allowRestart, checkForUpdate, disallowRestart, runningLabel, type RemoteUpdate} from '../platform/updates';

type UpdateAnswer = (update: RemoteUpdate | null, error?: unknown) => void;

/** The hot-update service as the start-up uses it: every check is asked for here, none runs by itself. */
export class MCodePush {
  private static _checkTimer: ReturnType<typeof setTimeout> | undefined = undefined;

  /** Reports once: the first of answer, failure and time-out. */
  static checkHasNewVersion(answer: UpdateAnswer, key?: string): void {
    clearTimeout(MCodePush._checkTimer);
    let reported = false;
    const report: UpdateAnswer = (update, error) => {
      if (reported) return;
      reported = true;
      clearTimeout(timer);
      answer(update, error);
    };
    const timer = setTimeout(() => report(null, 'timeout'), NetManager.MAX_TIME_OUT);
    MCodePush._checkTimer = timer;
    checkForUpdate(key || NIM_CFG.codePushKey).then(
      (update) => report(update),
      (error: unknown) => report(null, error),
    );
  }

  /** The label of the running update; the empty text when none runs. */
  static appUPVersion = (): string => runningLabel();

  static disallowRestart(): void {
    disallowRestart();
  }

  static allowResatrt(): void {
    void allowRestart();
  }
}
