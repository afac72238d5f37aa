import type {Account} from '../world/accounts';
import type {Bot} from '../world/bots';
import {RESULT} from '../world/codes';
import {launch} from '../world/launch';
import {factsOf, suggest} from '../world/suggestions';
import type {World} from '../world/world';
import {HOUR} from './cast';

/** A bot's parameters, and how many hours ago it was launched. */
export interface Setup {
  hours: number;
  kind: number;
  symbols: string[];
  [parameter: string]: unknown;
}

/** Launches a bot in the past, with just these parameters. */
export function startBot(world: World, account: Account, {hours, symbols, ...strategy}: Setup): Bot {
  const code = launch(world, account, strategy, symbols, world.clock.seconds - hours * HOUR);
  if (code !== RESULT.OK) throw new Error(`The bot of ${account.mail} on ${symbols.join('/')} is refused with ${code}`);
  return account.bots.at(-1)!;
}

/** The whole record that a form would have launched at that time, after these edits. */
export function asSuggested({market, clock}: World, {hours, symbols, ...edits}: Setup): Setup {
  const facts = factsOf(market, 'binance', symbols, {spot: 0, futures: 0}, clock.seconds - hours * HOUR);
  const {defaultParam, swicthParam} = suggest(edits.kind, edits, facts);
  return {...defaultParam, ...swicthParam, kind: edits.kind, id: edits.kindId, hours, symbols};
}

/** What makes a bot the copy of another's; `display` 2 keeps its parameters private. */
export function copyOf(followId: number, display: 1 | 2) {
  return {followId, commission_rate: 0.1, display, followUpdate: true, followClose: true};
}
