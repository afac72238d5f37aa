import {rootNavigate} from '../core/navigation';
import {NIM_COMMONMANAGER} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import type {VORobots} from '../model/VORobots';
import {Toast} from '../ui/Toast';

/** Opens the page of a running bot. A kind that this version doesn't know has none, which is told. */
export function openBot(info: VORobots): void {
  const {kind, smart} = info.strategy;
  const route = NIM_COMMONMANAGER.getKindDetailPage(kind);
  if (route) rootNavigate(route, {info, title: NIM_COMMONMANAGER.getKindName(kind, smart)});
  else Toast.show(LANAGER_STR('common_noopen'));
}
