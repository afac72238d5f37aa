/*
 * Builds a page that acts as a video player inside a frame and talks to its host in JSON messages.
 * The host sends `listening` to be told `onReady`, subscribes to further events by command, and
 * then plays, pauses or seeks. State changes go through `enter`, which clears the old timer first,
 * so no two timers ever drive the bar together.
 */
import {escapeHtml, page} from './page';

/**
 * Both the bar's maximum and the running time: the bar gains 0.1 every 100 ms, so it takes about
 * five seconds of playing to end.
 */
const SECONDS = 5;

/** Stands in for the video platform's embedded player: a bar runs instead of a film, and the messages are the same. */
export function playerPage(title: string | undefined, hasFullScreen: boolean): string {
  // Only an undefined title makes the video unavailable; an empty one still gets a bar and
  // buttons.
  const film = `<h1>${escapeHtml(title ?? '')}</h1>
<progress max="${SECONDS}" value="0" style="width: 100%"></progress>
<button id="toggle">Play</button>
${hasFullScreen ? '<button id="full" class="plain">Full screen</button>' : ''}`;
  // Playing by command passes through 400 ms of buffering, while the button starts at once.
  // Without a film there is no bar and no toggle, and `enter` would fail on the missing button, so
  // the commands must not reach it: `playVideo` reports error 100 instead, heard only by a host
  // that subscribed to `onError`.
  return page(
    'Player',
    `<main style="margin-top: 35vh">${title === undefined ? '<h1>This video is unavailable</h1>' : film}</main>
<script>
  const [ENDED, PLAYING, PAUSED, BUFFERING] = [0, 1, 2, 3];
  const bar = document.querySelector('progress');
  const toggle = document.querySelector('#toggle');
  const wanted = new Set(['onReady']);
  const tell = (event, info) => wanted.has(event) && parent.postMessage(JSON.stringify({event, info}), '*');
  let state, timer;
  function enter(next) {
    clearInterval(timer);
    state = next;
    toggle.textContent = state === PLAYING ? 'Pause' : 'Play';
    tell('onStateChange', state);
    if (state === BUFFERING) timer = setInterval(() => enter(PLAYING), 400);
    if (state === PLAYING) timer = setInterval(() => (bar.value += 0.1) >= bar.max && enter(ENDED), 100);
  }
  const commands = {
    addEventListener: (event) => wanted.add(event),
    playVideo: () => (bar ? state === PLAYING || enter(BUFFERING) : tell('onError', 100)),
    pauseVideo: () => [PLAYING, BUFFERING].includes(state) && enter(PAUSED),
    // Like the real one, it plays on from the new place unless it was paused or has not begun.
    seekTo: (seconds) => bar && ((bar.value = seconds), state === ENDED && enter(BUFFERING)),
  };
  addEventListener('message', ({data}) => {
    const {event, func, args} = JSON.parse(data);
    if (event === 'listening') tell('onReady');
    if (event === 'command') commands[func](...args);
  });
  toggle?.addEventListener('click', () => enter(state === PLAYING ? PAUSED : PLAYING));
  document.querySelector('#full')?.addEventListener('click', () =>
    document.fullscreenElement ? document.exitFullscreen() : document.documentElement.requestFullscreen());
</script>`,
  );
}
