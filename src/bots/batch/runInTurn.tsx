import {showOverlay} from '../../ui/overlay/overlayHost';
import {onUserLeft} from '../../ui/screenState';
import {BatchRun, type ChangeBot} from './BatchRun';
import {ModalProgress, type RunTexts} from './ModalProgress';

/**
 * Works through the bots under a panel that shows how far it has come, and afterwards which ones failed. Resolves
 * when the last request is through, and at a sign-out, with whether all went well.
 */
export async function runInTurn<Bot>(
  bots: readonly Bot[],
  change: ChangeBot<Bot>,
  texts: RunTexts<Bot>,
): Promise<boolean> {
  const run = new BatchRun(bots, change);
  const panel = showOverlay(<ModalProgress run={run} texts={texts} onClose={close} />);
  const stopWatching = onUserLeft(close);
  function close() {
    stopWatching();
    run.end();
    panel.remove();
  }

  void run.start();
  await run.finished;
  if (run.isComplete) close();
  return run.isComplete;
}
