import {settings} from './settings';

/** What a provider hands over, or "cancelled" when the person left its page. */
export type ProviderSignIn = {accessToken: string} | 'cancelled';

const LOOK_AGAIN = 200;

/**
 * In the browser the local service's sign-in page stands for the provider's. It opens in a small window and
 * answers by a message: a token in an address would stay in the browser's history.
 */
export async function askConsent(provider: 'google' | 'apple'): Promise<ProviderSignIn> {
  const service = new URL(settings.apiUrl, window.location.href).origin;
  const query = new URLSearchParams({origin: window.location.origin});
  const popup = window.open(`${service}/sandbox/signin/${provider}?${query}`, 'signin', 'width=420,height=560');
  if (!popup) throw new Error('The browser blocked the sign-in window.');

  return new Promise((resolve) => {
    const end = (answer: ProviderSignIn) => {
      clearInterval(watch);
      window.removeEventListener('message', receive);
      popup.close();
      resolve(answer);
    };
    const receive = ({source, origin, data}: MessageEvent) => {
      if (source === popup && origin === service && typeof data === 'string') end({accessToken: data});
    };
    // A window doesn't tell its opener that it was closed.
    const watch = setInterval(() => popup.closed && end('cancelled'), LOOK_AGAIN);
    window.addEventListener('message', receive);
  });
}
