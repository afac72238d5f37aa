import {ErrorCode} from '../../core/tables/errorCodes';
import {fitted, isRecord} from '../../model/fitting';
import type {Price24hVO} from '../../model/Price24h';
import {firstAnswer} from '../../net/firstAnswer';
import {routes_path} from '../../net/routes';
import {Watched} from '../../ui/Watched';

const SHOWN = ['c', 'P', 'h', 'l', 'v', 'q'] as const;

/** A figure that isn't known is absent, not 0. */
type TodayKline = Partial<Pick<Price24hVO, (typeof SHOWN)[number]>>;

interface Question {
  exchange: string;
  future: boolean;
  symbol: string;
}

const POLL_TIME = 3000;

function figuresOf(record: Record<string, unknown>): TodayKline {
  const figures = SHOWN.map((key) => [key, Number(fitted(NaN, record[key]))] as const);
  return Object.fromEntries(figures.filter(([, value]) => Number.isFinite(value)));
}

/** The 24-hour figures of the pair that is shown, kept fresh. A failed poll changes nothing and says nothing. */
export class DayFigures extends Watched {
  todayKline: TodayKline = {};
  private timer: ReturnType<typeof setInterval> | undefined;

  /** `question` gives nothing while the screen is out of sight: then no request goes out. */
  constructor(private readonly question: () => Question | undefined) {
    super();
  }

  /** Forgets the figures, but for the price and change of a row that was just chosen. */
  restart(row?: {c: number; P: number}): void {
    this.stop();
    this.todayKline = row?.c ? figuresOf({c: row.c, P: row.P}) : {};
    this.changed();
    this.timer = setInterval(() => void this.update24HPrice(), POLL_TIME);
    void this.update24HPrice();
  }

  stop(): void {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  private async update24HPrice(): Promise<void> {
    const {timer} = this;
    const question = this.question();
    if (!question) return;
    const reply = await firstAnswer(routes_path.v2_nas_auth_market_24hr, question).catch(() => undefined);
    const isLate = timer !== this.timer;
    if (isLate || reply?.code !== ErrorCode.OK || !isRecord(reply.data)) return;
    this.todayKline = figuresOf(reply.data);
    this.changed();
  }
}
