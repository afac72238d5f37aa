import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL} from '../../core/registry';
import type {RouteParams} from '../../core/routeParams';
import {LANAGER_STR} from '../../i18n/lookup';
import {idsThatFit} from '../../ui/share/codeLength';
import {Toast} from '../../ui/Toast';

const PACKAGE = 1;

/** The service names the bots in the link by ids of its own, which are about as long as these. */
const LINK_START = 'share?ids=';

/** Opens the page that puts the bots under one link, unless that would be too long for its QR code. */
export function packBots(bots: RouteParams<'TradePack'>['info']): void {
  const most = idsThatFit(
    NIM_APPMODEL.apiUrl + LINK_START,
    bots.map(({id}) => id),
  );
  if (bots.length > most) Toast.show(LANAGER_STR('follow_link_is_full', most));
  else rootNavigate('TradePack', {info: bots, type: PACKAGE});
}
