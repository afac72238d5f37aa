import {entriesOf, isRecord, textsOf, type ServerObject} from './fitting';
import {VOBase} from './VOBase';

/** What a bot trades on one market of an exchange: one pair, or for a batch several. */
export interface BotAsset {
  exName?: string;
  symbol?: string;
  symbols?: string[];
}

/** What a signal bot does: its conditions, their parameters, and its sides. */
export class Op extends VOBase {
  assets: BotAsset[] = [];
  enterExpr = '';
  enterParams: ServerObject = {};
  enterSide = '';
  openSide: string[] | undefined = undefined;
  exitExpr = '';
  exitParams: ServerObject = {};
  kind = 0;
  leverage = 0;
  open: unknown = undefined;
  orderCount = 0;
  period = '';
  qty = 0;
  state = 0;
  usdt = 0;
  USDTLimit = 0;
  followId = 0;
  followUpdate = true;
  followClose = true;
  commission_rate = 0;
  /** 2 hides the parameters from followers. */
  display = 0;

  /** Takes every key of `src`; lists and maps are shared with it. */
  clone(src: unknown) {
    if (!isRecord(src)) return;
    this.fill(src, this);
    this.assets = entriesOf(this.assets);
    this.openSide = Array.isArray(this.openSide) ? textsOf(this.openSide) : undefined;
  }
}
