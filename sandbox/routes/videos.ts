/*
 * Plays both the app's list of videos and the platform that hosts them. The lists give watch
 * addresses that carry an id; the oembed route reads the id back out of such an address and points
 * to a thumbnail, and the embed route shows the player. Thumbnails are drawn on request from a
 * hash of their name, so no picture is stored. Some entries lack metadata or a film, which lets
 * the answers for such cases be seen.
 */
import {originOf} from '../api';
import {playerPage} from '../documents/player';
import type {Service} from '../server';
import {png} from '../world/png';
import {hashText} from '../world/random';

interface Video {
  id: string;
  title: string;
  isPortrait?: boolean;
  /** What the platform doesn't have of it. */
  lacks?: 'metadata' | 'film';
}

const keyGuide = (id: string, exchange: string): Video => ({id, title: `How to bind your ${exchange} API key`});

const GUIDE_VIDEOS: Video[] = [
  keyGuide('binance_api', 'Binance'),
  {id: 'first_bot', title: 'Your first bot in a minute', isPortrait: true},
  {id: 'unlisted', title: 'An unlisted video', lacks: 'metadata'},
  {id: 'withdrawn', title: 'A video that was withdrawn', lacks: 'film'},
  keyGuide('ok_api', 'OKX'),
  keyGuide('bybit_api', 'Bybit'),
  keyGuide('bitget_api', 'Bitget'),
  keyGuide('huobi_api', 'HTX'),
  keyGuide('gateio_api', 'Gate.io'),
  keyGuide('kucoin_futures_api', 'KuCoin'),
];
const NEWS_VIDEOS: Video[] = [
  {id: 'market_week', title: 'The week in the markets'},
  {id: 'new_bots', title: 'What is new for your bots'},
];
const videoOf = (id: string | undefined) => [...GUIDE_VIDEOS, ...NEWS_VIDEOS].find((video) => video.id === id);

function videoList(origin: string, list: string) {
  // Any list name that starts with news gives the news; all others give the guides.
  const news = list.startsWith('news');
  // The sort value falls along the list, so the first entry has the highest: two entries get 2 and
  // 1.
  const entries = (news ? NEWS_VIDEOS : GUIDE_VIDEOS).map(({id, title, isPortrait}, index, all) => ({
    sort: all.length - index,
    key: id,
    title,
    time: 0,
    portrait: isPortrait ? 1 : 0,
    videoUrl: `${origin}/docs/en/${news ? 'news' : 'bind-key'}?v=${id}`,
    poserUrl: '',
    coverUrl: '',
  }));
  return {en: entries};
}

const [WIDTH, HEIGHT] = [384, 216];

/** A rising line over a ground in the video's own colour. */
function thumbnail(id: string): Buffer {
  const shade = hashText(id);
  // Six bits of the hash go to each part, adding 0 to 63 to its base. The parts stay at 173 or
  // less, dark enough for the white line to show.
  const colour = [40 + (shade & 63), 50 + ((shade >> 8) & 63), 110 + ((shade >> 16) & 63)];
  // y grows downwards, so the falling value draws a rising line. It sinks from about 173 to 65
  // across the width, and the waves add at most 23 either way, which keeps it inside the height of
  // 216.
  const line = (x: number) => HEIGHT * 0.8 - x * 0.28 + 16 * Math.sin(x / 23 + (shade & 7)) + 7 * Math.sin(x / 9);
  return png(WIDTH, HEIGHT, (x, y) => {
    const below = y - line(x);
    // Up to 2 pixels from the line the light is full, at 2.5 it is 0.5, and from 3 on it is gone.
    // Below the line it doesn't drop under 0.2, which makes the ground paler than the sky.
    const light = Math.max(below > 0 ? 0.2 : 0, Math.min(1, 3 - Math.abs(below)));
    return [...colour.map((part) => part + (255 - part) * light), 255];
  });
}

export function addVideos({server}: Service): void {
  server.get<{Params: {list: string}}>('/res/video/:list', async (request) =>
    videoList(originOf(request), request.params.list),
  );

  // The rest is the video platform's part: what it tells of the video behind a watch address, and its player.
  server.get<{Querystring: {url?: string}}>('/res/oembed', async (request, reply) => {
    // A missing address or one without a v parameter finds no video and ends in the 404 below.
    const video = videoOf(/[?&]v=(\w+)/.exec(request.query.url ?? '')?.[1]);
    if (!video) return reply.status(404).send({code: 404});
    if (video.lacks === 'metadata') return {};
    return {
      type: 'video',
      title: video.title,
      thumbnail_url: `${originOf(request)}/res/thumbnails/${video.id}.png`,
      thumbnail_width: WIDTH,
      thumbnail_height: HEIGHT,
    };
  });

  // The name is hashed with its ending and isn't checked against the lists, so any name gets a
  // picture.
  server.get<{Params: {file: string}}>('/res/thumbnails/:file', async ({params}, reply) =>
    reply.header('cache-control', 'public, max-age=86400').type('image/png').send(thumbnail(params.file)),
  );

  server.get<{Params: {id: string}; Querystring: {fs?: string}}>('/res/embed/:id', async ({params, query}, reply) => {
    const video = videoOf(params.id);
    // An unknown id and a withdrawn film look the same to the player page: both come without a
    // title. The second argument is false only for fs=0.
    return reply
      .type('text/html')
      .send(playerPage(video?.lacks === 'film' ? undefined : video?.title, query.fs !== '0'));
  });
}
