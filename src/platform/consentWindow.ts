/** What a provider hands over, or "cancelled" when the person left its page. */
export type ProviderSignIn = {accessToken: string} | 'cancelled';

const LOOK_AGAIN = 200;

/**
 * In the browser the local service's sign-in page stands for the provider's. It opens in a small window
 * and ends, as a provider's does, by sending that window back to this site with its answer in the address.
 */
export async function askConsent(provider: 'google' | 'apple'): Promise<ProviderSignIn> {
  if (process.env.EXPO_PUBLIC_RELEASE === '1') throw new Error('This sign-in is available in the phone app only.');
  const {origin} = window.location;
  const service = new URL(process.env.EXPO_PUBLIC_API_URL || '/', origin).origin;
  // Any small file of this site will do: the app itself mustn't start a second time in there.
  const back = `${origin}/favicon.ico`;
  const state = crypto.getRandomValues(new Uint32Array(4)).join('-');
  const query = new URLSearchParams({redirect_uri: back, state});
  const popup = window.open(`${service}/sandbox/signin/${provider}?${query}`, 'signin', 'width=420,height=560');
  if (!popup) throw new Error('The browser blocked the sign-in window.');

  while (!popup.closed) {
    const answer = answerIn(popup, back);
    if (answer) {
      popup.close();
      if (answer.get('state') !== state) throw new Error('The answer belongs to another sign-in.');
      const accessToken = answer.get(provider === 'google' ? 'id_token' : 'code');
      return accessToken ? {accessToken} : 'cancelled';
    }
    await new Promise((resolve) => setTimeout(resolve, LOOK_AGAIN));
  }
  return 'cancelled';
}

function answerIn(popup: Window, back: string): URLSearchParams | null {
  try {
    const {href, hash} = popup.location;
    return href.startsWith(back) ? new URLSearchParams(hash.slice(1)) : null;
  } catch {
    // The window still shows a page of another site, whose address is hidden from this one.
    return null;
  }
}
