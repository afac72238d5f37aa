import {originOf} from '../api';
import type {Service} from '../server';

const GUIDE_VIDEOS = [
  'binance_api',
  'ok_api',
  'bybit_api',
  'bitget_api',
  'huobi_api',
  'gateio_api',
  'kucoin_futures_api',
];

function videoList(origin: string, list: string) {
  const news = list.startsWith('news');
  const keys = news ? ['market_week', 'new_bots'] : GUIDE_VIDEOS;
  const entries = keys.map((key, index) => ({
    sort: keys.length - index,
    key,
    title: key.replace(/_/g, ' '),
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
}
