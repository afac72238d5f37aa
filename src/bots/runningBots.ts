import {onAccountChange} from '../core/accountGuard';
import {NIM_APPMODEL} from '../core/registry';
import {ErrorCode} from '../core/tables/errorCodes';
import type {VORobots} from '../model/VORobots';
import {Watched} from '../ui/Watched';
import {v1_robots} from './robotRequests';

export const POLL_TIME = 5000;
/** Each refusal in a row doubles the time until the next question, up to this. */
const LONGEST_PAUSE = 80000;

const NONE: readonly VORobots[] = [];

/**
 * The person's running bots as the service told them last: the one list that rows, pages and panels read. It is kept up
 * to date while somebody follows it, by one request for all of them.
 */
export class RunningBots extends Watched {
  /** The service has told the list, be it empty. */
  isLoaded = false;
  /** The last question got no answer, or a refusal. */
  hasFailed = false;
  private readonly followers = new Set<object>();
  private refusals = 0;
  private poll: ReturnType<typeof setTimeout> | undefined;
  /** Counts the questions. */
  private asked = 0;
  /** Answers to the questions up to this one tell nothing new. */
  private told = 0;
  private newest: Promise<boolean> = Promise.resolve(false);

  constructor() {
    super();
    onAccountChange(this.forget);
  }

  /** Another list after each answer, with another record for each bot. */
  get list(): readonly VORobots[] {
    return this.isLoaded ? NIM_APPMODEL.BotModelState.myRobots : NONE;
  }

  /** For as long as a page shows bots, which begins with asking. Gives the function that ends it. */
  readonly follow = (): (() => void) => {
    const follower = {};
    this.followers.add(follower);
    void this.ask();
    return () => {
      this.followers.delete(follower);
      if (this.followers.size === 0) clearTimeout(this.poll);
    };
  };

  /**
   * Asks anew, as bots have changed, or somebody has to know them as they are now. Whatever was asked for before tells
   * how they were. Gives whether the service has answered.
   */
  readonly renew = (): Promise<boolean> => {
    this.told = this.asked;
    return this.ask();
  };

  readonly forget = (): void => {
    clearTimeout(this.poll);
    this.told = this.asked;
    this.refusals = 0;
    this.isLoaded = false;
    this.hasFailed = false;
    this.changed();
  };

  private ask(): Promise<boolean> {
    clearTimeout(this.poll);
    this.asked += 1;
    this.newest = this.answerTo(this.asked);
    return this.newest;
  }

  private async answerTo(question: number): Promise<boolean> {
    const {code} = await v1_robots(() => question > this.told);
    // A newer answer tells more, or is on its way.
    if (question <= this.told) return question < this.asked && this.newest;
    const isAnswered = code === ErrorCode.OK;
    if (isAnswered) {
      this.told = question;
      this.isLoaded = true;
      // Home's first steps and the first page of the Trades tab go by it.
      NIM_APPMODEL.AuthState.userInfo.robots = this.list.length;
    }
    this.hasFailed = !isAnswered;
    this.refusals = code > ErrorCode.OK ? this.refusals + 1 : 0;
    if (question === this.asked) this.askLater();
    this.changed();
    return isAnswered;
  }

  /** An empty list isn't polled: a launch asks by itself. */
  private askLater(): void {
    if (this.followers.size === 0 || (this.isLoaded && this.list.length === 0)) return;
    this.poll = setTimeout(() => void this.ask(), Math.min(POLL_TIME * 2 ** this.refusals, LONGEST_PAUSE));
  }
}

export const runningBots = new RunningBots();

/** A running robot by its id, out of the list that the model holds. */
export const getRobotsById = (id: unknown): VORobots | undefined =>
  NIM_APPMODEL.BotModelState.myRobots.find((robot) => robot.id === id);
