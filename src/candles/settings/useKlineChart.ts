/*
 * Handles the choices of exchange, market and interval around a chart, and passes the results to
 * its `KLineState`. Choices that depend on where a coin is listed first wait for the symbol lists,
 * then check that the chart is still open. The hook ties this to the screen: it opens the choices
 * on mount and again for each new symbol, and closes them in between.
 */
import {useEffect, useState} from 'react';

import {ownExchange} from '../../core/helpers/userExchange';
import {NIM_APPMODEL} from '../../core/registry';
import type {KLineInterval} from '../../core/store/slices/candlestick';
import {TRADE_TYPE} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import {errorText, LANAGER_STR} from '../../i18n/lookup';
import {exchangeName} from '../../i18n/names';
import {MyModelState} from '../../model/MyModelState';
import {ActionSheet} from '../../ui/ActionSheet';
import {Toast} from '../../ui/Toast';
import {useWatched} from '../../ui/Watched';
import type {FromPage} from '../protocol/messages';
import {fontSizeScript} from '../protocol/scripts';
import {MORE_TAB, type KLineState} from '../state/KLineState';
import {scaleFontSize} from '../state/precision';

const EXCHANGE_NOT_OPEN = 540012;
/**
 * Both the ids and the labels of the sheet are made from this list, so one index fits both.
 */
const KINDS = [TRADE_TYPE.SPOT, TRADE_TYPE.FUTURES];

export const kindName = (kind: string): string =>
  LANAGER_STR(kind === TRADE_TYPE.SPOT ? 'trade_strategy_spot_true' : 'trade_strategy_spot_false');

/** Whether the coins of all exchanges are known, after asking for them if they weren't. */
async function ensureAllSymbols(): Promise<boolean> {
  if (!NIM_APPMODEL.CommonState.isAllLoadingSymbol) await NIM_APPMODEL.getSymbols(undefined, true);
  return NIM_APPMODEL.CommonState.isAllLoadingSymbol;
}

/** The choices around the chart: exchange, spot or futures, and the interval under "More". */
export class ChartChoices {
  /**
   * Looked at after each wait and when a sheet answers, so that a late reply can't change a chart
   * that has been left.
   */
  private isOpen = false;

  constructor(private readonly kLine: KLineState) {}

  private get coin(): string {
    // The symbol may be a bare coin or a pair: "BTC" and "BTCUSDT" both give "BTC".
    return this.kLine.symbol.replace(/USDT/gi, '');
  }

  private isListedOn(exchange: string): boolean {
    return NIM_APPMODEL.CommonState._getisExitSymbol(this.coin, exchange);
  }

  private get hasFutures(): boolean {
    return NIM_APPMODEL.CommonState.isFutureSymbolExchange(this.coin, this.kLine.exchangeName) !== -1;
  }

  /** The exchange and the kind may not have the coin. */
  async open(): Promise<void> {
    this.isOpen = true;
    const {kLine} = this;
    // Without the lists every coin would look unlisted, so the market is then left as it is.
    if (!(await ensureAllSymbols()) || !this.isOpen) return;
    // The exchange goes first, because the check for futures below reads the one that is shown by
    // then. `showMarket` stores nothing, so this fallback doesn't replace what the user chose.
    if (!this.isListedOn(kLine.exchangeName)) kLine.showMarket({exchangeName: ownExchange()});
    if (kLine.symbolKind === TRADE_TYPE.FUTURES && this.isListedOn(kLine.exchangeName) && !this.hasFutures)
      kLine.showMarket({symbolKind: TRADE_TYPE.SPOT});
  }

  close(): void {
    this.isOpen = false;
  }

  /**
   * An interval that has a tab just selects it. Any other takes the place of the last tab: the
   * first four stay and the new one gets index 4.
   */
  updateKlineIntervalList(chosen: KLineInterval): void {
    const tabs = this.kLine.klineIntervalList;
    const index = tabs.map(({interval}) => interval).lastIndexOf(chosen.interval);
    if (index >= 0) return this.kLine.__isSelectCycle(chosen, index);
    // The list must be set before the selection, which reads the interval to send from the list by
    // its index.
    this.kLine.setKlineIntervalList([...tabs.slice(0, MORE_TAB), chosen]);
    // Forced, since the last tab may already be the selected one, and the same index would
    // otherwise be ignored.
    this.kLine.__isSelectCycle(chosen, MORE_TAB, true);
  }

  readonly __chooseExchange = (): void => {
    const exchanges = Object.values<string>(PlatformApi).filter((id) => id && MyModelState.exchaneIsOpen(id));
    // Labels stand in the order of the ids, with the cancel entry one past their end.
    const options = [...exchanges.map(exchangeName), LANAGER_STR('common_cancel')];
    this.offer(exchanges, this.kLine.exchangeName, options, (exchange) =>
      this.withSymbols(() => {
        if (this.isListedOn(exchange)) this.kLine.updateChartByExchange(exchange);
        else Toast.show(errorText(EXCHANGE_NOT_OPEN));
      }),
    );
  };

  readonly __chooseSymbolKind = (): void =>
    this.offer(KINDS, this.kLine.symbolKind, KINDS.map(kindName), (kind) => {
      // Only futures need the lists, so spot is shown without waiting.
      if (kind === TRADE_TYPE.SPOT) return this.kLine.updateChartBySymbolKind(kind);
      return this.withSymbols(() => {
        if (this.hasFutures) this.kLine.updateChartBySymbolKind(kind);
        else Toast.show(LANAGER_STR('trade_symbol_no_future', this.coin));
      });
    });

  __message({type}: FromPage): void {
    // The font size follows the number of decimals, so it is sent again for a new symbol as well
    // as for a chart that has just become ready.
    if (type !== 'ON_SYMBOL_CHANGED' && type !== 'onChartReady') return;
    this.kLine.sendMessage({type: 'eval', params: fontSizeScript(scaleFontSize(this.kLine.pricescale))});
  }

  private offer(ids: string[], current: string, options: string[], choose: (id: string) => unknown): void {
    // Cancelling gives the index `ids.length`, where there is no id, so nothing is chosen: with
    // two kinds that is index 2.
    ActionSheet.showActionSheetWithOptions(
      {options, cancelButtonIndex: ids.length, selectButtonIndex: ids.indexOf(current)},
      (index: number) => this.isOpen && ids[index] && choose(ids[index]),
    );
  }

  /** Without the lists, a missing coin says nothing of an exchange. */
  private async withSymbols(work: () => void): Promise<void> {
    const isLoaded = await ensureAllSymbols();
    // Comes before both outcomes, so a closed chart shows no message either.
    if (!this.isOpen) return;
    if (isLoaded) work();
    else Toast.show(LANAGER_STR('common_symbols_not_loaded'));
  }
}

export function useKlineChart(kLine: KLineState): ChartChoices {
  // Made once, so `kLine` has to stay the same object while the component is mounted.
  const [choices] = useState(() => new ChartChoices(kLine));
  const symbol = useWatched(kLine, () => kLine.symbol);
  // A new symbol closes and reopens the choices, which checks the new coin against the market that
  // is shown.
  useEffect(() => {
    void choices.open();
    return () => choices.close();
  }, [choices, symbol]);
  return choices;
}
