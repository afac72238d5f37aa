import {deviceFields, login_request} from '../auth/requests';
import {isKORVEX} from '../core/config';
import {rootNavigate} from '../core/navigation';
import {ZIVERI} from '../core/registry';
import {twiceDigested} from '../auth/passwordDigest';

/** Lets a script open any screen of a development build. Release builds don't have these. */
export function installDevelopmentHooks(): void {
  const sign = async (mail: string, password: string) => {
    const sent = isKORVEX() ? twiceDigested(password) : password;
    const reply = await login_request({mail, password: sent, ...deviceFields()});
    if (reply.code !== 0) throw new Error(`Sign-in refused: ${reply.code}`);
    ZIVERI.AUTH_SUCCESS(reply);
  };
  Object.assign(globalThis, {__navigate: rootNavigate, __signIn: sign});
}
