/**
 * Builds the notices that the world starts with. `firstNotices` counts each time back from `now`
 * in seconds, so the ages are the same whenever the world starts. Three notices are written out in
 * full; the rest go through `older`, which sets no views and no pop-up, so only the one on
 * maintenance has a `warn` above 0.
 */
export interface Notice {
  id: number;
  time: number;
  kind: number;
  title: string;
  content: string;
  view_count: number;
  /** Above 0, the notice pops up. */
  warn: number;
}

const HOUR = 3600;

/** The number of Korean among the languages. */
const KOREAN = 5;

/** Stands in a notice for the address of the guides. */
export const GUIDES = '{guides}';

/** Everything that a notice may hold, and a script that the app must not run. */
const FEES = `<p>From next month on these fees apply. The <a href="${GUIDES}/faq">fee guide</a> has examples.</p>
<ul><li>Fees are paid from your gas.</li><li>An order that makes a loss costs nothing.</li></ul>
<table><tr><th>Level</th><th>Spot</th><th>Futures</th></tr><tr><td>VIP 0</td><td>20%</td><td>20%</td></tr>
<tr><td>VIP 1</td><td>18%</td><td>16%</td></tr></table>
<script>window.noticeScriptRan = true</script>`;

export function firstNotices(now: number): Notice[] {
  const older = (id: number, days: number, title: string, content: string, kind = 0): Notice => ({
    id,
    time: now - days * 24 * HOUR,
    kind,
    view_count: 0,
    warn: 0,
    title,
    content,
  });
  // The first gets id 100, an age of 7 days and no. 42; the last gets id 141, 294 days and no. 1.
  // These ids stay clear of the 1 to 5 used below.
  const reviews = Array.from({length: 42}, (_, place) =>
    older(
      100 + place,
      7 * (place + 1),
      `Market review no. ${42 - place}`,
      '<p>What moved the prices this week, and how grids, martingales and trend robots fared with it.</p>',
    ),
  );
  // Not sorted by time: the last entry is 3 days old and follows reviews of up to 294 days.
  // Whoever needs the newest first has to sort.
  return [
    {
      id: 3,
      time: now - 2 * HOUR,
      kind: 0,
      view_count: 128,
      warn: 1,
      title: 'Planned maintenance on Sunday',
      content: '<p>On <b>Sunday from 02:00 to 02:30 UTC</b> new bots cannot be started. Running bots keep trading.</p>',
    },
    {
      id: 2,
      time: now - 26 * HOUR,
      kind: 0,
      view_count: 940,
      warn: 0,
      title: 'Funnel grid: new limits',
      content:
        '<p>The smallest investment of a funnel grid is now <b>100 USDT</b>. Bots that already run are not affected.</p>',
    },
    {
      id: 1,
      time: now - 75 * HOUR,
      kind: 0,
      view_count: 2210,
      warn: 0,
      title: 'Welcome',
      content: '<p>Bind an exchange key, choose a strategy and start your first bot. The tutorial shows each step.</p>',
    },
    older(4, 4, 'The new fees at a glance', FEES),
    ...reviews,
    older(5, 3, '환영합니다', '<p>거래소 키를 연결하고 전략을 선택한 뒤 첫 번째 봇을 시작하세요.</p>', KOREAN),
  ];
}
