import type {VOStrategy} from '../../model/VOStrategy';

/** Whether it is a copy of a bot whose publisher keeps the parameters private. Signal bots tell it in their `op`. */
export const isPrivateCopy = ({followId, display, op}: VOStrategy): boolean =>
  (followId > 0 || op?.followId > 0) && (display === 2 || op?.display === 2);
