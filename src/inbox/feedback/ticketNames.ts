/*
 * Builds text keys from numbers, so 3 gives my_feedback_type3; unknown ones get a general word.
 */
import {textOr, unknownWord} from '../../i18n/lookup';

export const ticketKindName = (type: number): string => textOr(`my_feedback_type${type}`, unknownWord());

export const ticketStatusName = (status: number): string => textOr(`my_feedback_status${status}`, unknownWord());
