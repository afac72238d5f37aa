import type {VideoMeta} from '../../model/infoRecords';

/** The picture of a video, where the platform names one on the web. */
export function thumbnailOf(meta: VideoMeta | undefined): {uri: string} | undefined {
  const uri = String(meta?.thumbnail_url);
  return /^https?:\/\//i.test(uri) ? {uri} : undefined;
}
