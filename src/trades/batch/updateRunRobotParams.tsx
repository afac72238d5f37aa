import {LANAGER_STR} from '../../i18n/lookup';
import type {VORobots} from '../../model/VORobots';
import {showOverlay} from '../../ui/overlay/overlayHost';
import {Toast} from '../../ui/Toast';
import {onUserLeft} from '../../ui/screenState';
import {ModalProgress} from './ModalProgress';
import {BatchRun, type ChangeBot} from './BatchRun';

/**
 * Changes the bots one by one under a panel that shows how far it has come, and afterwards which ones stayed as they
 * were. Resolves when the last request is through, and at a sign-out.
 */
export async function updateRunRobotParams(bots: readonly VORobots[], change: ChangeBot, workingText: string) {
  const run = new BatchRun(bots, change);
  const panel = showOverlay(<ModalProgress run={run} workingText={workingText} onClose={close} />);
  const stopWatching = onUserLeft(close);
  function close() {
    stopWatching();
    run.end();
    panel.remove();
  }

  void run.start();
  await run.finished;
  if (!run.isComplete) return;
  close();
  Toast.show(LANAGER_STR('common_op_succ'));
}
