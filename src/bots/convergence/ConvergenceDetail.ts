import {minus, mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {TRADE_TYPE} from '../../core/tables/enums';
import {UtilsManager} from '../../core/UtilsManager';
import {BaseBotDetail} from '../BaseBotDetail';
import {ratio} from '../detail/figures';
import {legName, quotedName} from './TradetConvergenceDCAState';

const LONGEST_NAME = 12;

/** The page of a running bot on a pair of coins. */
export class ConvergenceDetail extends BaseBotDetail {
  // As futures quote the coins: beside a price or a quantity, "PEPE" would be a thousand times too dear.
  get firstSymbolName(): string {
    return quotedName(this.strategy.symbols[0]);
  }

  get secSymbolName(): string {
    return quotedName(this.strategy.symbols[1]);
  }

  /** For the logos. */
  get coinNames(): string {
    return this.strategy.symbols.map(legName).join('/');
  }

  /** The pair in the questions before a sale. */
  get symbolName(): string {
    const pair = UtilsEx.getSymbolName(this.robot.symbol).replaceAll('1000', '*');
    return UtilsEx.getDispalyStrByLen(pair, LONGEST_NAME);
  }

  /** Each coin has a side of its own. */
  get sideName(): string {
    return '';
  }

  /** The change of the first coin's price in the second. */
  async load24HOLC(future: boolean): Promise<void> {
    const days = await Promise.all(this.strategy.symbols.slice(0, 2).map((symbol) => this.dayOf(symbol, future)));
    const [first, second] = days.map((day) => ({now: Number(day?.c) || 0, open: Number(day?.o) || 0}));
    if (!first || !second) return;
    // One division alone, as what it leaves over would be cut off: 32 % would read 31.99 %.
    const rise = ratio(mul(first.now, second.open), mul(second.now, first.open));
    if (rise === 0) return;
    this.change24h = Number(UtilsEx.converToValidFixed(mul(minus(rise, 1), 100), 2));
    this.changed();
  }

  readonly openPrices = (): void => {
    const [symbol = ''] = this.strategy.symbols;
    UtilsManager.ins.gotoKLines({
      symbol,
      title: symbol,
      price: this.robot.hc,
      marketInfo: this.robot,
      symbolKind: TRADE_TYPE.FUTURES,
      exchange: this.robot.exchange,
    });
  };
}
