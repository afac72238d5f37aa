import {typedNumber} from '../../core/helpers/decimals';

const LOWEST = 0.01;

/** The rates in percent that a market allows: 1 stands for spot, anything else for futures. */
const feeLimits = (spot: number) => ({min: LOWEST, max: spot === 1 ? 0.1 : 0.2});

export const feeLimitsText = (spot: number) => {
  const {min, max} = feeLimits(spot);
  return `${min} ~ ${max}`;
};

/** The rate that a text stands for, or nothing when the market doesn't allow it. */
export function readFeeRate(text: string, spot: number): number | undefined {
  const {min, max} = feeLimits(spot);
  const rate = typedNumber(text);
  return rate >= min && rate <= max ? rate : undefined;
}
