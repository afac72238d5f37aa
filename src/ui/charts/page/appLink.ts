/** How a page that is shipped with the app talks to it: from a phone's web view, or from a frame in the browser. */
const phone = (window as {ReactNativeWebView?: {postMessage(text: string): void}}).ReactNativeWebView;

export function tellApp(message: object): void {
  const text = JSON.stringify(message);
  if (phone) phone.postMessage(text);
  else window.parent.postMessage(text, '*');
}

export function hearApp(listener: (text: string) => void): void {
  const receive = ({data, source}: MessageEvent) => {
    if (typeof data === 'string' && (phone || source === window.parent)) listener(data);
  };
  window.addEventListener('message', receive);
  // Android delivers the app's messages at the document.
  document.addEventListener('message', receive as unknown as EventListener);
}
