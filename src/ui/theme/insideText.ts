/** Whether this text stands inside another one. Only Android's default colour needs to know. */
export const useInsideText = (): boolean => false;
