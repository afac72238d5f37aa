import {familyOf, planOf} from '../families/families';
import type {Account} from './accounts';
import {Bot, STATE} from './bots';
import {RESULT} from './codes';
import {coinOf, isInMarket} from './coins';
import {CYCLE, isSpot, SIGNAL_BOTS, type Strategy} from './strategy';
import type {World} from './world';

const SMALLEST_ORDER = 5;
const NOT_SUPPORTED = 1002;

/** Amounts that a record without a value carries as null. */
const AMOUNTS = ['usdt', 'qty', 'orderCount', 'USDTLimit', 'interval', 'threshold'];

function checked(account: Account, strategy: Strategy, price: number): number {
  if (!account.exchange) return RESULT.NO_KEY;
  if (!account.keyWorks) return RESULT.KEY_INVALID;
  if (strategy.symbols.length === 0 || AMOUNTS.some((field) => strategy[field] === null)) return RESULT.BAD_PARAMETER;
  const coins = strategy.symbols.map(coinOf);
  if (!coins.every((coin) => coin && isInMarket(coin, !isSpot(strategy.kind)))) return NOT_SUPPORTED;
  if (!familyOf(strategy.kind).makesSense(strategy)) return RESULT.BAD_PARAMETER;
  if (isSpot(strategy.kind) && planOf(strategy).amount(0, price) < SMALLEST_ORDER) return RESULT.AMOUNT_TOO_SMALL;
  return SIGNAL_BOTS.has(strategy.kind) && account.bots.some(({strategy: other}) => sameSignals(other, strategy))
    ? RESULT.DUPLICATE_BOT
    : RESULT.OK;
}

/** Two signal bots on the same conditions would place every order twice. */
function sameSignals(one: Strategy, other: Strategy): boolean {
  const trait = ({kind, symbols, op}: Strategy) => JSON.stringify([kind, symbols, op]);
  return trait(one) === trait(other);
}

/** Starts a bot with the parameters that the app sent; answers a result code. */
export function launch(
  world: World,
  account: Account,
  record: Record<string, unknown>,
  symbols: string[],
  created = world.clock.seconds,
): number {
  const {_className, ids: _ids, ...fields} = record;
  const strategy: Strategy = {
    ...fields,
    kind: Number(record.kind) || 0,
    state: Number(record.state) || CYCLE,
    symbols: [...symbols],
  };
  const price = world.market.price(symbols[0] ?? '', created);
  const code = checked(account, strategy, price);
  if (code !== RESULT.OK) return code;
  Object.assign(strategy, familyOf(strategy.kind).completed?.(strategy, price));
  const fee = (isSpot(strategy.kind) ? account.fees.spot : account.fees.futures) / 100;
  const bot = new Bot(world, account.exchange, strategy, created, fee);
  account.bots.push(bot);
  bot.advance(created);
  return RESULT.OK;
}

/** Stops a bot; its coins are sold unless the person keeps them. */
export function stopBot(world: World, account: Account, bot: Bot, keepCoins: boolean): void {
  bot.stop(world.clock.seconds, STATE.MANUAL, keepCoins);
  account.retire(bot);
}
