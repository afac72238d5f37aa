import {NIM_CFG} from '../core/config';
import {getCurrentRoutes, rootNavigate, rootNavigation} from '../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../core/registry';
import {errorText, LANAGER_STR} from '../i18n/lookup';
import {isNetFailure} from '../net/NetFailure';
import {NetManager} from '../net/NetManager';
import {routes} from '../net/routes';
import {openURL} from '../platform/linking';
import {outsideAddress} from '../platform/outsideAddress';
import type {ScreenNavigation} from './navigationTypes';
import {tapToOpen} from './panels/openOutside';
import {ToastTip} from './Toast';

/** The host of a web address, with its port unless that is the usual one. */
function hostOf(text: string | undefined): string {
  try {
    const {protocol, host} = new URL(text ?? '');
    return /^https?:$/.test(protocol) ? host : '';
  } catch {
    return '';
  }
}

/** Whether the address lies on the service's own host, or on that of its invitations. */
function isOwnAddress(text: string): boolean {
  const host = hostOf(text);
  return host !== '' && [NIM_APPMODEL.apiUrl, NIM_CFG.pro.inviteUrl].map(hostOf).includes(host);
}

/** The screen that wants a code. */
type Opener = Pick<ScreenNavigation, 'push' | 'isFocused'>;

/** Acts on a scanned code: an invitation, shared bots, or any other link. `done` is called in every case. */
export async function parseScanData(text: string, navigation: Opener, done: () => void): Promise<void> {
  let isLink = !isOwnAddress(text);
  try {
    if (!isLink) await openOwnLink(text, navigation);
  } catch (error) {
    if (isNetFailure(error)) ToastTip.show(error.message);
    else isLink = true;
  } finally {
    done();
  }
  if (isLink) await openAsLink(text);
}

async function openAsLink(text: string): Promise<void> {
  const address = outsideAddress(text.trim());
  const place = hostOf(address) || address?.replace(/^mailto:|\?.*/gi, '');
  if (place && !(await tapToOpen(place, address!))) return;
  if (!(await openURL(text.trim()))) ToastTip.show(LANAGER_STR('my_scan_fail'));
}

async function openOwnLink(address: string, navigation: Opener): Promise<void> {
  const parameters: Record<string, string | undefined> = NIM_COMMONMANAGER.getQueryParam(address);
  const {code} = parameters;
  if (code?.length === 6) {
    if (NIM_APPMODEL.isLogin) void NIM_COMMONMANAGER.__help(code, LANAGER_STR('my_up_id'));
    else navigation.push('Register', {invite_code: code});
    return;
  }
  const ids = (parameters.ids ?? parameters.id ?? '').split(',').filter((id) => /^\d+$/.test(id));
  if (ids.length === 0) throw new Error('neither an invitation nor shared bots');
  if (NIM_APPMODEL.isLogin) await openSharedBots(ids.map(Number), navigation);
  else navigation.push('Login', getCurrentRoutes(rootNavigation()?.state).at(-1)?.params);
}

async function openSharedBots(ids: number[], navigation: Opener): Promise<void> {
  const reply = await NetManager.httpService(routes.follow, JSON.stringify({ids, duration: 30, kind: 0}));
  if (reply.code !== 0) ToastTip.show(errorText(reply.code));
  else if (!Array.isArray(reply.data) || reply.data.length === 0) ToastTip.show(errorText(10001));
  // Whoever has gone on to another screen stays there.
  else if (navigation.isFocused()) rootNavigate('ReleaseTradeList', {infos: reply.data, share_kind: reply.share_kind});
}
