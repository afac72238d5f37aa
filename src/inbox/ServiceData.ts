import {NIM_CFG} from '../core/config';
import {Logger} from '../core/helpers/Logger';
import {NIM_APPMODEL} from '../core/registry';
import {NetManager} from '../net/NetManager';
import {settings} from '../platform/settings';
import {CHANNEL_TYPE} from '../core/tables/enums';
import {Lang, SetManager} from '../core/SetManager';
import {toRecords} from '../model/parsing';
import {VOVideo, type VideoMeta} from '../model/infoRecords';

/** The guide and news videos: one file a list on the resource host, with the entries of each language. */
export class ServiceData {
  /** The entries of the current language, highest `sort` first; nothing when they can't be had. */
  static async getVideosConfig(name = 'news_config'): Promise<VOVideo[] | undefined> {
    try {
      const file = JSON.parse(await NetManager.httpGet(listAddress(name))) as Record<string, unknown> | undefined;
      const videos = file?.[SetManager.instance.lang] ?? file?.[Lang.EN];
      if (Array.isArray(videos)) return toRecords(videos, VOVideo).sort((a, b) => b.sort - a.sort);
      Logger.Error(`The video list ${name} has no entries for ${SetManager.instance.lang}`);
    } catch (error) {
      Logger.Error(`The video list ${name} can't be read: ${error}`);
    }
    return undefined;
  }

  /** Loads title and picture of each video, one after the other; a failing one is left out. */
  static async getYoutubeMetas(videos: Pick<VOVideo, 'videoUrl'>[]): Promise<void> {
    for (const {videoUrl} of videos) {
      const id = ServiceData.getVideoId(videoUrl);
      const meta = id ? await ServiceData.getYoutubeMeta(id) : undefined;
      if (meta) NIM_APPMODEL.InfoModelState.setYoutubeMetaVideos(id, meta);
    }
  }

  /** What the video platform tells of a video; nothing when it tells nothing. */
  static async getYoutubeMeta(videoId: string): Promise<VideoMeta | undefined> {
    const watchPage = `https://www.youtube.com/watch?v=${encodeURIComponent(videoId)}`;
    try {
      const answer = await NetManager.httpGet(
        `${settings.videoMetaUrl}?format=json&url=${encodeURIComponent(watchPage)}`,
      );
      return JSON.parse(answer) as VideoMeta | undefined;
    } catch (error) {
      Logger.Info(`Nothing known of the video ${videoId}: ${error}`);
      return undefined;
    }
  }

  /** The parameter "v" of a watch address. */
  static getVideoId(videoUrl: string): string {
    const query = /\?([^#]*)/.exec(videoUrl)?.[1] ?? '';
    return new URLSearchParams(query).get('v') ?? '';
  }
}

/** Builds of the app store's channel have lists of their own for users who haven't paid. */
function listAddress(name: string): string {
  const {paytype} = NIM_APPMODEL.AuthState.userInfo as {paytype?: number};
  const isStoreVariant = NIM_CFG.CHANNEL === CHANNEL_TYPE.GOOGLE && !(Number(paytype) > 0);
  const suffix = isStoreVariant ? `_${NIM_CFG.CHANNEL}` : '';
  return `${NIM_CFG.staticResource}/video/${name}${suffix}.json?time=${Date.now()}`;
}
