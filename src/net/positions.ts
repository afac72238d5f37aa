import {entriesOf, shapedLike} from '../model/fitting';
import {codedReply} from './standardCourse';

const NO_POSITION = {
  /** A bare coin on the spot market ("BTC"), a pair for futures ("BTCUSDT"). */
  symbol: '',
  /** The quantity of the coin; that of a short position is below 0. */
  volume: 0,
  /** Its worth in USDT. */
  amount: 0,
  /** Futures only, like the two below: "LONG", or anything else for short. */
  side: '',
  leverage: 0,
  profit: 0,
};

export type Position = typeof NO_POSITION;

/**
 * What the user holds on the bound exchange. It tells nothing, resolves whatever the code and rejects without an
 * answer. Calls that overlap each get their own.
 */
export async function getPostions(showAll = false, future = false): Promise<{code: number; Positions: Position[]}> {
  const {code, Positions} = await codedReply('v1/getPositions', {showAll, future});
  return {code, Positions: entriesOf(Positions).map((entry) => shapedLike(NO_POSITION, entry))};
}
