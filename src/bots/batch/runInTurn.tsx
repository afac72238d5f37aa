import {forThisAccount, onAccountChange} from '../../core/accountGuard';
import {showOverlay} from '../../ui/overlay/overlayHost';
import {BatchRun, type ChangeBot} from './BatchRun';
import {ModalProgress, type RunTexts} from './ModalProgress';
import {tellBrokenRun} from './tellBrokenRun';

/**
 * Works through the bots under a panel that shows how far it has come, and afterwards which ones failed. Resolves
 * when the last request is through, with whether all went well. A change of account ends the run, and it never does:
 * then a notice tells how far the run came.
 */
export async function runInTurn<Bot>(
  bots: readonly Bot[],
  change: ChangeBot<Bot>,
  texts: RunTexts<Bot>,
): Promise<boolean> {
  const run = new BatchRun(bots, change);
  const panel = showOverlay(<ModalProgress run={run} texts={texts} onClose={close} />);
  const stopWatching = onAccountChange(() => {
    if (!run.isOver) tellBrokenRun(texts.result, run.done - run.failures.length, bots.length);
    close();
  });
  function close() {
    stopWatching();
    run.end();
    panel.remove();
  }

  void run.start();
  await forThisAccount(run.finished);
  if (run.isComplete) close();
  return run.isComplete;
}
