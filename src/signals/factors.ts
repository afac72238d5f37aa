/** The factor catalogue: what a signal condition can test, and how its parameters are edited. */
import {VOBase} from '../model/VOBase';

export enum FACTOR_KIND {
  PRICE = 1,
  SHAPE = 2,
  INDICATOR = 3,
}

/** Values of a parameter of the type "trigger"; texts and pictures are named "trigger_kind_" and the value. */
export enum TRIGGER_KIND {
  Crossing = 10,
  CrossingUp = 11,
  CrossingDown = 12,
  Than = 20,
  GreaterThan = 21,
  LessThan = 22,
  EnteringChannel = 31,
  ExitingChannel = 32,
  InsideChannel = 41,
  OutsideChannel = 42,
  MovingUp = 51,
  MovingDown = 52,
  MovingUpPercent = 61,
  MovingDownPercent = 62,
}

/** Seconds per candle. */
export const TIME_RATE_PERIOD_CFG: Readonly<Record<string, number>> = {
  '1m': 60,
  '5m': 300,
  '15m': 900,
  '30m': 1800,
  '1h': 3600,
  '2h': 7200,
  '4h': 14400,
  '8h': 28800,
  '12h': 43200,
  '1d': 86400,
};

/** Seconds per time unit, and the text key of each unit. */
export const TIME_RATE_CFG = {minute: 60, second: 1, hour: 3600, date: 86400} as const;
export const TIME_UNIT_CFG = {
  minute: 'timer_minute',
  second: 'timer_second_short',
  hour: 'timer_hour',
  date: 'date_day2',
} as const;

/** A row of the catalogue. */
export class Factor extends VOBase {
  id = 0;
  /** The factor's name; pattern names may hold blanks. */
  des = '';
  kind: number = FACTOR_KIND.INDICATOR;
  /** 0 offered, 1 delisted. */
  status = 0;
  /** The indicator or pattern identifier. */
  signal_id = 0;
  /** Where the factor may stand: 0 entry and exit, 1 entry only, 2 exit only. */
  adapt = 0;
  detail = '';
  /** The address of the factor's guide page. */
  image = '';
  video = '';
  min_candles = 0;
  orderCount = 1;
  period = '1m';
  updated_at = 0;
  created_at = 0;
  /** JSON text: parameter name to default value, and perhaps `ruler`, a rule checked before a launch. */
  default_parameters = '';
  /** JSON text: a list of parameter descriptors. */
  parameters_range = '';
  /** Not 0: a stop-loss factor. */
  cutloss = 0;
  /** The strength of a pattern, 0 to 2. */
  strength = 0;
  /** 1: may serve in the global strategy. */
  global_strategy = 0;

  constructor(row?: object) {
    super();
    this.setClassName('Factor');
    if (row) this.fill(row, this);
  }
}

/** The descriptor of one parameter of a factor. */
export class IndicatorParams extends VOBase {
  name = '';
  min = 0;
  max = 0;
  step = 0;
  /** The kind of editor, such as "int", "percent", "periodtime" or "trigger". */
  type = 'int';
  values: (string | number)[] = [];
  /** 0 both scenes, else an `OpenCloseType`. */
  scene = 0;
  paramName = '';
  indicatorName = '';
  /** 1 hides the parameter. */
  dispaly = 0;
  /** Rules over another parameter: while they hold, the parameter shows or is read-only. */
  visibleRuler = '';
  readRuler = '';
  read = 0;
  /** Not 0: a finished edit asks the service for new suggestions. */
  autoAiParameters = 0;
  valueRuler = '';
  /** 1: a percentage gives a target price in the position's favour. */
  priceAxis = 0;
  /** Above 0: the text key ends in "_Open" or "_Close", by scene. */
  keyRuler = 0;
  url = '';
  /** The comparisons by which a value is out of range; ">" and "<" when empty. */
  maxop = '';
  minop = '';
  label = '';
  reflectKey = '';

  constructor(row?: object) {
    super();
    this.setClassName('IndicatorParams');
    if (row) this.fill(row, this);
  }
}

/** An indicator's default values and the descriptors of its parameters. */
export interface FactorDefaults {
  readonly parameters: Readonly<Record<string, unknown>>;
  readonly range: readonly Readonly<Partial<IndicatorParams> & {name: string}>[];
}

/** By factor name, blanks left out or not. */
export type DefaultParamsMap = Readonly<Record<string, FactorDefaults | undefined>>;

/** The service writes pattern names with blanks, the identifier table without. */
export const factorNameKey = (name: string): string => name.replace(/\s/g, '');
