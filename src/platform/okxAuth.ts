import {NativeModules} from 'react-native';

export interface OkexAuthRequest {
  client_id: string;
  redirect_uri: string;
  scope: string;
  /** Ties the exchange's answer to this request. */
  state: string;
}

/**
 * Sends the person to the exchange's own consent page. The exchange hands its module out to partners
 * only: a build without it says so, and the caller opens the exchange's site instead.
 */
export async function okexAuthSignin(request: OkexAuthRequest): Promise<void> {
  const native = NativeModules.OkexAuth as {signin(request: OkexAuthRequest): Promise<unknown>} | undefined;
  if (!native) throw new Error('The OKX authorization is not available in this version of the app.');
  await native.signin(request);
}
