/*
 * Shows the spot and futures fee rates, and lets each be edited in a dialog. One reading loads
 * both rates; a row then shows the rate it saved itself, or else the loaded one. A save is also
 * written into the held reading, and clears the fee kept for the signal robots of that market.
 * Both rows are there and can be pressed even before the rates are known.
 */
import {useState} from 'react';
import {StyleSheet} from 'react-native';

import {NO_FIGURE, plainDecimal} from '../../core/helpers/decimals';
import {store} from '../../core/registry';
import {updateSignalRobotParams} from '../../core/store/slices/signalRobot';
import {updateSpotSignalRobotParams} from '../../core/store/slices/signalSpotRobot';
import {LANAGER_STR} from '../../i18n/lookup';
import {fitted} from '../../model/fitting';
import {getExFeeRate} from '../../net/feeRequests';
import type {Reply} from '../../net/NetManager';
import {AlertEx} from '../../ui/AlertEx';
import {Layout} from '../../ui/kit/Layout';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useReading} from '../../ui/useReading';
import {InfoRow, RowRule} from '../InfoRow';

const feeRates = {
  ask: getExFeeRate,
  read(reply: Reply) {
    // NaN is the fallback because 0 is a rate that can occur, and must not be mistaken for a
    // missing one.
    const [spot, futures] = [fitted(NaN, reply.exSpotRate), fitted(NaN, reply.exFutureRate)];
    // One check covers both, as NaN plus any number is NaN. A reply with only one rate is refused
    // as a whole.
    if (Number.isNaN(spot + futures)) throw new Error('A fee rate is missing');
    return {spot, futures};
  },
};

/** The fees that the user pays on the exchange, in percent. */
export default function ExchangeFeePage({navigation}: ScreenProps<'ExchangeFeePage'>) {
  const {value, hasFailed, reload, change} = useReading(feeRates, undefined, useShown(navigation));
  // Writes a saved rate under its own market's key, so the other market's rate is kept.
  const row = (market: 'spot' | 'futures') => (
    <FeeRow
      isSpot={market === 'spot'}
      loaded={value?.[market]}
      onSaved={(rate) => change((held) => ({...held, [market]: rate}))}
      reload={reload}
    />
  );
  return (
    <Layout>
      {row('spot')}
      <RowRule />
      {row('futures')}
      <RowRule />
      {!value && <NotYetLoaded hasFailed={hasFailed} reload={reload} />}
    </Layout>
  );
}

interface FeeRowProps {
  isSpot: boolean;
  /**
   * Undefined until the rates have been loaded; the row then shows NO_FIGURE.
   */
  loaded?: number;
  onSaved: (rate: number) => void;
  reload: () => void;
}

/** Shows a rate once it is known. */
function FeeRow({isSpot, loaded, onSaved, reload}: FeeRowProps) {
  const {searchfor} = useColours();
  // A saved rate holds even when the load fails, or brings an older one late.
  const [edited, setEdited] = useState<number>();
  // `??` and not `||`, so that a saved rate of 0 wins over a loaded 0.1.
  const rate = edited ?? loaded;

  // The dialog is told the market as a number, 1 for spot and 0 for futures. The callback drops
  // the row's own rate before it reloads; otherwise that rate would go on hiding the one that
  // comes in.
  const edit = async () => {
    const saved = await AlertEx.showExchangeFreeSetPnl(Number(isSpot), rate, () => {
      setEdited(undefined);
      reload();
    });
    // Nothing was saved. Compared with undefined because a saved 0 has to go through.
    if (saved === undefined) return;
    // It holds from the next back-test on, also for signal robots that were last tested with a fee of its own.
    store.dispatch((isSpot ? updateSpotSignalRobotParams : updateSignalRobotParams)({exFeeRate: ''}));
    // Kept twice: here for this row, and by onSaved in the page's reading.
    setEdited(saved);
    onSaved(saved);
  };
  const label = (
    <>
      {`${LANAGER_STR(isSpot ? 'tradeing_ex_spotrate' : 'tradeing_ex_futurerate')}: `}
      <Text style={[styles.rate, {color: searchfor}]}>{rate === undefined ? NO_FIGURE : `${plainDecimal(rate)}%`}</Text>
    </>
  );
  return <InfoRow label={label} onPress={() => void edit()} />;
}

const styles = StyleSheet.create({rate: {fontWeight: 'bold'}});
