import {accountMethods} from './web/account';
import {messageMethods} from './web/messages';
import {moneyMethods} from './web/money';
import {pollFailed, polls} from './web/polls';
import {robotMethods} from './web/robots';

export {ReqAction} from './ReqAction';

/**
 * The older requests. Their methods show what went wrong and resolve with a record whose `code` tells
 * the outcome; those that hand out the raw reply say so. It is the polls' own record, so that its
 * `errorCount` is theirs.
 */
export const WebInterfaceManager = Object.assign(polls, {
  ...robotMethods,
  ...moneyMethods,
  ...messageMethods,
  ...accountMethods,
  pollFailed,
});
