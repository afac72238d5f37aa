/** What the inbox loads when someone enters the app. */
import {NIM_APPMODEL, store} from '../core/registry';
import {setUnReadids} from '../core/store/slices/chat';
import type {VOVideo} from '../model/infoRecords';
import {req_v2_chats_new} from './chat/chatRequests';
import {MyFeedBackController} from './feedback/MyFeedBackController';
import {ServiceData} from './ServiceData';

export const loadNewFeedback = () => MyFeedBackController.getNewFeedback();

export async function loadUnreadChats(): Promise<void> {
  const reply = await req_v2_chats_new({playerIds: []});
  if (reply?.code === 0) store.dispatch(setUnReadids(reply.data?.ids ?? []));
}

/** Gives the list as soon as it is there; titles and pictures follow. */
export async function loadGuideVideos(): Promise<VOVideo[] | undefined> {
  const videos = await ServiceData.getVideosConfig('guides_config_new');
  if (!videos) return undefined;
  NIM_APPMODEL.InfoModelState.videosStudy = videos;
  void ServiceData.getYoutubeMetas(videos);
  return videos;
}
