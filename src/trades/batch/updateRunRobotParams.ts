import type {ChangeBot} from '../../bots/batch/BatchRun';
import type {RunTexts} from '../../bots/batch/ModalProgress';
import {runInTurn} from '../../bots/batch/runInTurn';
import {runningBots} from '../../bots/runningBots';
import {symbolName} from '../../core/helpers/utils';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VORobots} from '../../model/VORobots';
import {Toast} from '../../ui/Toast';

const coinOf = ({symbol, strategy: {kind}}: VORobots) => symbolName(symbol, kind, 12);
const nameOf = (bot: VORobots) =>
  `${coinOf(bot)} · ${NIM_COMMONMANAGER.getKindName(bot.strategy.kind, bot.strategy.smart)}`;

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
  const isComplete = await runInTurn(bots, untilListed(change, bots.at(-1)), {
    working,
    advice,
    result: 'trade_batch_result',
    nameOf,
    left: (left) => LANAGER_STR('trade_batch_left', left.map(areMixed ? nameOf : coinOf).join(', ')),
  });
  if (isComplete) Toast.show(LANAGER_STR('common_op_succ'));
  return isComplete;
}
