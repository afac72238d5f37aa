import {sentPassword} from '../auth/passwords/passwordDigest';
import {deviceFields, login_request} from '../auth/requests';
import {completeSignIn} from '../auth/signIn/signInCompletion';
import {rootNavigate} from '../core/navigation';

/** Lets a script open any screen of a development build. Release builds don't have these. */
export function installDevelopmentHooks(): void {
  const sign = async (mail: string, password: string) => {
    const reply = await login_request({mail, password: sentPassword(password), ...deviceFields()});
    if (reply.code !== 0) throw new Error(`Sign-in refused: ${reply.code}`);
    completeSignIn(reply);
  };
  Object.assign(globalThis, {__navigate: rootNavigate, __signIn: sign});
}
