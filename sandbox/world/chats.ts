/*
 * Keeps the messages between two accounts and shapes them into plain records with `_id`-style
 * fields. `record` takes the first message as the latest, so whoever adds one must put it at the
 * front. Accounts are compared by identity, so a copy with the same id counts as a stranger.
 */
import type {Account} from './accounts';

export interface ChatMessage {
  uuid: string;
  author: Account;
  text?: string;
  image?: string;
  time: number;
  /** The partner has opened the chat since. */
  read: boolean;
  /** The partner's open conversation has been handed the message. */
  delivered: boolean;
}

const userOf = ({id, nickname, photo, ownInvite}: Account) => ({
  _id: id,
  name: nickname,
  avatar: photo,
  inviteCode: ownInvite,
});

export const messageRecord = ({uuid, author, text, image, time, read}: ChatMessage) => ({
  _id: uuid,
  text,
  image,
  created_at: time,
  status: read ? 1 : 0,
  user: userOf(author),
});

/** The conversation of two people. */
export class Chat {
  /** The newest first. */
  messages: ChatMessage[] = [];

  constructor(
    readonly id: number,
    readonly starter: Account,
    readonly other: Account,
  ) {}

  partnerOf(account: Account): Account | undefined {
    if (account === this.starter) return this.other;
    return account === this.other ? this.starter : undefined;
  }

  /**
   * For an account outside the chat this returns every message, since it wrote none of them;
   * `partnerOf` tells outsiders apart by its undefined.
   */
  writtenTo(account: Account): ChatMessage[] {
    return this.messages.filter(({author}) => author !== account);
  }

  /**
   * An empty chat gives time 0, status 1 and last_reply_id 0, so it counts as read.
   */
  record() {
    const [latest] = this.messages;
    return {
      id: this.id,
      time: latest?.time ?? 0,
      status: latest && !latest.read ? 0 : 1,
      last_reply_id: latest?.author.id ?? 0,
      from_player_id: this.starter.id,
      user: userOf(this.starter),
      other_user: userOf(this.other),
      lastChatDetail: latest && messageRecord(latest),
    };
  }
}
