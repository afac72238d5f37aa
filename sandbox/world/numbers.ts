export const sum = (numbers: number[]) => numbers.reduce((total, value) => total + value, 0);
export const round = (value: number, digits = 2) => Number(value.toFixed(digits));
/** An amount of USDT as the answers carry it. */
export const money = (value: number) => round(value, 4);
