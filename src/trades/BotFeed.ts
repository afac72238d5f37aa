import type {VORobots} from '../model/VORobots';
import {RowFeed} from '../ui/live/RowFeed';

/** The height of a row and the space below it. */
export const ROW_HEIGHT = 73;

/** What the list of running bots shows. Each answer of the service brings another record for every bot. */
export class BotFeed extends RowFeed<VORobots> {
  constructor() {
    super(ROW_HEIGHT);
  }

  protected idOf({id}: VORobots): string {
    return String(id);
  }

  protected hasMoved(drawn: VORobots | undefined, next: VORobots): boolean {
    return drawn !== next;
  }
}
