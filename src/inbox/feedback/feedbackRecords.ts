import {VOBase} from '../../model/VOBase';

/** Kinds of tickets; texts are named "my_feedback_type" and the number. */
export enum FeedBackType {
  trading = 1,
  account = 2,
  api = 3,
  bug = 4,
  suggestions = 5,
  report = 6,
  social_service = 7,
}

/** The kind under which crash reports are filed. */
export const CRASH_REPORT = 99;

export enum TicketStatus {
  pending = 0,
  answered = 1,
  resolved = 2,
}

/** A row of the ticket list. */
export class VOFeedbackItem extends VOBase {
  id = 0;
  type = 0;
  desc = '';
  time = 0;
  status = 0;

  constructor() {
    super();
    this.setClassName('VOFeedbackItem');
  }
}

/** One message of a ticket's conversation. */
export class VOFeedbackChat extends VOBase {
  id = 0;
  system = false;
  content = '';
  time = 0;
  /** Names of stored pictures joined by ";". */
  images = '';
  screenshots: string[] = [];

  constructor() {
    super();
    this.setClassName('VOFeedbackChat');
  }
}

export class VOFeedbackDetail extends VOBase {
  id = 0;
  type: number = FeedBackType.trading;
  desc = '';
  time = 0;
  status = 0;
  /** What a trading ticket is about. */
  exchange = '';
  kind_id = 0;
  symbol = '';
  /** Names of stored pictures. */
  screenshots: string[] = [];
  /** In the order of the service: the latest is the last. */
  chats: VOFeedbackChat[] = [];
  /** 0 while the ticket is open. */
  end = 0;

  constructor() {
    super();
    this.setClassName('VOFeedbackDetail');
  }
}

/** An uploaded picture. */
export interface FeedbackPicture {
  /** The local file and its size in pixels. */
  uri: string;
  width: number;
  height: number;
  /** The name under which the service stored it. */
  respuri: string;
}
