import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {StrategyType, StrategyWindowType} from '../core/tables/enums';
import type {ShownRecord} from './stoppedTexts';

/** Their coins are more than the first. */
const ON_SEVERAL_COINS: number[] = [StrategyType.StrategyRebalancing, StrategyType.StrategyConvergenceDCA];

/**
 * Opens the form of the bot's kind with its coins and parameters. The form edits what it is given, so each call hands
 * it a fresh copy. Kinds that can't be made any more have no form.
 */
export function __againAction(record: ShownRecord): void {
  const copy = record.cloneTo();
  const {strategy} = copy;
  const route = NIM_COMMONMANAGER.getKindNewEditPage(strategy.kind);
  if (!ON_SEVERAL_COINS.includes(strategy.kind)) strategy.symbols[0] = copy.symbol;
  if (!route) return;
  rootNavigate(route, {
    isCopyInfo: true,
    info: strategy,
    title: NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart),
    type: strategy.isAI ? StrategyWindowType.NEW_AI : StrategyWindowType.NEW,
  });
}
