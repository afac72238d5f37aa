import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {StrategyWindowType} from '../core/tables/enums';
import {severalCoinKinds} from '../core/tables/strategyKinds';
import type {ShownRecord} from './stoppedTexts';

/**
 * Opens the form of the bot's kind with its coins and parameters. The form edits what it is given, so each call hands
 * it a fresh copy. Kinds that can't be made any more have no form.
 */
export function __againAction(record: ShownRecord): void {
  const copy = record.cloneTo();
  const {strategy} = copy;
  const route = NIM_COMMONMANAGER.getKindNewEditPage(strategy.kind);
  if (!severalCoinKinds.includes(strategy.kind)) strategy.symbols[0] = copy.symbol;
  if (!route) return;
  rootNavigate(route, {
    isCopyInfo: true,
    info: strategy,
    title: NIM_COMMONMANAGER.getKindName(strategy.kind, strategy.smart),
    type: strategy.isAI ? StrategyWindowType.NEW_AI : StrategyWindowType.NEW,
  });
}
