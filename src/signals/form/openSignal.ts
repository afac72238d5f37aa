/** The ways into the signal form. It shows what the store holds, so whoever opens it loads the store first. */
import {rootNavigate} from '../../core/navigation';
import {store} from '../../core/registry';
import {setSelectedIndicatorSignal, updateIndicatorSignalParams} from '../../core/store/slices/signal';
import {INDICATORID} from '../../model/signals/indicatorTables';
import type {SignalLogEntry} from '../../model/signals/SignalLogEntry';
import {Res_data_v2_as_signal_robot_list} from '../../model/signals/signalRecords';
import {parseEnterExitExpressionEx} from '../conditionReader';
import {parseSignalID} from '../conditionTree';
import type {IndicatorSignalChanges} from '../formMirror';
import {toSignalRecord, type SignalRecord} from '../signalLoaders';
import {initialSignalState} from '../signalState';

/** A saved entry side is a row's identifier or an indicator's number, with a "!" when it is reversed. */
function readEnterSide(text: string) {
  const side = text.replace('!', '');
  const id = /^\d+$/.test(side) ? Number(side) : parseSignalID(side);
  return {enterSideID: id > 0 ? id : INDICATORID.UltMACD, enterSideNot: text.includes('!')};
}

/** An unreadable text gives an empty tree, or the store would keep the last signal's. */
const treeText = (expression: string) => JSON.stringify(parseEnterExitExpressionEx(expression).master ?? {});

function settingsOf({symbol, factorConf: conf}: SignalRecord): IndicatorSignalChanges {
  const {enterExpr, enterParams, exitExpr, exitParams, enterSide} = conf;
  return {
    ...{enterExpr, enterParams, exitExpr, exitParams, enterSide},
    indicatorSymbol: symbol,
    indicatorOrderCount: String(conf.orderCount),
    indicatorSignalPeriod: conf.period || initialSignalState.indicatorSignalPeriod,
    entryFactorIds: treeText(enterExpr),
    exitFactorIds: treeText(exitExpr),
    ...readEnterSide(enterSide),
  };
}

export function clearSelectedSignal(): void {
  store.dispatch(setSelectedIndicatorSignal(new Res_data_v2_as_signal_robot_list()));
}

/** The selected signal is saved with the state, so it may date from an earlier run. */
export function openNewSignal(): void {
  clearSelectedSignal();
  rootNavigate('IndicatorsignalPage');
}

/** The next form shows this signal as it was saved. */
export function loadSignal(signal: SignalRecord): void {
  store.dispatch(updateIndicatorSignalParams(settingsOf(signal)));
  store.dispatch(setSelectedIndicatorSignal(signal));
}

/** Opens one of the user's signals. */
export function onEditPattern(signal: SignalRecord): void {
  loadSignal(signal);
  // Clears the log entry that an open form may have come from.
  rootNavigate('IndicatorsignalPage', {logInfo: undefined});
}

/** A log entry's signal as a new one. Without its quantity, as the pair may still be changed. */
export const loggedSignal = ({symbol, period, factorConf}: SignalLogEntry): SignalRecord =>
  toSignalRecord({symbol, factorConf: {period, ...factorConf, qty: 0}});

/** Opens a new signal with the settings of one that is gone. */
export function openLoggedSignal(logInfo: SignalLogEntry): void {
  store.dispatch(updateIndicatorSignalParams(settingsOf(loggedSignal(logInfo))));
  clearSelectedSignal();
  rootNavigate('IndicatorsignalPage', {logInfo});
}
