/** How the signal state takes over what the signal form holds. Each field has its own rule for 0 and false. */
import type {MyFactorConf} from '../model/signals/signalRecords';
import type {SignalState} from './signalState';

/** A snapshot of the signal form, or a signal record of the service. */
export type IndicatorSignalChanges = Partial<SignalState> & {symbol?: string; factorConf?: Partial<MyFactorConf>};

/** Fields that a snapshot changes only by a value other than 0, false and the empty text. */
const COPIED_WHEN_SET = [
  'indicatorSymbol',
  'selectedIndicatorFactorId',
  'selectedExitFactorId',
  'selectedExitFactorIds',
  'entryFactorIds',
  'enterSideID',
  'exitFactorIds',
  'trailingLoss',
  'stopLoss',
] as const;

const PARAMS_COPIED_WHEN_SET = [
  'indicatorOrderCount',
  'indicatorSignalPeriod',
  'UltMacdFastLength',
  'UltMacdSlowLength',
  'UltMacdLength',
  'UltMacdExtreme',
  'DMASlowest',
  'DMAFastest',
  'DMAFastLength',
  'DMASlowLength',
  'UltMomentumLengthBB',
  'UltMomentumMultBB',
  'UltMomentumLengthKC',
  'UltMomentumMultKC',
  'exitUltMacdFastLength',
  'exitUltMacdSlowLength',
  'exitUltMacdLength',
  'exitDMAFastest',
  'exitDMAFastLength',
  'exitDMASlowest',
  'exitDMASlowLength',
  'exitUltMomentumLengthBB',
  'exitUltMomentumLengthKC',
  'exitUltMomentumMultBB',
  'exitUltMomentumMultKC',
] as const;

/** A snapshot changes these by false, and by an empty condition, too. `UltMacdExtreme` is not among them. */
const COPIED_WHEN_GIVEN = [
  'enterExpr',
  'exitExpr',
  'enterParams',
  'exitParams',
  'enterSide',
  'enterSideNot',
  'UltMomentumExtreme',
  'exitUltMacdExtreme',
  'exitUltMomentumExtreme',
] as const;

/** The built-in indicators' values in a signal's configuration, and the fields that mirror them as texts. */
const CONFIGURED_PARAMS = {
  UltMacd: {
    fastLength: 'UltMacdFastLength',
    slowLength: 'UltMacdSlowLength',
    length: 'UltMacdLength',
  },
  DMA: {
    slowest: 'DMASlowest',
    fastest: 'DMAFastest',
    fastLength: 'DMAFastLength',
    slowLength: 'DMASlowLength',
  },
  UltMomentum: {
    lengthBB: 'UltMomentumLengthBB',
    multBB: 'UltMomentumMultBB',
    lengthKC: 'UltMomentumLengthKC',
    multKC: 'UltMomentumMultKC',
  },
} as const;

const isGiven = (value: unknown) => value !== undefined && value !== null;

function copyWhenSet(state: SignalState, changes: IndicatorSignalChanges, fields: readonly (keyof SignalState)[]) {
  for (const field of fields) if (changes[field]) Object.assign(state, {[field]: changes[field]});
}

function applyConfiguration(state: SignalState, conf: Partial<MyFactorConf>) {
  if (conf.trailingLoss) state.trailingLoss = String(conf.trailingLoss);
  if (conf.stopLoss) state.stopLoss = String(conf.stopLoss);
  if (conf.side) state.side = conf.side;
  for (const [name, fields] of Object.entries(CONFIGURED_PARAMS)) {
    const indicator = name as keyof typeof CONFIGURED_PARAMS;
    const params = conf[indicator] as Record<string, unknown> | undefined;
    if (!params) continue;
    if (params.period) Object.assign(state, {[`${indicator}Period`]: params.period});
    for (const [param, field] of Object.entries(fields)) {
      if (params[param]) Object.assign(state, {[field]: String(params[param])});
    }
    if (indicator !== 'DMA' && isGiven(params.extreme)) state[`${indicator}Extreme`] = params.extreme as boolean;
  }
}

/** Merges a form snapshot or a whole signal record into the state itself; later steps win. */
export function mergeIntoForm(state: SignalState, changes: IndicatorSignalChanges): void {
  if (changes.symbol) state.indicatorSymbol = changes.symbol;
  copyWhenSet(state, changes, COPIED_WHEN_SET);
  if (changes.factorConf) applyConfiguration(state, changes.factorConf);
  copyWhenSet(state, changes, PARAMS_COPIED_WHEN_SET);
  for (const field of COPIED_WHEN_GIVEN) Object.assign(state, {[field]: changes[field] ?? state[field]});
}
