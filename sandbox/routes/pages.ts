import {escapeHtml, page} from '../documents/page';
import type {Service} from '../server';
import {bindKey} from './keys';

const PROVIDERS: Record<string, string> = {google: 'Google', apple: 'Apple', telegram: 'Telegram'};

/** Where a provider's page may send people back to: an address of the web or of an installed app. */
const isReturnAddress = (address: string) => /^(https?|korvex|nimbra|nimvespra|exp):\/\//i.test(address);

function proofOf(provider: string, name: string): string {
  const id = provider === 'telegram' ? 700100 + name.length : `${provider}-${name}`;
  return Buffer.from(JSON.stringify({id, name, mail: provider === 'telegram' ? '' : `${name.toLowerCase()}@${provider}.test`})).toString('base64');
}

/** The pages of others that the app opens: sign-in providers, exchanges asking for consent, shared links. */
export function addPages(service: Service): void {
  const {server} = service;

  server.get<{Params: {provider: string}; Querystring: Record<string, string>}>('/sandbox/signin/:provider', async ({params, query}, reply) => {
    const title = PROVIDERS[params.provider];
    const back = query.return_to || query.redirect_uri || '';
    if (!title || !isReturnAddress(back)) return reply.status(400).type('text/html').send(page('Sign-in', '<h1>This sign-in address is incomplete</h1>'));
    const state = query.state ? `&state=${encodeURIComponent(query.state)}` : '';
    const people = ['Ada', 'Grace'].map((name) => {
      const proof = encodeURIComponent(proofOf(params.provider, name));
      const answer = params.provider === 'telegram' ? `#tgAuthResult=${proof}` : `#id_token=${proof}&access_token=${proof}&code=${proof}${state}`;
      return `<a href="${escapeHtml(back + answer)}"><button>Continue as ${name}</button></a>`;
    });
    return reply.type('text/html').send(page(title, `<h1>Sign in with ${title}</h1>${people.join('')}`));
  });

  server.get<{Querystring: {state?: string; decision?: string}}>('/sandbox/consent', async ({query}, reply) => {
    const found = service.world.consents.find(query.state ?? '');
    if (!found) return reply.status(404).type('text/html').send(page('Consent', '<h1>This request has expired</h1>'));
    const {account, consent} = found;
    if (!query.decision) {
      const choice = (decision: string, label: string, look = '') =>
        `<a href="?state=${consent.state}&decision=${decision}"><button class="${look}">${label}</button></a>`;
      const body = `<h1>Allow trading on ${escapeHtml(consent.exchange)}?</h1><p>The app may read your balance and place orders. It can't withdraw.</p>`;
      return reply.type('text/html').send(page('Consent', body + choice('allow', 'Allow') + choice('refuse', 'Refuse', 'plain')));
    }
    const bound = account.keys.some(({api}) => api === consent.exchange);
    consent.code = query.decision !== 'allow' ? 31000 : bound ? 31001 : 0;
    if (consent.code === 0) bindKey(service.world, account, {api: consent.exchange, apikey: `fast${consent.state.slice(0, 16)}`});
    return reply.type('text/html').send(page('Consent', '<h1>Done</h1><p>Go back to the app.</p>'));
  });

  // Addresses below the API base that a browser, not the app, may open.
  for (const path of ['share', 'fast/oauth/okxcall']) {
    server.get(`/api/${path}`, async (_request, reply) => reply.type('text/html').send(page('Open in the app', '<h1>Open this link in the app</h1>')));
  }
  // A phone's web view watches the addresses it goes to. A browser's frame can't, so this page tells its own.
  server.get('/api/login/auth/telegramcall', async (_request, reply) =>
    reply.type('text/html').send(page('Telegram', '<h1>Signing in</h1><script>parent.postMessage(location.href, "*")</script>')),
  );
}
