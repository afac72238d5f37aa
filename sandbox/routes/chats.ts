/*
 * Lets two accounts write to each other and keeps track of what was delivered and read. The chats
 * lie in one list of the world, and each request first narrows it to those the caller takes part
 * in. Both partners work on the same `Chat` object, so a message written by one is found by the
 * other's next request. Messages are held newest first.
 */
import {listOf, numberOf, ok, pageOf, result, type Body, type MemberCall, type Routes} from '../api';
import {Chat, messageRecord} from '../world/chats';
import {RESULT} from '../world/codes';

const PAGE = 45;

/** The caller's chats; with `playerIds`, those with these people. */
function chatsOf({world, account}: MemberCall, playerIds?: unknown): Chat[] {
  // An empty list of people means no restriction, so callers that pass no `playerIds` get all
  // their chats.
  const wanted = listOf(playerIds).map(Number);
  return world.chats.filter((chat) => {
    // A chat that has no partner for this account isn't the caller's and is left out.
    const partner = chat.partnerOf(account);
    return partner && (wanted.length === 0 || wanted.includes(partner.id));
  });
}

function write(chat: Chat, message: Body, {world, account}: MemberCall) {
  const {uuid, text, images: image} = message;
  // A message that is sent again, because its answer was lost, stays one message.
  if (chat.messages.some((held) => held.uuid === uuid)) return ok();
  // Put in front, because the detail path pages from the start of the list and must show the
  // newest first.
  const time = world.clock.seconds;
  chat.messages.unshift({uuid: String(uuid), author: account, text, image, time, read: false, delivered: false});
  return ok();
}

/**
 * A message needs a `uuid`, by which repeats are recognised and deletions find it, and either a
 * text or images.
 */
const hasContent = (message?: Body) => Boolean(message?.uuid && (message.text || message.images));

export function addChats(routes: Routes): void {
  /** A path whose body names one of the caller's chats by `id`. */
  const ofChat = (path: string, handle: (chat: Chat, body: Body, call: MemberCall) => ReturnType<typeof ok>) =>
    routes.member(path, (body, call) => {
      // The search runs over the caller's own chats, so the id of a chat between two others is
      // answered like one that doesn't exist.
      const chat = chatsOf(call).find(({id}) => id === numberOf(body.id));
      return chat ? handle(chat, body, call) : result(RESULT.BAD_PARAMETER);
    });

  routes.member('v2/chats/list', ({playerIds, pageNum, quantity}, call) => {
    const records = chatsOf(call, playerIds).map((chat) => chat.record());
    records.sort((one, other) => other.time - one.time);
    return ok({data: pageOf(records, pageNum, numberOf(quantity, PAGE))});
  });

  routes.member('v2/chats/new', ({playerIds, isList}, call) => {
    const unread = chatsOf(call, playerIds).filter((chat) => chat.writtenTo(call.account).some(({read}) => !read));
    // The full records are built only on request; otherwise `chatList` stays undefined and the ids
    // must do.
    const chatList = isList ? unread.map((chat) => chat.record()) : undefined;
    return ok({data: {ids: unread.map(({id}) => id), chatList}});
  });

  ofChat('v2/chats/detail', ({messages}, {pageNum, quantity}) =>
    ok({data: pageOf(messages, pageNum, numberOf(quantity, PAGE)).map(messageRecord)}),
  );

  ofChat('v2/chats/new/detail', (chat, _body, {account}) => {
    // The messages are picked before the flag is set, so each is handed out here once. Asking
    // again gives an empty list until the partner writes more.
    const fresh = chat.writtenTo(account).filter(({delivered}) => !delivered);
    for (const message of fresh) message.delivered = true;
    return ok({data: fresh.map(messageRecord)});
  });

  ofChat('v2/chats/read', (chat, _body, {account}) => {
    // Reading implies delivery; without the second flag, `v2/chats/new/detail` would hand out
    // messages that were already read.
    for (const message of chat.writtenTo(account)) message.read = message.delivered = true;
    return ok();
  });

  ofChat('v2/chats/reply', (chat, {message}, call) =>
    hasContent(message) ? write(chat, message, call) : result(RESULT.BAD_PARAMETER),
  );

  routes.member('v2/chats/add', ({to_player_id, message}, call) => {
    const {world, account} = call;
    const partner = world.accounts.byId(numberOf(to_player_id));
    // Nobody can open a chat with themselves, and an empty message must not leave an empty chat
    // behind.
    if (!partner || partner === account || !hasContent(message)) return result(RESULT.BAD_PARAMETER);
    // A pair keeps a single chat: a new one is made only if none is found, and the lookup below
    // then finds it for the first message.
    if (chatsOf(call, partner.id).length === 0) world.chats.push(new Chat(world.nextId(), account, partner));
    return write(chatsOf(call, partner.id)[0], message, call);
  });

  routes.member('v2/chats/del/detail', ({otherId, uuid}, call) => {
    const [chat] = chatsOf(call, numberOf(otherId));
    if (!chat) return result(RESULT.BAD_PARAMETER);
    // The list belongs to the chat and not to one side, so the message disappears for the partner
    // too. An unknown `uuid` changes nothing.
    chat.messages = chat.messages.filter((message) => message.uuid !== uuid);
    return ok();
  });

  routes.member('v2/chats/player', ({inviteId}, call) => {
    const partner = call.world.accounts.byInvite(inviteId);
    if (!partner) return result(RESULT.WRONG_REFERRAL);
    // A `chatId` of 0 says that the two have no chat yet.
    const chatId = chatsOf(call, partner.id)[0]?.id ?? 0;
    return ok({data: {otherId: partner.id, chatId, name: partner.nickname, inviteCode: partner.ownInvite}});
  });

  routes.member('v2/chats/verification/list', ({chatIds}, call) => {
    // With chats 3 and 5 held, asking for 3 and 9 returns 9 in `noIds`.
    const held = chatsOf(call).map(({id}) => id);
    return ok({
      data: {
        noIds: listOf(chatIds)
          .map(Number)
          .filter((id) => !held.includes(id)),
      },
    });
  });
}
