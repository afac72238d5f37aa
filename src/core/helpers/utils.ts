import {langMaps} from '../../i18n/languages';
import {errorText} from '../../i18n/lookup';
import {isNetFailure} from '../../net/NetFailure';
import {routes} from '../../net/routes';
import {openURL} from '../../platform/linking';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {CFG, EDITION_CFG, NIM_CFG} from '../config';
import {getCurrentRoutes, rootNavigate, rootNavigation} from '../navigation';
import {LANAGER_STR, NIM_APPMODEL, NIM_COMMONMANAGER, NIM_NETMANAGER, ToastTip} from '../registry';
import {VARIANT_KEYS} from '../../i18n/variantKeys';
import {StrategyType} from '../tables/enums';
import {coinSeparatorOfKind} from '../tables/strategyKinds';
import {plainDecimal, replaceDigitalKeyboard} from './decimals';
import {UtilsEx} from './UtilsEx';

export const validEmail = (text: string): boolean => /^[A-Z0-9._%+-]+@[A-Z0-9.-]+\.[A-Z]{1,8}$/i.test(text);

export const validLoginPassword = (text: string): boolean => text.length >= 6;

/** The text without its first run of other characters; inputs call it at each change. */
export const validNaturalNumber = (text: string): string => text.replace(/\D+/, '');

/**
 * Whether the text is a web address in lower case, with or without "https://". Two plain tests take
 * the place of one pattern that would try every way to divide a long address.
 */
export function isValidURL(text: string): boolean {
  const address = text.replace(/^https?:\/\//, '');
  return /^[\w /.-]*$/.test(address) && /^[\da-z.-]+\.[a-z.]{2}/.test(address);
}

export const objectEmpty = (map?: object | null): boolean => !map || Object.keys(map).length === 0;

export const hasDuplicateElements = (list: readonly unknown[]): boolean => new Set(list).size !== list.length;

/** The text of a step such as 0.001; a very small one is written without an exponent. */
const stepText = (value: number | string): string => (typeof value === 'number' ? plainDecimal(value) : value);

/** The decimals of a step: 0.001 has 3. */
export function valStep(value: number | string | null | undefined): number {
  return value ? (stepText(value).split('.')[1] ?? '').length : 0;
}

/**
 * What an input for numbers shows of a typed text: a number, or the beginning of one, with a point for a comma. Any
 * other text stays as it was typed, so that people see what is refused: without its letter or its sign, "1e3" would
 * read 13, and "-5" 5. So does the point in an input for whole numbers: 20.5 must not read 205. With `decimals` above
 * 0, further ones are cut.
 */
export function checkInvalidVal(typed: string, decimals = 0): string {
  const text = replaceDigitalKeyboard(typed).trim();
  if (!/^-?\d*\.?\d*$/.test(text)) return typed;
  const point = text.indexOf('.');
  return decimals > 0 && point >= 0 ? text.slice(0, point + 1 + decimals) : text;
}

/** The length of an amount input: the integer digits, and room for the decimals of its step. */
export function maxLengthIntegerInput(step: number | string, max = CFG.MAX_LENGTH_MONEY): number {
  return max + stepText(step).length;
}

export const sleep = (seconds: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, seconds * 1000));

/** A mail address as it may be shown to others. */
export const showSafeEmailStr = (mail: string): string => `${mail.slice(0, 3)}**@**${mail.slice(-5)}`;

export const getSymbolImgURL = (coin: string): string => `${NIM_CFG.staticResource}/logo36/${coin}.png`;

/** All tables hold the same keys. */
const textTable = () => langMaps['zh-Hans'] ?? langMaps.en ?? {};

const editionName = (): string => EDITION_CFG.DISPLAY_NAME.toLowerCase();

/**
 * The edition's own variant of a text key, or the key itself. Variants are named `key--edition`, or
 * `key-1|101-edition` for some kinds of bots only.
 */
export function getHintKey(base: string, strategyKind?: number | string): string {
  const name = editionName();
  const isVariant = (key: string): boolean => {
    if (!key.startsWith(`${base}-`)) return false;
    const [kinds = '', ...rest] = key.slice(base.length + 1).split('-');
    if (kinds === '') return rest.join('-') === name;
    return kinds.split('|').includes(String(strategyKind)) && key.includes(name);
  };
  return VARIANT_KEYS.find(isVariant) ?? base;
}

/** A text key that contains the text: the edition's own if there is one, else the last. */
export function getLangKey(text: string): string {
  const keys = Object.keys(textTable()).filter((key) => key.includes(text));
  const name = editionName();
  return keys.find((key) => key.includes(name)) ?? keys.at(-1) ?? text;
}

/** A symbol as lists show it: without the quote coin, and without the futures prefix for spot bots. */
export function symbolName(symbol: string, strategyKind: number, max?: number): string {
  const name = UtilsEx.getSymbolName(symbol);
  const coin = strategyKind < StrategyType.FUTURE_VALUE ? name.replace('1000', '') : name;
  return UtilsEx.getDispalyStrByLen(coin.replaceAll('/', coinSeparatorOfKind(strategyKind)), max);
}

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
  try {
    if (isOwnAddress(text)) await openOwnLink(text, navigation);
    else await openAsLink(text);
  } catch (error) {
    if (isNetFailure(error)) ToastTip.show(error.message);
    else await openAsLink(text);
  } finally {
    done();
  }
}

async function openAsLink(text: string): Promise<void> {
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
  const reply = await NIM_NETMANAGER.httpService(routes.follow, JSON.stringify({ids, duration: 30, kind: 0}));
  if (reply.code !== 0) ToastTip.show(errorText(reply.code));
  else if (!Array.isArray(reply.data) || reply.data.length === 0) ToastTip.show(errorText(10001));
  // Whoever has gone on to another screen stays there.
  else if (navigation.isFocused()) rootNavigate('ReleaseTradeList', {infos: reply.data, share_kind: reply.share_kind});
}
