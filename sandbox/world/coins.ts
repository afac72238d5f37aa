import manifest from 'cryptocurrency-icons/manifest.json';

import {between, chance, hashText} from './random';

/** 0 spot only, 1 spot and futures, 2 futures only. */
export type Markets = 0 | 1 | 2;

export interface Coin {
  name: string;
  /** Price in USDT at the moment the world begins. */
  price: number;
  board: number;
  markets: Markets;
  hot: boolean;
  /** Usual move of a day, as a fraction. */
  daily: number;
  /** Usual turnover of a day in USDT. */
  turnover: number;
  leverage: number;
  /** Of its walk; 1000PEPE shares that of PEPE. */
  seed: number;
}

export const EXCHANGES = ['binance', 'ok', 'bybit', 'bitget', 'huobi', 'kucoin', 'gateio', 'kraken'] as const;
export type ExchangeId = (typeof EXCHANGES)[number];

/** Whether an account can be long and short in one coin's futures at once. */
export const holdsBothSides = (exchange: string) => exchange !== 'kraken';

/** Coins that people know: name, price, board, turnover of a day in millions. */
const KNOWN: [string, number, number, number][] = [
  ['BTC', 60000, 5, 28000],
  ['ETH', 2600, 6, 14000],
  ['BNB', 560, 12, 1700],
  ['SOL', 145, 6, 3600],
  ['XRP', 0.56, 1, 1500],
  ['DOGE', 0.11, 5, 900],
  ['ADA', 0.37, 4, 320],
  ['TRX', 0.15, 6, 400],
  ['AVAX', 26, 6, 350],
  ['DOT', 4.4, 11, 180],
  ['LINK', 11.6, 1, 300],
  ['LTC', 66, 5, 340],
  ['MATIC', 0.41, 6, 210],
  ['BCH', 330, 5, 230],
  ['UNI', 6.7, 2, 140],
  ['ATOM', 4.6, 4, 110],
  ['ETC', 18.6, 5, 130],
  ['XLM', 0.095, 1, 90],
  ['FIL', 3.7, 3, 150],
  ['NEO', 9.9, 6, 60],
  ['EOS', 0.48, 6, 110],
  ['AAVE', 146, 2, 210],
  ['ALGO', 0.13, 4, 50],
  ['XTZ', 0.68, 4, 30],
  ['VET', 0.022, 1, 40],
  ['THETA', 1.28, 3, 35],
  ['MANA', 0.28, 7, 40],
  ['SAND', 0.26, 7, 60],
  ['ENJ', 0.15, 8, 15],
  ['CHZ', 0.053, 10, 40],
  ['GRT', 0.15, 16, 50],
  ['MKR', 1610, 2, 70],
  ['COMP', 45, 2, 30],
  ['SNX', 1.4, 2, 25],
  ['YFI', 4900, 2, 15],
  ['CRV', 0.29, 2, 60],
  ['SUSHI', 0.6, 2, 25],
  ['1INCH', 0.26, 2, 15],
  ['ZRX', 0.32, 2, 18],
  ['BAT', 0.17, 1, 12],
  ['ZEC', 31, 5, 60],
  ['DASH', 24, 5, 40],
  ['XMR', 172, 5, 90],
  ['QTUM', 2.3, 4, 30],
  ['ICX', 0.13, 6, 6],
  ['ONT', 0.18, 6, 14],
  ['IOST', 0.005, 6, 8],
  ['ZIL', 0.014, 6, 20],
  ['STORJ', 0.4, 3, 20],
  ['KSM', 18, 11, 12],
  ['ANKR', 0.025, 1, 14],
  ['REN', 0.04, 2, 10],
  ['NEAR', 4.1, 6, 210],
  ['APT', 7.2, 6, 190],
  ['SUI', 1.1, 6, 420],
  ['ARB', 0.54, 6, 190],
  ['OP', 1.5, 6, 160],
  ['INJ', 19, 2, 130],
  ['TIA', 4.8, 6, 150],
  ['SEI', 0.29, 6, 110],
  ['TON', 5.2, 6, 260],
  ['ICP', 7.9, 6, 80],
  ['HBAR', 0.052, 6, 60],
  ['STX', 1.5, 6, 70],
  ['IMX', 1.2, 8, 50],
  ['LDO', 1.0, 2, 70],
  ['FET', 1.3, 16, 210],
  ['WLD', 1.5, 16, 240],
  ['RENDER', 5.0, 16, 110],
  ['GALA', 0.019, 8, 90],
  ['AXS', 4.6, 8, 30],
  ['APE', 0.74, 9, 30],
  ['BLUR', 0.2, 9, 25],
  ['DYDX', 0.94, 2, 40],
  ['ENA', 0.26, 15, 130],
  ['JUP', 0.77, 2, 80],
  ['PYTH', 0.28, 1, 50],
  ['ORDI', 31, 0, 110],
  ['WIF', 1.6, 0, 260],
  ['CFX', 0.13, 6, 40],
  ['ROSE', 0.062, 6, 25],
  ['KAVA', 0.31, 2, 15],
  ['EGLD', 27, 6, 20],
  ['FLOW', 0.54, 9, 20],
  ['FTM', 0.49, 6, 130],
  ['RUNE', 4.0, 2, 110],
  ['AR', 19, 3, 50],
  ['TRB', 62, 1, 90],
  ['OCEAN', 0.5, 16, 20],
  ['BAND', 1.2, 1, 12],
  ['WAVES', 1.0, 6, 15],
  ['IOTA', 0.13, 1, 14],
  ['TAO', 310, 16, 95],
  ['ONDO', 0.62, 2, 85],
  ['PENDLE', 3.4, 2, 55],
  ['STRK', 0.39, 6, 45],
  ['JTO', 1.9, 2, 35],
  ['NOT', 0.008, 8, 70],
  ['MINA', 0.45, 6, 16],
  ['GMX', 23, 2, 13],
  ['CAKE', 1.7, 12, 28],
  ['ENS', 17, 1, 33],
  ['ARKM', 1.1, 16, 38],
  ['YGG', 0.42, 8, 19],
  ['MAGIC', 0.33, 8, 14],
  ['ASTR', 0.06, 11, 11],
  ['GLMR', 0.16, 11, 5],
  ['SANTOS', 3.1, 10, 7],
  ['PSG', 2.7, 10, 4],
  ['EDU', 0.55, 14, 12],
  ['HOOK', 0.38, 14, 9],
  ['ALT', 0.09, 15, 21],
  ['MANTA', 0.71, 15, 22],
  ['CYBER', 3.5, 13, 17],
  ['CKB', 0.014, 5, 26],
  ['KAS', 0.16, 5, 48],
];

const COINS_PER_THOUSAND: [string, number, number, number][] = [
  ['SHIB', 0.0000138, 0, 330],
  ['PEPE', 0.0000077, 0, 800],
  ['BONK', 0.0000171, 0, 150],
  ['SATS', 0.00000028, 0, 90],
];

const STABLE = new Set(
  'USDT USDC BUSD TUSD DAI PAX GUSD USD EUR GBP JPY CNY RUB HKD KRW AUD CHF GENERIC BTCD'.split(' '),
);

function coin(name: string, price: number, board: number, millions: number, markets: Markets = 1): Coin {
  const seed = hashText(name);
  const large = millions > 1000;
  return {
    name,
    price,
    board,
    markets,
    hot: millions >= 200,
    daily: large ? 0.016 : between(0.022, 0.045, seed, 1),
    turnover: millions * 1_000_000,
    leverage: large ? 125 : millions > 100 ? 75 : millions > 20 ? 50 : 20,
    seed,
  };
}

function lesserCoins(taken: Set<string>): Coin[] {
  const names = [...new Set(manifest.map(({symbol}) => symbol.toUpperCase()))];
  return names
    .filter((name) => /^[A-Z][A-Z0-9]{1,7}$/.test(name) && !taken.has(name) && !STABLE.has(name))
    .map((name) => {
      const seed = hashText(name);
      const price = Number((10 ** between(-2.5, 1.6, seed, 2)).toPrecision(4));
      return coin(
        name,
        price,
        Math.floor(chance(seed, 3) * 17),
        between(0.4, 12, seed, 4),
        chance(seed, 5) < 0.98 ? 1 : 0,
      );
    });
}

function allCoins(): Coin[] {
  const known = KNOWN.map(([name, price, board, millions]) => coin(name, price, board, millions));
  const small = COINS_PER_THOUSAND.flatMap(([name, price, board, millions]) => {
    const thousand = {...coin(`1000${name}`, price * 1000, board, millions, 2), seed: hashText(name), daily: 0.05};
    // One coin carries the thousand in its own name, on the spot market too.
    if (name === 'SATS') return [{...thousand, markets: 1 as Markets}];
    return [{...coin(name, price, board, millions, 0), daily: 0.05}, thousand];
  });
  const taken = new Set([...known, ...small].map(({name}) => name));
  return [...known, ...small, ...lesserCoins(taken)];
}

/** What no exchange lists any more. Old bots still hold it. */
const DELISTED = [coin('LUNA', 0.38, 6, 3)];

/** As many as a large exchange lists: over 500 on each market. */
export const COINS: readonly Coin[] = allCoins();
const BY_NAME = new Map([...COINS, ...DELISTED].map((entry) => [entry.name, entry]));

export const isDelisted = (symbol: string) => DELISTED.includes(coinOf(symbol)!);

/** The entry of a basket that holds USDT itself. */
export const isTether = (symbol: string) => /^(USDT){1,2}$/i.test(symbol);

const BY_SYMBOL = new Map<string, Coin | undefined>();

/** The coin behind "BTC", "BTCUSDT" or "btc/usdt". */
export function coinOf(symbol: string): Coin | undefined {
  if (!BY_SYMBOL.has(symbol) && BY_SYMBOL.size < 10_000) BY_SYMBOL.set(symbol, findCoin(symbol));
  return BY_SYMBOL.get(symbol);
}

function findCoin(symbol: string): Coin | undefined {
  const name = symbol
    .toUpperCase()
    .replace(/[/_-]/g, '')
    .replace(/(USDT|USD)$/, '')
    .replace(/^SHIB1000$/, '1000SHIB');
  return BY_NAME.get(name) ?? BY_NAME.get(name.replace(/^1000/, ''));
}

export const isInMarket = ({markets}: Coin, futures: boolean) => markets !== (futures ? 0 : 2);

/** The largest exchange lists everything, the others the better-known coins. */
export function coinsOf(exchange: string): readonly Coin[] {
  const place = EXCHANGES.indexOf(exchange as ExchangeId);
  if (place <= 0) return COINS;
  return COINS.slice(0, 180 - place * 15);
}

/** How the `exName` of an asset begins; the letter of the market follows. */
export const EXCHANGE_CODES: Record<ExchangeId, string> = {
  binance: 'bn',
  ok: 'ok',
  bybit: 'by',
  bitget: 'bg',
  huobi: 'hb',
  kucoin: 'kc',
  gateio: 'gi',
  kraken: 'kr',
};

/**
 * The coin of a pair, if that market of the exchange has it. Futures by the thousand have other names on some
 * exchanges: Bybit puts the 1000 after SHIB, and all but Binance and Bybit also trade the single coin.
 */
export function listedCoin(pair: string, exchange: string, futures: boolean): Coin | undefined {
  const coin = coinOf(pair);
  const name = pair.toUpperCase().replace(/\/?USDT?$/, '');
  if (!coin || !EXCHANGES.includes(exchange as ExchangeId) || !coinsOf(exchange).includes(coin)) return undefined;
  if (name !== coin.name) return futures && exchange === 'bybit' && name === 'SHIB1000' ? coin : undefined;
  const isSingleCoinFuture = futures && BY_NAME.has(`1000${name}`) && exchange !== 'binance' && exchange !== 'bybit';
  return isInMarket(coin, futures) || isSingleCoinFuture ? coin : undefined;
}

function digitsFor(price: number): number {
  return Math.max(0, Math.ceil(Math.log10(price)));
}

/** The trading rules of a coin, as the app's symbol lists carry them. */
export function symbolRecord(exchange: string, {name, price, markets, hot, leverage}: Coin) {
  const spotDigits = digitsFor(price);
  const spotStep = Number((10 ** -spotDigits).toFixed(spotDigits));
  const futureDigits = Math.max(0, spotDigits - 2);
  const futureStep = Number((10 ** -futureDigits).toFixed(futureDigits));
  return {
    exchange,
    symbol: name,
    etf: false,
    accuracy: spotDigits,
    val: futureStep,
    valSpot: spotStep,
    future: markets,
    leverage: markets === 0 ? 0 : leverage,
    hot,
    min_qty: spotStep,
    min_qty_future: futureStep,
    notional: 5,
    notional_future: 5,
    leverageArr: markets === 0 ? [] : [1, 3, 5, 10, 20, 50, 75, 125].filter((step) => step <= leverage),
  };
}
