import {escapeHtml, page} from '../documents/page';
import type {Service} from '../server';

/** A page for each community link of the app's development settings. */
export function addContacts({server}: Service): void {
  server.get<{Params: {name: string}}>('/docs/contact/:name', async ({params: {name}}, reply) => {
    const body = `<h1>${escapeHtml(name)}</h1><p>A release of the app leads to the real contact here.</p>`;
    return reply.type('text/html').send(page(name, body));
  });
}
