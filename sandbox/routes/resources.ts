/*
 * Serves the app's static needs under /res: update information, coin logos, the chart page and
 * uploaded pictures. Logos and the chart page are read from disk on request, while uploads come
 * from the world's memory. The wildcard route takes what the more specific ones don't match.
 */
import {existsSync, readFileSync} from 'node:fs';
import path from 'node:path';

import type {Service} from '../server';
import {badge} from '../world/badge';

/**
 * The package is located through its manifest, wherever it was installed.
 */
const LOGOS = path.join(path.dirname(require.resolve('cryptocurrency-icons/manifest.json')), '128', 'color');
const CANDLE_PAGE = path.join(__dirname, '../../assets/charts/candles.html');

function logoOf(coin: string): Buffer | undefined {
  // 1000SHIB is tried as 1000shib first and then as shib. Dropping all but letters and digits also
  // keeps dots and slashes out of the path.
  const names = [coin, coin.replace(/^1000/, '')].map((name) => name.toLowerCase().replace(/[^a-z0-9]/g, ''));
  const file = names.map((name) => path.join(LOGOS, `${name}.png`)).find(existsSync);
  return file ? readFileSync(file) : undefined;
}

/** The static files that the real service keeps on a host of its own. */
export function addResources(service: Service): void {
  const {server} = service;

  server.get<{Params: {system: string; file: string}}>('/res/nim/install/:system/:file', async ({params}, reply) => {
    // Other file names in this folder get a 404.
    if (!/^install_\w+\.json$/.test(params.file)) return reply.status(404).send({code: 404});
    return {
      code: -1,
      ver: '3.2.0',
      desc: '',
      descCN: '',
      pushkey: '',
      url: '',
      msg: '',
      updatetype: 0,
      serviceType: 0,
      review: -1,
      hotupdate: params.system === 'android' ? 1 : 0,
      apiUrl: '',
      apiUrlForce: 0,
    };
  });

  server.get<{Params: {file: string}}>('/res/logo36/:file', async ({params}, reply) => {
    const coin = params.file.replace(/\.png$/i, '');
    // A coin without a logo file gets a drawn badge, so the app receives an image either way, and
    // may keep it for a day.
    return reply
      .header('cache-control', 'public, max-age=86400')
      .type('image/png')
      .send(logoOf(coin) ?? badge(coin.replace(/^1000/, '')));
  });

  server.get('/res/charts/candles/index.html', async (_request, reply) =>
    reply.type('text/html').send(readFileSync(CANDLE_PAGE)),
  );

  // Stored pictures lie in folders cut from their names; the last piece is the whole name.
  server.get<{Params: {'*': string}}>('/res/*', async ({params}, reply) => {
    // For a/b/ab12 only ab12 is looked up; the folders are ignored.
    const picture = service.world.uploads.get(path.basename(params['*']));
    return picture ? reply.type(picture.type).send(picture.data) : reply.status(404).send({code: 404});
  });
}
