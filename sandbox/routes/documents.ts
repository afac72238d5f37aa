/*
 * Serves the Markdown guides, as raw text or as rendered pages. Both routes reduce the address to
 * a plain name and let `readGuide` look for the file by language, so they share the fallback to
 * English. The files are read anew on each request, while the list of links is made once at load.
 */
import {existsSync, readdirSync, readFileSync} from 'node:fs';
import path from 'node:path';

import {htmlOf, page} from '../documents/page';
import type {Service} from '../server';

const FOLDER = path.join(__dirname, '..', 'documents');

/** Names that other pages link to. */
const OTHER_NAMES: Record<string, string> = {
  '': 'start',
  'frequently-asked-questions': 'faq',
  strategies: 'signals',
  'candlestick-patterns': 'signals',
  roadmap: 'news',
};

/**
 * Letters and hyphens only: with no dot or slash, neither a language nor a guide name can lead out
 * of `FOLDER`.
 */
const isName = (text: string) => /^[A-Za-z-]+$/.test(text);

/** The guide in the wanted language, else in English. */
function readGuide(language: string, name: string): string | undefined {
  // A language that is no plain name is skipped, and so is one without this guide; in both cases
  // the English file comes next.
  const file = [language, 'en']
    .filter(isName)
    .map((folder) => path.join(FOLDER, folder, `${name}.md`))
    .find(existsSync);
  return file && readFileSync(file, 'utf8');
}

/**
 * Runs on import, so the `en` folder must exist by then, and a guide added later is missing from
 * the list until a restart.
 */
const links = readdirSync(path.join(FOLDER, 'en')).map((file) => file.replace('.md', ''));

/** Guides: "/docs/en/faq" is a page, "/docs/en/faq.md" its text. */
export function addDocuments({server}: Service): void {
  // The asset host's folder of guides that the app doesn't carry itself.
  server.get<{Params: {language: string; file: string}}>('/res/charts/md/:language/:file', async ({params}, reply) => {
    const name = params.file.replace(/\.md$/, '');
    const guide = isName(name) && readGuide(params.language, name);
    return guide ? reply.type('text/markdown; charset=utf-8').send(guide) : reply.status(404).send({code: 404});
  });

  server.get<{Params: {'*': string}}>('/docs/*', async ({params}, reply) => {
    const [language = 'en', asked = ''] = params['*'].split('/');
    const wanted = asked.replace(/\.(md|html)$/, '');
    // "en/roadmap.html" becomes "roadmap" and then "news"; a bare "en" leaves an empty name, which
    // leads to "start".
    const name = OTHER_NAMES[wanted] ?? wanted;
    const guide = isName(name) ? readGuide(language, name) : undefined;
    if (!guide) {
      const list = links.map((link) => `<li><a href="/docs/en/${link}">${link}</a></li>`).join('');
      return reply
        .status(404)
        .type('text/html')
        .send(page('Not found', `<h1>This guide doesn't exist</h1><ul>${list}</ul>`));
    }
    // Looks at `asked`, since the ending is already cut from `wanted`.
    if (asked.endsWith('.md')) return reply.type('text/markdown; charset=utf-8').send(guide);
    // The title is the guide's first top heading, or its name if it has none.
    return reply.type('text/html').send(page(/^# (.*)$/m.exec(guide)?.[1] ?? name, htmlOf(guide), language));
  });
}
