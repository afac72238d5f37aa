import {onItsOwn} from '../../bots/following';
import {ownExchange} from '../../core/helpers/userExchange';
import {rootNavigate} from '../../core/navigation';
import {NIM_COMMONMANAGER} from '../../core/registry';
import {StrategyWindowType} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {convertedFor} from '../launch/symbols';
import {Toast} from '../../ui/Toast';
import type {Res_Data_V1_Follow} from '../market/records';

export type Purpose =
  /** Launch a bot that follows the shared one. */
  | 'follow'
  /** Launch a bot of one's own with the same parameters. */
  | 'copy'
  /** Only look at the parameters. */
  | 'look'
  /** The same for a bot of a package, whose copies follow nobody. */
  | 'lookIntoPackage';

const WINDOWS = {
  follow: StrategyWindowType.FOLLOW,
  copy: StrategyWindowType.NEW,
  look: StrategyWindowType.RELEASE,
  lookIntoPackage: StrategyWindowType.RELEASE,
} as const;

/** Opens the creation page of the bot's kind with the shared parameters. The launch happens there. */
export function openStrategyForm(shared: Res_Data_V1_Follow, purpose: Purpose): void {
  const {kind, smart} = shared.strategy;
  const page = NIM_COMMONMANAGER.getKindNewEditPage(kind);
  if (!page) {
    Toast.show(LANAGER_STR('common_noopen'));
    return;
  }
  const info = convertedFor(shared, ownExchange());
  const isCopy = purpose === 'copy';
  const isPackage = purpose === 'lookIntoPackage';
  if (isCopy) onItsOwn(info);
  const name = NIM_COMMONMANAGER.getKindName(kind, smart || 1);
  rootNavigate(page, {
    info,
    title: isCopy || isPackage ? name : `${name} (${LANAGER_STR('follow_share_strategy')})`,
    type: WINDOWS[purpose],
    isCopyInfo: isCopy,
    isPackage,
    notClearData: true,
  });
}
