/*
 * Serves the public notices and each account's own mails. Notices belong to the world and are
 * chosen by language, while mails hang on the account and are marked or deleted by id.
 */
import {listOf, numberOf, ok, pageOf, type Routes} from '../api';
import {GUIDES} from '../world/notices';

export function addInbox(routes: Routes): void {
  routes.open('v2/nas/auth/common/notice', ({pageNum, kind}, {world, origin}) => {
    const translated = world.notices.filter((notice) => notice.kind === numberOf(kind));
    // A language without notices of its own gets the English ones.
    const notices = translated.length > 0 ? translated : world.notices.filter((notice) => notice.kind === 0);
    // Works on copies, since the origin differs by request and the stored text must keep its
    // placeholder for the next one.
    const data = pageOf(notices, pageNum).map((notice) => ({
      ...notice,
      content: notice.content.replace(GUIDES, `${origin}/docs/en`),
    }));
    return ok({data});
  });

  routes.open('v1/viewNotice', ({id}, {world}) => {
    const notice = world.notices.find((entry) => entry.id === numberOf(id));
    // An id that no notice has is passed over and still answered with success.
    if (notice) notice.view_count++;
    return ok();
  });

  // Both sums cover the whole mailbox, not just the page that is sent.
  routes.member('v1/mails', ({pageNum}, {account}) =>
    ok({
      data: pageOf(account.mails, pageNum).map(({read, ...mail}) => ({
        ...mail,
        player_id: account.id,
        readed: read ? 1 : 0,
      })),
      sum: account.mails.length,
      sumUnRead: account.mails.filter(({read}) => !read).length,
    }),
  );

  routes.member('v1/readMails', ({ids}, {account}) => {
    const wanted = listOf(ids).map(Number);
    for (const mail of account.mails) if (wanted.includes(mail.id)) mail.read = true;
    return ok();
  });

  routes.member('v1/delMails', ({ids}, {account}) => {
    const wanted = listOf(ids).map(Number);
    const kept = account.mails.filter((mail) => !wanted.includes(mail.id));
    // Refills the same array instead of assigning a new one, so whoever holds a reference to it
    // sees the deletion too.
    account.mails.splice(0, account.mails.length, ...kept);
    return ok();
  });
}
