import type {RefObject} from 'react';
import type {View} from 'react-native';

import {builtInGuideLinks} from '../../core/guideDocs';
import {loadOrTell} from '../../core/helpers/loadOrTell';
import {Logger} from '../../core/helpers/Logger';
import {NIM_APPMODEL} from '../../core/registry';
import {SetManager} from '../../core/SetManager';
import {LANAGER_STR} from '../../i18n/lookup';
import {openURL} from '../../platform/linking';
import {Toast} from '../Toast';
import {StrategySettings} from './StrategySettings';

/** The keys of guide pages that screens may ask for. */
const GUIDE_KEYS = new Set([
  'tutorials',
  'frequently',
  'about',
  'privacyAgreement',
  'startupBot',
  'fearAndGreed',
  'depositUsdt_TRC20',
  'depositUsdt_Polygon',
  'binance',
  'ok',
  'bybit',
  'huobi',
  'kucoin',
  'gateio',
  'bitget',
  'kraken_spot',
  'kraken_future',
  'okx_reauthorize',
  'symbolWhiteList',
  'modifyAPIKey',
  'shareFollow',
  'followDoc',
  'packageDoc',
]);

/** The part of `CommonManager` that finds guides and videos, and shares, saves and captures pictures. */
export class CommonMedia extends StrategySettings {
  // Guide links and videos

  get urlLangVer(): 'cn' | 'en' {
    return SetManager.instance.isZh ? 'cn' : 'en';
  }

  /** The guide links of the service. They open inside the app, so only web addresses count. */
  private get serverDocs(): Record<string, string | undefined> {
    const given = Object.entries(NIM_APPMODEL.CommonState.docUrlEn ?? {});
    return Object.fromEntries(given.filter(([, address]) => /^https?:\/\//i.test(String(address))));
  }

  /** The built-in guide links, the service's own laid over them. */
  get docConfig(): Record<string, string | undefined> {
    return {...builtInGuideLinks(this.urlLangVer), ...this.serverDocs};
  }

  guideDocs(key: string): string | undefined {
    return GUIDE_KEYS.has(key) ? this.docConfig[key] : undefined;
  }

  getDocServerURL(key: string): string | undefined {
    return this.serverDocs[key];
  }

  async playYoutubeVideo(key: string): Promise<void> {
    const video = NIM_APPMODEL.InfoModelState.getStudyVideoInfoByKey(key);
    if (!video?.key || !(await openURL(video.videoUrl))) Toast.show(LANAGER_STR('common_noopen'));
  }

  // Pictures

  async sharePic(base64: string): Promise<void> {
    const sharing = await loadOrTell(import('../../platform/sharing'));
    await sharing
      ?.shareImage(base64.replace(/\s/g, ''), LANAGER_STR('my_invatie_share_money'))
      .catch((error: unknown) => Logger.Warn(`The picture was not shared: ${String(error)}`));
  }

  async savePic(base64: string, prefix = 'nimshare_detail'): Promise<void> {
    const album = await loadOrTell(import('../../platform/mediaLibrary'));
    if (!album) return;
    const saved = await album.saveImage(base64.replace(/\s/g, ''), `${prefix}${Date.now()}.png`).catch(() => false);
    Toast.show(LANAGER_STR(saved ? 'common_save_succ' : 'picture_not_saved'));
  }

  /** Captures the view as a base64 PNG, or the whole screen where the view can't be captured. */
  async screenShot(
    view: RefObject<View | null> | null,
    onSuccess: (base64: string) => void,
    onFailure?: (error: string) => void,
    onFinally?: () => void,
  ): Promise<void> {
    try {
      const {captureScreen, captureView} = await import('../../platform/viewCapture');
      onSuccess(view?.current ? await captureView(view).catch(() => captureScreen()) : '');
    } catch (error) {
      onFailure?.(String(error));
    } finally {
      onFinally?.();
    }
  }
}
