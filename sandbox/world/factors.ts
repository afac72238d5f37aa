import {INDICATORS, type Indicator} from './indicators';

/** What a signal condition can test: an indicator, a rule for leaving, or a pattern of candles. */
export interface FactorRow extends Required<Omit<Indicator, 'ruler'>> {
  /** 2 pattern, 3 indicator. */
  kind: number;
  strength: number;
  ruler?: string;
  defaults: Record<string, unknown>;
}

/** Patterns with their strength. Their names may hold blanks. */
const PATTERNS: [number, string, number][] = [
  [1005, 'Piercing', 2],
  [1012, 'Doji', 1],
  [1013, 'Three Black Crows', 2],
  [1014, 'ThreeWhiteSoldiers', 2],
  [1015, 'BullishEngulfing', 2],
  [1016, 'BearishEngulfing', 2],
  [1001, 'TwoCrows', 0],
  [1022, 'Hammer', 2],
];

const rowOf = (factor: Indicator, kind: number, strength = 0): FactorRow => ({
  adapt: 0,
  cutloss: 0,
  global_strategy: 0,
  status: 0,
  ...factor,
  kind,
  strength,
  defaults: Object.fromEntries(factor.parameters.map(({name, usual}) => [name, usual])),
});

export const FACTORS: readonly FactorRow[] = [
  ...INDICATORS.map((indicator) => rowOf(indicator, 3)),
  ...PATTERNS.map(([signal_id, des, strength], place) =>
    rowOf({id: 101 + place, signal_id, des, parameters: []}, 2, strength),
  ),
];

export const factorNamed = (des: unknown) => FACTORS.find((row) => row.des === des);

/** A whole parameter set, as an editor sends it. */
export const paramsOf = (des: string, changes: object = {}) => ({...factorNamed(des)?.defaults, ...changes, des});

export function factorRecord({defaults, parameters, ruler, ...row}: FactorRow) {
  return {
    ...row,
    detail: '',
    image: '',
    video: '',
    min_candles: 100,
    orderCount: 1,
    period: '1m',
    created_at: 0,
    updated_at: 0,
    default_parameters: JSON.stringify({...defaults, ruler}),
    parameters_range: JSON.stringify(parameters.map(({usual: _usual, ...descriptor}) => descriptor)),
  };
}
