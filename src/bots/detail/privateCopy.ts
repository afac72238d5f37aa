import type {Op} from '../../model/Op';

interface CopySettings extends Partial<Pick<Op, 'followId' | 'display'>> {
  op?: Partial<Pick<Op, 'followId' | 'display'>>;
}

/** Whether it follows another user's published bot. Signal bots tell it in their `op`. */
export const isCopy = ({followId = 0, op}: CopySettings): boolean => followId > 0 || Number(op?.followId) > 0;

/** Whether it is a copy of a bot whose publisher keeps the parameters private. */
export const isPrivateCopy = (settings: CopySettings): boolean =>
  isCopy(settings) && (settings.display === 2 || settings.op?.display === 2);
