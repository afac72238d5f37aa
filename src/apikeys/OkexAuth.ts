import {settings} from '../platform/settings';
import {LANAGER_STR} from '../i18n/lookup';
import {openURL} from '../platform/linking';
import {okxModule, type OkexAuthRequest} from '../platform/okxAuth';

export const OkexAuth = {
  /**
   * Sends the person to OKX for their consent: through the exchange's own module, or in a build without it to the
   * consent page that the build names. Fails with a text to show when there is neither.
   */
  async okexAuthSignin(request: OkexAuthRequest): Promise<void> {
    const module = okxModule();
    if (module) {
      await module.signin(request);
      return;
    }
    const query = Object.entries({response_type: 'code', ...request})
      .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
      .join('&');
    const page = settings.okxAuthUrl;
    if (!page || !(await openURL(`${page}?${query}`))) throw new Error(LANAGER_STR('my_api_quick_unavailable'));
  },
};
