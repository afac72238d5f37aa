import {escapeHtml, page} from '../documents/page';
import type {Service} from '../server';

/** Stands in for the block explorers: "/explorer/polygon/tx/HASH" names the network and the hash. */
export function addExplorer({server}: Service): void {
  server.get<{Params: {network: string; '*': string}}>('/explorer/:network/*', async ({params}, reply) => {
    const hash = params['*'].split('/').at(-1) ?? '';
    // One explorer carries the hash behind "#", which only the page itself sees.
    const body = `<h1>Transaction on ${escapeHtml(params.network)}</h1>
<p id="hash" style="overflow-wrap: anywhere">${escapeHtml(hash)}</p>
<script>document.getElementById('hash').textContent ||= location.hash.split('/').pop()</script>`;
    return reply.type('text/html').send(page('Block explorer', body));
  });
}
