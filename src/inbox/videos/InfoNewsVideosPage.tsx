/*
 * Feeds the shared video list with the stored news videos and a loader that renews them.
 */
import {NIM_APPMODEL} from '../../core/registry';
import {useColours} from '../../ui/theme/useColours';
import {ServiceData} from '../ServiceData';
import {VideoList} from './VideoList';

/**
 * Stays outside the component because `VideoList` fetches again when its `fetch` changes while
 * loading.
 */
async function loadNewsVideos() {
  const videos = await ServiceData.getVideosConfig();
  if (videos) NIM_APPMODEL.InfoModelState.videosNews = videos;
  return videos;
}

/** The news videos. */
export default function InfoNewsVideosPage() {
  const {background} = useColours();
  const {videosNews} = NIM_APPMODEL.InfoModelState;
  return <VideoList stored={videosNews} fetch={loadNewsVideos} emptiesOnPull separatorColour={background} />;
}
