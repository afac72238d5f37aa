import {outsideAddress} from './outsideAddress';

/** Opens an address in a new window, which gets no hold on this one. App schemes have no taker here. */
export async function openURL(url: string, _appSchemes?: readonly string[]): Promise<boolean> {
  const address = outsideAddress(url);
  if (!address) return false;
  window.open(address, '_blank', 'noopener,noreferrer');
  return true;
}
