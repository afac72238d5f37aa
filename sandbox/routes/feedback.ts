/*
 * Keeps the support tickets of accounts and of visitors who aren't signed in. Tickets are appended
 * to one list of the world, and the other paths find the caller's share of it through `ticketsOf`.
 * That lookup also lets due answers arrive, so no timer is needed. A ticket moves between pending
 * and resolved as the caller replies or closes it.
 */
import {listOf, numberOf, ok, pageOf, result, type Answer, type Body, type Routes, type VisitorCall} from '../api';
import {RESULT} from '../world/codes';
import {answerWhenDue, TICKET, type Feedback} from '../world/feedback';

/** The one type of ticket that names an exchange, a strategy and a pair. */
const ABOUT_TRADING = 1;

/** The caller's tickets, the newest first. */
function ticketsOf({device}: Body, {world, account}: VisitorCall): Feedback[] {
  // Signed-in callers are matched by account id on whichever device they are. Visitors share owner
  // 0 and are told apart by their device.
  const own = world.feedback.filter(
    (ticket) => ticket.owner === (account?.id ?? 0) && (account || !device || ticket.device === device),
  );
  // Must come before the tickets are used, or the lists, the unread count and the details would
  // miss an answer that has fallen due.
  for (const ticket of own) answerWhenDue(ticket, world.clock.seconds);
  // `filter` made a new array, so reversing it leaves the order of `world.feedback` alone.
  return own.reverse();
}

export function addFeedback(routes: Routes): void {
  /** A path whose body names one of the caller's tickets by `id`. */
  const ofTicket = (path: string, handle: (ticket: Feedback, body: Body, now: number) => Answer) =>
    routes.post(path, (body, call) => {
      const ticket = ticketsOf(body, call).find(({id}) => id === numberOf(body.id));
      return ticket ? handle(ticket, body, call.world.clock.seconds) : result(RESULT.BAD_PARAMETER);
    });

  routes.post('v1/t/a/feedback/add', (body, {world, account}) => {
    const subject = [body.exchange, body.kind_id, body.symbol];
    // A trading ticket needs all three subjects, the other types none: type 2 with a symbol is
    // refused.
    const isComplete = body.type === ABOUT_TRADING ? subject.every(Boolean) : !subject.some(Boolean);
    if (!body.desc || numberOf(body.type) <= 0 || !isComplete) return result(RESULT.BAD_PARAMETER);
    // Ids follow the length of the list, which keeps them unique only as long as tickets are never
    // removed from it.
    world.feedback.push({
      id: world.feedback.length + 1,
      type: numberOf(body.type),
      desc: String(body.desc ?? ''),
      exchange: String(body.exchange ?? ''),
      kind_id: numberOf(body.kind_id),
      symbol: String(body.symbol ?? ''),
      screenshots: listOf<string>(body.screenshots),
      owner: account?.id ?? 0,
      device: String(body.device ?? ''),
      time: world.clock.seconds,
      status: TICKET.PENDING,
      end: 0,
      chats: [],
      unread: false,
    });
    return ok();
  });

  routes.post('v1/feedbacks', (body, call) => {
    const rows = ticketsOf(body, call).map(({id, type, desc, time, status}) => ({id, type, desc, time, status}));
    return ok({data: pageOf(rows, body.page_num)});
  });

  routes.post('v1/getNewFeedback', (body, call) =>
    ok({count: ticketsOf(body, call).filter(({unread}) => unread).length}),
  );

  ofTicket('v1/feedbackDetail', (ticket) => {
    // Opening the details is what marks the answer as seen and lowers the count of
    // `v1/getNewFeedback`.
    ticket.unread = false;
    return ok({data: ticket});
  });

  ofTicket('v1/replyFeedback', (ticket, {content, images}, time) => {
    // A resolved ticket takes no more replies.
    if (!content || ticket.status === TICKET.RESOLVED) return result(RESULT.BAD_PARAMETER);
    const id = ticket.chats.length + 1;
    ticket.chats.push({id, system: false, content: String(content), time, images: listOf(images).join(';')});
    // A reply puts the ticket back among those that wait for an answer.
    ticket.status = TICKET.PENDING;
    return ok();
  });

  ofTicket('v1/closeFeedback', (ticket, _body, now) => {
    ticket.status = TICKET.RESOLVED;
    ticket.end = now;
    return ok();
  });
}
