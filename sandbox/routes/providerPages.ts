import {escapeHtml, page} from '../documents/page';
import type {Service} from '../server';

const PROVIDERS: Record<string, string> = {google: 'Google', apple: 'Apple', telegram: 'Telegram'};

/** Those who have an account with each provider. The last one lives where the service isn't offered. */
const PEOPLE = ['Ada', 'Grace', 'Region'];

/** A readable stand-in for a provider's signed token. Telegram knows no addresses. */
function proofOf(provider: string, name: string): string {
  const person =
    provider === 'telegram'
      ? {id: 700100 + PEOPLE.indexOf(name), name}
      : {id: `${provider}-${name}`, name, mail: `${name.toLowerCase()}@${provider}.test`};
  return Buffer.from(JSON.stringify(person)).toString('base64');
}

/**
 * A phone's web view watches the address that Telegram's page goes to. In a browser the answer travels as a
 * message, to the frame's page or the window's opener, and so stays out of the history.
 */
const ANSWERING = `<script>
  function answer({dataset: {answer, origin}}) {
    if (opener) opener.postMessage(answer, origin);
    else if (parent !== window) parent.postMessage(answer, '*');
    else location.replace(answer);
  }
</script>`;

interface Opening {
  Params: {provider: string};
  Querystring: {origin?: string; return_to?: string};
}

/** The pages on which Google, Apple and Telegram ask who is signing in. */
export function addProviderPages({server}: Service): void {
  server.get<Opening>('/sandbox/signin/:provider', async ({params: {provider}, query}, reply) => {
    reply.type('text/html');
    const title = PROVIDERS[provider];
    const isTelegram = provider === 'telegram';
    const back = (isTelegram ? query.return_to : query.origin) ?? '';
    if (!title || !/^https?:\/\//i.test(back)) {
      return reply.status(400).send(page('Sign-in', '<h1>This sign-in address is incomplete</h1>'));
    }
    const buttons = PEOPLE.map((name) => {
      const proof = proofOf(provider, name);
      const answer = isTelegram ? `${back}#tgAuthResult=${encodeURIComponent(proof)}` : proof;
      const data = `data-answer="${escapeHtml(answer)}" data-origin="${escapeHtml(back)}"`;
      return `<button ${data} onclick="answer(this)">Continue as ${name}</button>`;
    });
    if (!isTelegram) buttons.push('<button class="plain" onclick="window.close()">Cancel</button>');
    return reply.send(page(title, `<h1>Sign in with ${title}</h1>${buttons.join('')}${ANSWERING}`));
  });

  server.get('/api/login/auth/telegramcall', async (_request, reply) =>
    reply.type('text/html').send(page('Telegram', '<h1>Signing in</h1>')),
  );
}
