import {LANAGER_STR} from '../../core/registry';
import type {VORobots} from '../../model/VORobots';
import {showOverlay} from '../../ui/overlay/overlayHost';
import {Toast} from '../../ui/Toast';
import {onUserLeft} from '../screenState';
import {BatchPanel} from './BatchPanel';
import {BatchRun, type ChangeBot} from './BatchRun';

/**
 * Changes the bots one by one under a panel that shows how far it has come, and afterwards which ones stayed as they
 * were. Resolves when the last request is through, and at a sign-out.
 */
export async function runBatch(bots: readonly VORobots[], change: ChangeBot, workingText: string): Promise<void> {
  const run = new BatchRun(bots, change);
  const panel = showOverlay(<BatchPanel run={run} workingText={workingText} onClose={() => panel.remove()} />);
  let hasUserLeft = false;
  const stopWatching = onUserLeft(() => {
    hasUserLeft = true;
    run.end();
  });
  void run.start();
  await run.finished;
  stopWatching();
  if (hasUserLeft) panel.remove();
  else if (run.isComplete) {
    panel.remove();
    Toast.show(LANAGER_STR('common_op_succ'));
  }
}
