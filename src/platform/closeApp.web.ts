/** A page may only close a window that a script opened; elsewhere it leaves for an empty page. */
export function closeApp(): boolean {
  window.close();
  if (!window.closed) window.location.replace('about:blank');
  return true;
}
