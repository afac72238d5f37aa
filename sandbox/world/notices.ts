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

export function firstNotices(now: number): Notice[] {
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
        '<p>The smallest investment of a funnel grid is now <b>16 USDT</b>. Bots that already run are not affected.</p>',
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
  ];
}
