import {LANAGER_STR} from '../core/registry';

/**
 * The rejection of every failed request. Its text is ready to be shown; `gotAnswer` tells a refusal
 * of the service from a lost connection or a time-out, which polls pass over in silence.
 */
export class NetFailure extends Error {
  constructor(
    text: string,
    readonly gotAnswer: boolean,
    readonly timedOut = false,
  ) {
    super(text);
    this.name = 'NetFailure';
  }

  /** The text alone, so that the failure can be shown as it is. */
  toString(): string {
    return this.message;
  }
}

export const netFailure = ({gotAnswer, timedOut = false}: {gotAnswer: boolean; timedOut?: boolean}) =>
  new NetFailure(LANAGER_STR('common_net_error'), gotAnswer, timedOut);

export const isNetFailure = (error: unknown): error is NetFailure => error instanceof NetFailure;

/** True for a request that the service never answered. */
export const gotNoAnswer = (error: unknown): boolean => isNetFailure(error) && !error.gotAnswer;

/** The text to show for whatever a request rejected with. */
export const failureText = (error: unknown): string => (error instanceof Error ? error.message : String(error ?? ''));
