/** The chat as the service sends it. Only the fields named here are read. */

export interface ChatUser {
  _id: number;
  name: string;
  /** A full address, or the name of a file in the folder "avatar". */
  avatar: string;
  /** The user's own invitation code. */
  inviteCode: string;
}

export interface ChatMessageRecord {
  _id: string;
  text?: string;
  /** The name of a file in the folder "chat". */
  image?: string;
  /** Unix seconds. */
  created_at: number;
  /** 1: received. */
  status: number;
  user: Partial<ChatUser>;
  /** The app's own mark on a message that the service hasn't confirmed. */
  delivery?: 'sending' | 'unsent';
}

/** One conversation. */
export interface ChatRecord {
  id: number;
  /** The latest activity; only orders the list. */
  time: number;
  /** 0 while the latest message is unread. */
  status: number;
  last_reply_id: number;
  /** Who started the chat, and the other party. */
  from_player_id: number;
  user: ChatUser;
  other_user: ChatUser;
  lastChatDetail?: ChatMessageRecord;
}

/** A message on its way to the service. */
export interface OutgoingChatMessage {
  uuid: string;
  text?: string;
  images?: string;
  name: string;
  avatar: string;
}
