/*
 * Hands the stored study videos and their loader to the shared list, which decides when to fetch.
 */
import {NIM_APPMODEL} from '../../core/registry';
import {loadGuideVideos} from '../entryLoads';
import {VideoList} from './VideoList';

/** The tutorial videos. */
export default function GuideVideosPage() {
  return <VideoList stored={NIM_APPMODEL.InfoModelState.videosStudy} fetch={loadGuideVideos} />;
}
