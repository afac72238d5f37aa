import {NativeModules} from 'react-native';

export interface OkexAuthRequest {
  client_id: string;
  redirect_uri: string;
  scope: string;
  /** Ties the exchange's answer to this request. */
  state: string;
}

/** The exchange hands its sign-in module out to partners only: a build may lack it. */
export const okxModule = (): {signin(request: OkexAuthRequest): Promise<unknown>} | undefined =>
  NativeModules.OkexAuth ?? undefined;
