import {store} from '../../core/registry';
import {settings} from '../../platform/settings';
import {NetManager} from '../../net/NetManager';
import type {PlatformWebViewProps} from '../../platform/webview.types';

const ANSWER_MARK = '#tgAuthResult=';

/** Telegram's consent page. Afterwards it returns to an address of the service, made unique by the time. */
function consentAddress(): string {
  const service = NetManager.HTTPURL;
  const botId = store.getState().global.globalConfig.telegramBotId;
  const returnTo = encodeURIComponent(`${service}login/auth/telegramcall`);
  return (
    `${settings.telegramAuthUrl}?bot_id=${botId}&origin=${encodeURIComponent(service)}` +
    `&embed=0&request_access=write&return_to=${returnTo}?time=${Date.now()}`
  );
}

/** One opening of Telegram's page in a web view. `onAnswer` runs at most once, with the signed answer. */
export function telegramPage(onAnswer: (tgAuthResult: string) => void): Partial<PlatformWebViewProps> {
  let isAnswered = false;
  const mayLoad = (address: string): boolean => {
    const [, answer] = address.split(ANSWER_MARK);
    if (answer === undefined) return true;
    // The web view reports the same address more than once.
    if (answer && !isAnswered) {
      isAnswered = true;
      onAnswer(answer);
    }
    return false;
  };
  return {
    source: {uri: consentAddress()},
    onShouldStartLoadWithRequest: mayLoad,
    onNavigationStateChange: ({url}) => void mayLoad(url),
    // In a browser the frame's address can't be read, so the page sends it in a message.
    onMessage: mayLoad,
  };
}
