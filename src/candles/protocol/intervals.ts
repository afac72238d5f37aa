/** Candles of a day or longer have a date and no time. The date is that of their exchange, wherever the user is. */
export const isDated = (interval: string): boolean => !Number(interval);
