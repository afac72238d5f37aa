export const TICKET = {PENDING: 0, ANSWERED: 1, RESOLVED: 2} as const;

/** The kind under which the app files its crashes; nobody answers those. */
const CRASH_REPORT = 99;
/** Seconds that the support takes for its answer. */
const ANSWER_TIME = 60;

interface TicketMessage {
  id: number;
  system: boolean;
  content: string;
  time: number;
  /** Names of stored pictures joined by ";". */
  images: string;
}

/** A feedback ticket. */
export interface Feedback {
  id: number;
  type: number;
  desc: string;
  exchange: string;
  kind_id: number;
  symbol: string;
  screenshots: string[];
  /** The account that filed it, 0 for a visitor, who is known by the device alone. */
  owner: number;
  device: string;
  time: number;
  status: number;
  end: number;
  chats: TicketMessage[];
  unread: boolean;
}

/** Lets the support answer a ticket that has waited long enough. */
export function answerWhenDue(ticket: Feedback, now: number): void {
  const time = (ticket.chats.at(-1) ?? ticket).time + ANSWER_TIME;
  if (ticket.status !== TICKET.PENDING || ticket.type === CRASH_REPORT || time > now) return;
  const content = 'Thank you. We are looking into it and will write again here.';
  ticket.chats.push({id: ticket.chats.length + 1, system: true, content, time, images: ''});
  ticket.status = TICKET.ANSWERED;
  ticket.unread = true;
}
