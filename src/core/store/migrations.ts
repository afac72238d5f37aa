import {TradeData} from '../../model/signals/signalRecords';
import {DEFAULT_INTERVALS} from './slices/candlestick';

/** A saved state of an older version has no type of ours. */
type SavedState = Record<string, any>;

const OLDER_INTERVALS = [
  {label: '1m', interval: '1m', interval_tv: '1'},
  {label: '5m', interval: '5m', interval_tv: '5'},
  {label: '15m', interval: '15m', interval_tv: '15'},
  {label: '30m', interval: '30m', interval_tv: '30'},
  {label: '1d', interval: '1d', interval_tv: '1D'},
];

export const VERSION = 7;

/** What each version changed of the saved state. A failing one drops the saved state as a whole. */
export const migrations: Record<number, (state: SavedState) => SavedState> = {
  1: (state) => ({...state}),
  2: (state) => ({
    ...state,
    home: {
      ...state.home,
      selectGridTitleList: [
        ...state.home.selectGridTitleList,
        {key: 'ConvergenceAtr', name: 'market_relative_atr'},
        {key: 'ConvergenceRange', name: 'market_relative_range'},
      ],
    },
  }),
  3: (state) => ({...state, candlestick: {...slice(state, 'candlestick'), currIntervalList: OLDER_INTERVALS}}),
  4: (state) => {
    const signal = slice(state, 'signal');
    return {
      ...state,
      signal: {
        ...signal,
        selectedIndicatorSignal: {...signal.selectedIndicatorSignal, tradeData: {...new TradeData()}},
      },
    };
  },
  5: (state) => ({...state, candlestick: {...slice(state, 'candlestick'), currIntervalList: DEFAULT_INTERVALS}}),
  // Nobody had chosen this fee: it was the first value, which stood in the way of what the account pays.
  6: (state) => {
    const robots = ['signalRobot', 'signalSpotRobot'].filter((key) => state[key]?.exFeeRate === '0.04');
    return {...state, ...Object.fromEntries(robots.map((key) => [key, {...state[key], exFeeRate: ''}]))};
  },
  // Binance was the first value, and stood in the way of the user's own exchange.
  7: (state) => {
    const {candlestick} = state;
    return candlestick?.exchangeName === 'binance'
      ? {...state, candlestick: {...candlestick, exchangeName: ''}}
      : state;
  },
};

function slice(state: SavedState, key: string): SavedState {
  if (!state[key]) throw new Error(`The saved state has no "${key}"`);
  return state[key];
}
