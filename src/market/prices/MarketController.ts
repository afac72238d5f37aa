import {Logger} from '../../core/helpers/Logger';
import {NIM_APPMODEL} from '../../core/registry';
import {MarketPricePageType} from '../../core/tables/markets';
import {Action} from '../../net/Action';
import type {Reply} from '../../net/NetManager';
import type {MarketModelState} from './MarketModelState';
import {PricePoll} from './PricePoll';
import {askOrShow, loadTickers} from './priceRequests';

/** What the controller needs of the screen with the market tabs. */
export interface MarketView {
  /** `_currPageType` is the tab shown. */
  state: {_currPageType: string};
  /** Reads the model again. */
  pricesService(): void;
  /** A request for the tickers brought none. */
  pricesFailed?(): void;
  getIsFuture?(): boolean;
}

/** The price requests that every price page shares, and the polling of the market tabs. */
export class MarketController {
  private _view: MarketView | undefined;
  private _mode: MarketModelState | undefined;
  private readonly poll = new PricePoll(() => this.getPricesService());

  get view(): MarketView | undefined {
    return this._view;
  }
  get mode(): MarketModelState | undefined {
    return this._mode;
  }

  setup(view: MarketView, model: MarketModelState): void {
    this._view = view;
    this._mode = model;
  }

  startTimeRequst(): void {
    this.poll.start();
  }

  stopTimeRequest(): void {
    this.poll.stop();
  }

  dispose(): void {
    this.stopTimeRequest();
  }

  /** One step of the poll: what the tab shown needs. Some tabs load their own data. */
  async getPricesService(): Promise<void> {
    const view = this._view;
    if (!view) return;
    const pageType = view.state._currPageType;
    const future = view.getIsFuture?.() ?? false;
    const show = () => view.pricesService();
    switch (pageType) {
      case MarketPricePageType.Fluctuate:
        return;
      case MarketPricePageType.Atr:
      case MarketPricePageType.Range:
        show();
        return;
      case MarketPricePageType.ConvergenceHot:
      case MarketPricePageType.AllBoard:
        await loadPairsOrBoards(pageType, show);
        return;
      default:
        if (NIM_APPMODEL.MarketState.getCurrMakePrice(pageType, undefined, undefined, future).length) show();
        await loadTickers({future}, show, () => view.pricesFailed?.());
    }
  }

  /** All tickers into the model. Resolves in every case and shows what must be shown. */
  static getPricesService(done?: () => void, future?: boolean): Promise<true> {
    return loadTickers({future}, done);
  }

  /** The tickers of one band of the day's change take the place of all tickers. */
  static getPricesUpDownService(done?: () => void, rangeIndex?: number): Promise<true> {
    return loadTickers({rangeIndex, future: true}, done);
  }

  /** The hot convergence pairs into the model. */
  static async gethotPricesService(): Promise<Reply | undefined> {
    const reply = await askOrShow(Action.hotPricesService, {future: true});
    if (reply) NIM_APPMODEL.MarketState.parseHotPricesServices(reply.data);
    return reply;
  }

  /** Tickers by board; the caller merges them with `parseCatPricesServices`. */
  static getCatPricesService(rangeIndex?: number): Promise<Reply | undefined> {
    return askOrShow(Action.catPricesService, {future: true, rangeIndex});
  }

  /** The tickers that a kind of strategy trades; the caller puts them into the model. */
  static getCTAPricesService(strategyKindId: number, future?: boolean, rangeIndex?: number) {
    return askOrShow(Action.strategySymbol, {strategyKindId, future, rangeIndex});
  }
}

/** Loads the hot pairs or the boards, then runs `done`. Lost answers are only logged: the next poll asks again. */
export async function loadPairsOrBoards(pageType: string, done: () => void): Promise<void> {
  try {
    if (pageType === MarketPricePageType.ConvergenceHot) {
      if ((await MarketController.gethotPricesService())?.data) done();
      return;
    }
    const reply = await MarketController.getCatPricesService();
    if (!reply?.data) return;
    NIM_APPMODEL.MarketState.parseCatPricesServices(reply);
    done();
  } catch (error) {
    Logger.Warn(`Prices of ${pageType} failed: ${String(error)}`);
  }
}
