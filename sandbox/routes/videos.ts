import {originOf} from '../api';
import type {Service} from '../server';
import {SIZE} from '../world/badge';

const GUIDE_VIDEOS = [
  'binance_api',
  'ok_api',
  'bybit_api',
  'bitget_api',
  'huobi_api',
  'gateio_api',
  'kucoin_futures_api',
];
const NEWS_VIDEOS = ['market_week', 'new_bots'];

const titleOf = (key: string) => key.replace(/_/g, ' ');

function videoList(origin: string, list: string) {
  const news = list.startsWith('news');
  const keys = news ? NEWS_VIDEOS : GUIDE_VIDEOS;
  const entries = keys.map((key, index) => ({
    sort: keys.length - index,
    key,
    title: titleOf(key),
    time: 0,
    portrait: 0,
    videoUrl: `${origin}/docs/en/${news ? 'news' : 'bind-key'}?v=${key}`,
    poserUrl: '',
    coverUrl: '',
  }));
  return {en: entries};
}

export function addVideos({server}: Service): void {
  server.get<{Params: {list: string}}>('/res/video/:list', async (request) =>
    videoList(originOf(request), request.params.list),
  );

  // The video platform's part: what it tells of the video behind a watch address.
  server.get<{Querystring: {url?: string}}>('/res/oembed', async (request, reply) => {
    const id = /[?&]v=(\w+)/.exec(request.query.url ?? '')?.[1] ?? '';
    if (![...GUIDE_VIDEOS, ...NEWS_VIDEOS].includes(id)) return reply.status(404).send({code: 404});
    return {
      type: 'video',
      title: titleOf(id),
      thumbnail_url: `${originOf(request)}/res/logo36/${id}.png`,
      thumbnail_width: SIZE,
      thumbnail_height: SIZE,
    };
  });
}
