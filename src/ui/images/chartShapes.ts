/** A candle: open, close, high and low, between 0 (bottom) and 100 (top). */
type Candle = readonly [open: number, close: number, high: number, low: number];

/** The candles that make each pattern, with the ones before it where they matter. */
export const PATTERNS: Record<string, readonly Candle[]> = {
  TwoCrows: [
    [20, 62, 66, 16],
    [84, 74, 88, 70],
    [80, 48, 84, 44],
  ],
  StickSandwich: [
    [78, 36, 82, 32],
    [46, 70, 74, 42],
    [76, 36, 80, 32],
  ],
  ThreeStarsInSouth: [
    [88, 52, 90, 16],
    [72, 44, 74, 26],
    [46, 34, 46, 34],
  ],
  MatchingLow: [
    [88, 34, 92, 30],
    [64, 34, 68, 30],
  ],
  Piercing: [
    [86, 38, 90, 34],
    [26, 68, 72, 22],
  ],
  ConcealBabySwallow: [
    [92, 70, 92, 70],
    [72, 48, 72, 48],
    [40, 30, 58, 30],
    [60, 18, 60, 18],
  ],
  BreakAway: [
    [92, 66, 94, 62],
    [54, 42, 56, 38],
    [46, 32, 48, 28],
    [34, 20, 36, 16],
    [22, 58, 62, 20],
  ],
  AbandonedBaby: [
    [90, 52, 94, 48],
    [22, 22, 30, 14],
    [50, 86, 90, 46],
  ],
  ClosingMarubozu: [[26, 84, 84, 12]],
  ThreeOutside: [
    [58, 40, 62, 36],
    [34, 68, 72, 30],
    [64, 88, 92, 60],
  ],
  Doji: [[50, 50, 82, 18]],
  ThreeBlackCrows: [
    [90, 64, 92, 62],
    [74, 42, 76, 40],
    [52, 18, 54, 14],
  ],
  ThreeWhiteSoldiers: [
    [14, 42, 44, 12],
    [32, 64, 66, 30],
    [54, 88, 92, 52],
  ],
  DragonflyDoji: [[76, 76, 78, 16]],
  ThreeLineStrike: [
    [20, 40, 44, 16],
    [34, 56, 60, 30],
    [50, 74, 78, 46],
    [80, 14, 84, 10],
  ],
  BeltHold: [
    [84, 62, 88, 58],
    [66, 46, 70, 42],
    [22, 72, 78, 22],
  ],
  DojiStar: [
    [18, 62, 66, 14],
    [80, 80, 90, 70],
  ],
  HangingMan: [
    [18, 40, 44, 14],
    [38, 62, 66, 34],
    [84, 76, 86, 34],
  ],
  ShootingStar: [
    [16, 36, 40, 12],
    [34, 54, 58, 30],
    [66, 58, 96, 56],
  ],
  GravestoneDoji: [[22, 22, 84, 20]],
  EveningStar: [
    [16, 58, 62, 12],
    [74, 82, 88, 70],
    [62, 22, 66, 18],
  ],
  MorningStar: [
    [86, 44, 90, 40],
    [28, 20, 32, 14],
    [38, 80, 84, 34],
  ],
  InvertedHammer: [
    [88, 66, 92, 62],
    [64, 42, 68, 38],
    [22, 32, 66, 20],
  ],
  Hammer: [
    [88, 68, 92, 64],
    [70, 52, 74, 48],
    [36, 46, 48, 6],
  ],
  BullishEngulfing: [
    [60, 40, 66, 34],
    [30, 74, 80, 26],
  ],
  BearishEngulfing: [
    [42, 62, 68, 36],
    [74, 28, 80, 22],
  ],
  ThreeInside: [
    [82, 26, 86, 22],
    [38, 56, 60, 34],
    [50, 90, 94, 46],
  ],
  AdvanceBlock: [
    [14, 48, 52, 10],
    [40, 62, 74, 36],
    [58, 72, 92, 54],
  ],
};

/**
 * The shared price curve, as SVG path commands after the colour letter g. In a path y grows
 * downward, the opposite of a candle's numbers, so the run from y 70 to y 24 is a rise. S gets its
 * first control point by mirroring the last one: around 34 50, the point 22 46 becomes 46 54. That
 * keeps the join smooth, but an edit to one segment also bends the next. Marks laid around the
 * curve, such as the dots of StopAndReverse, have fixed places of their own and don't follow when
 * it changes.
 */
const PRICE = 'gM6 70C16 78 22 46 34 50S50 72 60 54 78 18 94 24';
/**
 * A level line at half height from x 6 to x 94; H changes only x, so y stays 50. The bars of
 * BBTrend and DM stand on it: BBTrend's first green bar goes from 50 up to 40, its first red one
 * from 50 down to 66. If this line moves, those bars must move too or they lose their base.
 * Momentum's curve crosses it, from 66 below to 40 above.
 */
const ZERO = 'gM6 50H94';

/**
 * A sketch of each indicator on a field of 100 x 100: lines that start with the letter of their colour
 * (g grey, a accent, b amber, u green, d red); a capital letter fills the shape.
 */
export const SKETCHES: Record<string, readonly string[]> = {
  Momentum: [ZERO, 'aM6 66C20 90 28 74 38 50S58 12 68 30 84 56 94 40'],
  ADX: ['gM6 72H94', 'aM6 84C26 86 34 60 50 58S72 22 94 18'],
  ATRBreakout: ['gM6 74H48V56', 'bM6 40H60', 'uM48 74L58 56 66 62 92 14M76 14H92V30'],
  BBTrend: ['UM8 50H20V40H8ZM26 50H38V28H26ZM44 50H56V18H44Z', 'DM62 50H74V66H62ZM80 50H92V80H80Z', ZERO],
  BollingerBands: ['aM6 52C20 44 28 24 44 28S70 16 94 8', 'aM6 90C20 92 30 74 44 78S70 70 94 52', PRICE],
  Candlestick: ['uM26 12V88', 'dM72 8V80', 'UM16 30H36V74H16Z', 'DM62 20H82V60H62Z'],
  DMA: [PRICE, 'aM6 78C26 76 34 60 50 58S76 40 94 32', 'bM6 62C30 64 46 62 60 56S80 46 94 44'],
  Donchian: ['aM6 38H40V28H66V10H94', 'aM6 88H46V80H72V56H94', PRICE],
  FibRetracement: ['gM6 12H94M6 38H94M6 54H94M6 88H94', 'aM10 88L54 12 70 54 92 20'],
  Keltner: ['bM6 50C26 44 36 36 50 36S76 18 94 8', 'bM6 92C26 88 36 80 50 80S76 62 94 50', PRICE],
  SingleMovingAverage: [PRICE, 'aM6 76C28 74 40 62 54 58S78 42 94 36'],
  MACD: [
    'UM8 74H18V60H8ZM24 74H34V46H24ZM40 74H50V56H40Z',
    'DM58 74H68V86H58ZM74 74H84V94H74Z',
    'aM6 50C24 14 44 12 58 30S82 60 94 56',
    'bM6 56C28 34 46 22 62 32S84 50 94 50',
  ],
  OBV: [
    'GM8 92H18V74H8ZM24 92H34V66H24ZM40 92H50V78H40ZM56 92H66V60H56ZM72 92H82V70H72Z',
    'aM6 54L24 42 38 48 58 26 72 30 94 8',
  ],
  PivotPoint: ['dM6 18H94', 'aM6 50H94', 'uM6 82H94', 'gM6 64L28 38 46 60 68 26 94 44'],
  Price: [PRICE, 'AM88 18a7 7 0 1 0 .1 0Z'],
  PriceSwing: ['gM6 80L28 40 46 62 72 16 94 36', 'AM28 32a7 7 0 1 0 .1 0ZM72 9a7 7 0 1 0 .1 0ZM46 56a7 7 0 1 0 .1 0Z'],
  PVT: ['GM8 92H18V78H8ZM28 92H38V64H28ZM48 92H58V74H48ZM68 92H78V58H68Z', 'bM6 58C22 52 30 30 46 38S70 14 94 12'],
  StopAndReverse: [
    PRICE,
    'UM12 86a5 5 0 1 0 .1 0ZM28 76a5 5 0 1 0 .1 0ZM62 78a5 5 0 1 0 .1 0ZM80 60a5 5 0 1 0 .1 0Z',
    'DM44 26a5 5 0 1 0 .1 0Z',
  ],
  SuperTrend: [PRICE, 'dM6 42H22L30 34', 'uM34 82L50 84 66 72 94 46'],
  UltMACD: ['aM6 76C24 30 44 18 58 36S82 66 94 28', 'bM6 80C28 50 46 34 62 42S84 56 94 44', 'AM66 40a8 8 0 1 0 .1 0Z'],
  UltMomentum: ['gM6 22H94M6 78H94', 'bM6 58C20 92 30 86 42 50S62 6 74 24 88 60 94 52'],
  WaveTrend: ['aM6 50C16 10 28 10 38 50S60 90 72 50 88 14 94 20', 'bM6 62C18 24 32 20 42 54S64 82 76 52 90 26 94 30'],
  RSI: ['dM6 24H94', 'uM6 76H94', 'aM6 60C18 84 28 82 40 52S60 14 72 20 86 48 94 42'],
  ChandelierExit: [PRICE, 'dM6 94H30V84H58V76H74V56H94'],
  Profit: ['gM6 84L30 62 48 70 88 18', 'uM6 18H94', 'UM88 10a8 8 0 1 0 .1 0Z'],
  StopLoss: ['gM6 20L30 40 48 32 88 82', 'dM6 82H94', 'DM88 74a8 8 0 1 0 .1 0Z'],
  StopByTime: ['gM50 10a40 40 0 1 0 .1 0Z', 'aM50 26V50L68 62'],
  TrailingLoss: ['gM6 70L30 46 44 56 72 16 92 50', 'dM6 92H30V74H56V50H92'],
  TrailFlip: ['gM6 76L34 30 56 58 92 14', 'uM6 92L34 56', 'dM40 14L60 36', 'uM62 82L92 44'],
  ADXDI: ['uM6 80C30 78 44 50 58 40S80 20 94 16', 'dM6 24C30 26 44 52 58 62S80 78 94 82', 'aM6 60C40 66 60 46 94 40'],
  DI: ['uM6 78C30 76 44 50 58 42S80 22 94 18', 'dM6 24C30 26 44 50 58 60S80 78 94 82'],
  DM: ['UM10 50H24V22H10ZM32 50H46V34H32Z', 'DM54 50H68V78H54ZM76 50H90V66H76Z', ZERO],
  SpikeReversal: ['gM6 66L34 60 44 10 54 58 94 68', 'DM44 2a8 8 0 1 0 .1 0Z'],
  StochRSI: ['gM6 20H94M6 80H94', 'aM6 70L22 88 38 14 54 20 68 86 82 74 94 12'],
  ElliottWave: ['aM6 88L22 58 34 74 58 20 70 40 82 10', 'dM82 10L88 42 91 30 95 58'],
};

/**
 * The names come in the order in which the table is written, from TwoCrows to AdvanceBlock, so
 * moving an entry there moves it here. A key made only of digits would jump to the front, as
 * JavaScript lists such keys first. A new pattern needs no second entry. The names are plain
 * strings, since the table's keys are typed that way, so the compiler doesn't catch a misspelt
 * one.
 */
export const CANDLE_PATTERNS = Object.keys(PATTERNS);
/**
 * Built in the same way from the sketches, Momentum first and ElliottWave last. Candlestick
 * belongs here and not to the patterns, because its two candles are drawn as paths. The tables
 * have no key in common, and new entries should keep it so: a drawing's chart field holds a bare
 * name that doesn't say which table it belongs to.
 */
export const INDICATORS = Object.keys(SKETCHES);
