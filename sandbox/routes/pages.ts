/*
 * Serves the HTML pages that a browser opens outside the app. The consent page is visited twice
 * under the same state: first to show the choice, then with a decision that settleConsent carries
 * out. The shared addresses answer with a fixed page that points to the app.
 */
import {escapeHtml, page} from '../documents/page';
import type {Service} from '../server';
import {settleConsent} from './keys';

const CONSENTING: Record<string, string> = {ok: 'OKX', bybit: 'Bybit', bitget: 'Bitget'};

/** The pages of others that the app opens: exchanges asking for consent, shared links. */
export function addPages(service: Service): void {
  const {server} = service;

  server.get<{Querystring: {state?: string; decision?: string}}>('/sandbox/consent', async ({query}, reply) => {
    // The state is the sole link to the account, as the request brings no session; an unknown one
    // gets a 404.
    const found = service.world.consents.find(query.state ?? '');
    if (!found) return reply.status(404).type('text/html').send(page('Consent', '<h1>This request has expired</h1>'));
    const {account, consent} = found;
    if (!query.decision) {
      // The links go back to this same address and repeat the state, so the second visit finds the
      // same consent.
      const choice = (decision: string, label: string, look = '') =>
        `<a href="?state=${consent.state}&decision=${decision}"><button class="${look}">${label}</button></a>`;
      const body = `<h1>Allow trading on ${escapeHtml(CONSENTING[consent.exchange] ?? consent.exchange)}?</h1><p>The app may read your balance and place orders. It can't withdraw.</p>`;
      return reply
        .type('text/html')
        .send(page('Consent', body + choice('allow', 'Allow') + choice('refuse', 'Refuse', 'plain')));
    }
    // Anything but the exact word allow counts as a refusal.
    settleConsent(service.world, account, consent, query.decision === 'allow');
    return reply.type('text/html').send(page('Consent', '<h1>Done</h1><p>Go back to the app.</p>'));
  });

  // Addresses below the API base that a browser, not the app, may open.
  for (const path of ['share', 'fast/oauth/okxcall']) {
    server.get(`/api/${path}`, async (_request, reply) =>
      reply.type('text/html').send(page('Open in the app', '<h1>Open this link in the app</h1>')),
    );
  }
}
