/**
 * Lets the browser's own way back work as the back button. One history entry of ours lies ahead of
 * the page's; leaving it is a press. A press that nobody takes leaves the page, as the user expects.
 */
export function watchBrowserBack(press: () => boolean): () => void {
  window.history.pushState(null, '');
  const onLeave = () => {
    if (press()) window.history.pushState(null, '');
    else window.history.back();
  };
  window.addEventListener('popstate', onLeave);
  return () => window.removeEventListener('popstate', onLeave);
}
