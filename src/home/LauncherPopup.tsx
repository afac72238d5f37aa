/*
 * Shows the strategies for the tapped price row in a panel, from which its chart can be opened
 * too.
 */
import {useAppSelector} from '../core/store/hooks';
import {getSymbolUnit} from '../core/store/slices/common';
import {LANAGER_STR} from '../i18n/lookup';
import {openPriceChart} from '../market/priceChart';
import type {VOMarketPrice} from '../model/VOMarketPrice';
import {PopuPanel} from '../ui/overlay/PopuPanel';
import {BeginnerLauncherPnl} from './BeginnerLauncherPnl';

interface LauncherPopupProps {
  /** The price row that was tapped. */
  ticker: VOMarketPrice;
  /**
   * When false, the panel is told to hide its way to the chart.
   */
  hasChart: boolean;
  isOpen: boolean;
  onClose: () => void;
}

/** The strategies for a symbol, over the market. */
export default function LauncherPopup({ticker, hasChart, isOpen, onClose}: LauncherPopupProps) {
  const unit = useAppSelector(getSymbolUnit);
  // The row may write its symbol with a slash: "btc/usdt" becomes "BTCUSDT" for the panel, and the
  // title drops "USDT" and adds the unit, which leaves "BTC" before it.
  const symbol = ticker.s.replace('/', '').toUpperCase();
  // Closes the popup as well, so that it doesn't stay open over the chart.
  const openChart = () => {
    openPriceChart(ticker);
    onClose();
  };
  return (
    <PopuPanel
      visible={isOpen}
      close={onClose}
      height={0.8}
      title={`${LANAGER_STR('quantization')}(${symbol.replace('USDT', '')}${unit})`}>
      <BeginnerLauncherPnl symbol={symbol} showModlehandle={onClose} isHiddenKline={!hasChart} clickKline={openChart} />
    </PopuPanel>
  );
}
