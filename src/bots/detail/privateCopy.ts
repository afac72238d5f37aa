import type {Op} from '../../model/Op';

interface CopySettings extends Partial<Pick<Op, 'followId' | 'display'>> {
  op?: Partial<Pick<Op, 'followId' | 'display'>>;
}

/** Whether it is a copy of a bot whose publisher keeps the parameters private. Signal bots tell it in their `op`. */
export const isPrivateCopy = ({followId = 0, display, op}: CopySettings): boolean =>
  (followId > 0 || Number(op?.followId) > 0) && (display === 2 || op?.display === 2);
