/**
 * In a browser the page itself asks for the install configuration and the first prices while the scripts load
 * (public/index.html). Each request is handed over once, and only if it is the very one that the app would send.
 */
import type {Call, Reply} from './NetManager';

interface EarlyRequest {
  /** Without its query. */
  address: string;
  body?: string;
  http: XMLHttpRequest;
}

declare global {
  var earlyRequests: {install?: EarlyRequest; prices?: EarlyRequest} | undefined;
}

function take(name: 'install' | 'prices', address: string, body?: string): XMLHttpRequest | undefined {
  const early = globalThis.earlyRequests?.[name];
  if (!early) return undefined;
  delete globalThis.earlyRequests![name];
  // From here on the page sends nothing by itself.
  early.http.onload = null;
  if (early.address === address.split('?')[0] && early.body === body) return early.http;
  early.http.abort();
  return undefined;
}

export const hasEnded = (http: XMLHttpRequest): boolean => http.readyState === http.DONE;

/** The request may have ended already, in any way. */
export const takeEarlyInstall = (address: string) => take('install', address);

function goodReply(http: XMLHttpRequest): Reply | undefined {
  const reply = http.status === 200 ? (http.response as Reply | null) : null;
  return reply?.code === 0 ? reply : undefined;
}

/** At the next visit the page sends this request at once, without waiting for the configuration. */
function remember(address: string, body: string): void {
  try {
    if (globalThis.earlyRequests) localStorage.firstPrices = JSON.stringify({address, body});
  } catch {
    // A browser that keeps nothing starts as at a first visit.
  }
}

/**
 * The reply if it is there, else the request on its way. Only a good reply counts: refusals, failures and silence
 * are met and told by the app's own requests.
 */
export function takeEarlyPrices(address: string, body: string): {reply?: Reply; call?: Call<Reply>} {
  remember(address, body);
  const http = take('prices', address, body);
  if (!http) return {};
  if (hasEnded(http)) return {reply: goodReply(http)};
  const answer = new Promise<Reply>((resolve) => {
    http.onload = () => {
      const reply = goodReply(http);
      if (reply) resolve(reply);
    };
  });
  return {call: {answer, isOut: () => !hasEnded(http), end: () => http.abort()}};
}
