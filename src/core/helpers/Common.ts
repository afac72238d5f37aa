import {StatusBar} from 'react-native';

import {isAndroid, isIOS} from '../../platform/appInfo';
import {writeClipboard} from '../../platform/clipboard';
import {windowTop} from '../../platform/windowTop';
import {getAppMetaData, NIM_CFG, NIM_GLOBAL_CFG} from '../config';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../registry';
import {settings} from '../../platform/settings';
import {CHANNEL_TYPE} from '../tables/enums';
import {wp} from './screen';

type MaybeText = string | null | undefined;

/** An image source, or the empty text when there is no picture. */
export type AvatarSource = {uri: string} | '';

const MILLISECONDS_A_DAY = 86400000;

/** Small static helpers of forms, texts and layout. */
export class Common {
  static readonly TABINDICATOR_HEIGHT = 47;
  /** Share of a tab's width. */
  static readonly TABINDICATOR_WIDTH = 0.4;

  /** 0 and false count as something. */
  static isNotEmpty(value: unknown): boolean {
    return value !== undefined && value !== null && value !== '';
  }

  static isContainAtSymbol(text: string): boolean {
    return text.includes('@');
  }

  /** An account without "@" is a phone number, one with it a mail address. */
  static checkPhone(text: MaybeText): boolean {
    return !!text && !Common.isContainAtSymbol(text);
  }

  static checkMail(text: MaybeText): boolean {
    return !!text && Common.isContainAtSymbol(text);
  }

  /** Eight or more ASCII letters and digits, with at least one of each. */
  static checkPwd(text: string): boolean {
    return /^(?=.*[A-Za-z])(?=.*\d)[A-Za-z\d]{8,}$/.test(text);
  }

  /** Digits with at most one point. */
  static clearNoNum<Text extends MaybeText>(text: Text): Text | string {
    if (text === null || text === undefined) return text;
    const digits = text
      .replace(/[^\d.]/g, '')
      .replace(/^\./, '')
      .replace(/\.{2,}/g, '');
    const point = digits.indexOf('.');
    return digits.slice(0, point + 1) + digits.slice(point + 1).replace(/\./g, '');
  }

  /** The text without its tags. Each character is looked at a fixed number of times, however broken the markup. */
  static delHtmlTag(text: string): string {
    let result = '';
    let from = 0;
    for (;;) {
      const open = text.indexOf('<', from);
      const close = open < 0 ? -1 : text.indexOf('>', open);
      if (close < 0) return result + text.slice(from);
      result += text.slice(from, open);
      from = close + 1;
    }
  }

  static rejectnbsp(text: string): string {
    return text.replace(/&nbsp;/gi, '');
  }

  /** The parsed JSON, or null when the text isn't JSON. */
  static pcallParseStr(text: string): any {
    try {
      return JSON.parse(text) ?? null;
    } catch (error) {
      console.warn('JSON Unexpected PcallParseStr: ', (error as Error).name);
      return null;
    }
  }

  /** Fills the "%s" places in order. Every other "%" is part of the text. */
  static format(template: string, ...values: unknown[]): string {
    let next = 0;
    return template.replace(/%s/g, (place) => (next < values.length ? String(values[next++] ?? '') : place));
  }

  /** Gives whether it was allowed. For what people copy there is `copyText`, which tells them. */
  static copyToClipBoard(text: string): Promise<boolean> {
    return writeClipboard(text);
  }

  static updateAvatar(): AvatarSource {
    const {photo, isUrlPhoto} = NIM_APPMODEL.AuthState.userInfo;
    return Common.getAvatar(photo, !!isUrlPhoto);
  }

  /** The photo is a file of the resource host, or with `isUrl` a whole address. */
  static getAvatar(photo: MaybeText, isUrl = false): AvatarSource {
    if (!photo) return '';
    return {uri: isUrl ? photo : NIM_COMMONMANAGER.parseImagePath(photo, 'avatar')};
  }

  /** The channel through which this package was distributed. */
  static async getAppMetaChannelName(): Promise<string | null> {
    if (isIOS) return settings.channel || NIM_CFG.CHANNEL;
    return isAndroid ? getAppMetaData('CHANNEL') : CHANNEL_TYPE.DEV;
  }

  static STATUSBARHEIGHT(): number {
    if (isIOS) return windowTop ?? 34;
    return (isAndroid && StatusBar.currentHeight) || 0;
  }

  static TAB_BAR_HEIGHT(): number {
    return 30 + Common.STATUSBARHEIGHT() + 40;
  }

  static TAB_BAROPTIONS_HEIGHT(): number {
    return 52;
  }

  /** The width of the open side menu. */
  static OPEN_MENU_OFFSET_WIDTH(): number {
    return wp(100) * (1 - NIM_GLOBAL_CFG.OPEN_MENU_OFFSET2);
  }

  /** Packs two counts into one field, as dual grids are sent. */
  static uint16ToInt32(low: number, high: number): number {
    return (high << 16) | low;
  }

  static int32ToUint16(value: number): [low: number, high: number] {
    return [value & 65535, value >> 16];
  }

  /** A number of days in milliseconds, as text. */
  static getTimeStamp(days: number): string {
    return (days * MILLISECONDS_A_DAY).toFixed(0);
  }
}
