import type {ChangeBot} from '../../bots/batch/BatchRun';
import type {RunTexts} from '../../bots/batch/ModalProgress';
import {runInTurn} from '../../bots/batch/runInTurn';
import {runningBots} from '../../bots/runningBots';
import {symbolName} from '../../core/helpers/utils';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VORobots} from '../../model/VORobots';
import {Toast} from '../../ui/Toast';
import {directionOf} from '../botFace';

const coinOf = ({symbol, strategy: {kind}}: VORobots) => symbolName(symbol, kind, 12);
/** On futures a coin can have a long and a short bot of the same kind: these bear their side, as in their rows. */
function nameOf(bot: VORobots): string {
  const {kind, smart, isSpot} = bot.strategy;
  return [coinOf(bot), NIM_COMMONMANAGER.getKindName(kind, smart), !isSpot && directionOf(bot)]
    .filter(Boolean)
    .join(' · ');
}

/** The run ends once the list tells its last change: whoever opens the bot then reads it as it is now. */
const untilListed =
  (change: ChangeBot, last: VORobots | undefined): ChangeBot =>
  async (bot, run) => {
    const outcome = await change(bot, run);
    if (bot === last && outcome.kind === 'done') await runningBots.renew();
    return outcome;
  };

/** Changes the running bots one by one, and tells which ones stayed as they were. Gives whether none did. */
export async function updateRunRobotParams(
  bots: readonly VORobots[],
  change: ChangeBot,
  {working, advice}: Pick<RunTexts<VORobots>, 'working' | 'advice'>,
): Promise<boolean> {
  const areMixed = new Set(bots.map(({strategy}) => strategy.kind)).size > 1;
  const hasNamesakes = new Set(bots.map(coinOf)).size < bots.length;
  const isComplete = await runInTurn(bots, untilListed(change, bots.at(-1)), {
    working,
    advice,
    result: 'trade_batch_result',
    nameOf,
    left: (left) => LANAGER_STR('trade_batch_left', left.map(areMixed || hasNamesakes ? nameOf : coinOf).join(', ')),
    agree: (read) => void updateRunRobotParams(read, change, {working, advice}).then(runningBots.renew),
  });
  if (isComplete) Toast.show(LANAGER_STR('common_op_succ'));
  return isComplete;
}
