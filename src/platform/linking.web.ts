/** Opens an address in a new window, which gets no hold on this one. App schemes have no taker here. */
export async function openURL(url: string): Promise<boolean> {
  if (!/^(https?|mailto|tel):/i.test(url)) return false;
  window.open(url, '_blank', 'noopener,noreferrer');
  return true;
}
