import {createHash} from 'node:crypto';

const digestOf = (code) => `'sha256-${createHash('sha256').update(code).digest('base64')}'`;

/**
 * The page says itself what it may load, as the digests of its own scripts change with each build. The service names
 * pictures, videos, guides and even another address of its own, so those may come from anywhere, in a release by https.
 */
export function withPolicy(page, isRelease) {
  const scripts = [...page.matchAll(/<script>([^]*?)<\/script>/g)].map(([, code]) => digestOf(code));
  const anywhere = isRelease ? 'https:' : 'http: https:';
  const policy = [
    "default-src 'none'",
    // The second one is for the reader of QR codes.
    `script-src 'self' 'wasm-unsafe-eval' ${scripts.join(' ')}`,
    // A poster is drawn from a copy of the screen, whose styles stand in its elements.
    "style-src 'self' 'unsafe-inline'",
    "font-src 'self'",
    `img-src 'self' data: blob: ${anywhere}`,
    `media-src 'self' blob: ${anywhere}`,
    `connect-src 'self' data: blob: ${anywhere}`,
    `frame-src 'self' ${anywhere}`,
    "base-uri 'none'",
    "form-action 'none'",
  ];
  return page.replace(
    '<meta charset="utf-8" />',
    (charset) => `${charset}<meta http-equiv="Content-Security-Policy" content="${policy.join('; ')}" />`,
  );
}
