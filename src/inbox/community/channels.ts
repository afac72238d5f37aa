/*
 * Builds the list of community and support rows afresh on each call, so sign-in and edition are
 * read at that moment. Two helpers shape the rows: one opens its address through `openLink`, the
 * other shows a page in the app's own WebView. A row is plain data plus an `open` function, and a
 * screen needs only to draw it and call that. Rows that don't apply enter the array as `false` and
 * are dropped at the end.
 */
import {isKORVEX, isNIMBRA, NIM_GLOBAL_CFG} from '../../core/config';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {openInApp, openLink} from '../../ui/panels/openOutside';
import {openCoachChat} from '../chat/chatPartners';

/** A way to the community or the support. */
export interface Channel {
  icon: string;
  title: TextKey;
  button: TextKey;
  badge?: 'new' | 'hot';
  /**
   * The result is `unknown` because rows return whatever their opener gives, so a caller can't
   * build on it.
   */
  open(): unknown;
  /** What a long press copies. */
  link?: string;
}

/**
 * One address serves for both opening and copying. Rows that must open differently spread this
 * result and replace `open`.
 */
const outside = (icon: string, title: TextKey, button: TextKey, link: string): Channel => ({
  icon,
  title,
  button,
  link,
  open: () => openLink(link),
});

/**
 * `url` is shown and `link` is copied, and the two may differ. The title is translated inside
 * `open`, so it follows the language at the time of the tap.
 */
const inside = (icon: string, title: TextKey, url: string, link: string): Channel => ({
  icon,
  title,
  link,
  button: 'common_read',
  open: () => rootNavigate('WebView', {title: LANAGER_STR(title), url}),
});

/** The service may name another address for the book and its roadmap. */
const bookPage = (key: 'GITBOOK_url' | 'GITBOOK_roadmap_url') =>
  NIM_COMMONMANAGER.getDocServerURL(key) || NIM_GLOBAL_CFG[key];

/** The rows of the community page, for this edition and this person. */
export function channels(): Channel[] {
  const links = NIM_GLOBAL_CFG;
  // Order here is the order on the page. Signed out, in an edition that is neither of the two
  // asked for, three of the eleven entries are `false` and eight rows remain.
  const rows: (Channel | false)[] = [
    NIM_APPMODEL.isLogin && {
      icon: 'chat-processing',
      title: 'my_coaches',
      button: 'my_chat',
      badge: 'new',
      open: openCoachChat,
    },
    {...outside('whatsapp', 'my_whatsapp_channel', 'my_social_service_join', links.WHATSAPP_CHANNEL), badge: 'hot'},
    outside('whatsapp', 'my_whatsapp_support', 'contact_channel', links.WHATSAPP_SUPPORT),
    outside('telegram_icon', 'my_telegram_channel', 'my_social_service_join', links.TELEGRAM),
    outside('telegram_icon', 'my_telegram_support', 'contact_channel', links.TELEGRAM_SUPPORT),
    {
      ...outside('twitter_icon', 'Twitter', 'my_social_service_join', links.TWITTER),
      // Must come after the spread, or the plain `openLink` would win. `link` stays the same for
      // copying.
      open: () => openInApp('twitter', links.TWITTER),
    },
    outside('youtube_icon', 'Youtube', 'my_social_service_see', links.YOUTUBE),
    {
      ...outside('email_icon', 'info_email', 'contact_channel', links.SUPPORT_EMAIL),
      // Only opening needs the `mailto:` scheme; a long press still copies the bare address.
      open: () => openLink(`mailto:${links.SUPPORT_EMAIL}`),
    },
    isNIMBRA() && inside('icon', 'home_community_service_nimbra', links.Little_Nim, links.Little_Nim),
    // It opens the book, and copies the address of the blog.
    inside('medium', isKORVEX() ? 'trade_bot_tutorials' : 'Medium', bookPage('GITBOOK_url'), links.MEDIUM_url),
    isKORVEX() &&
      inside('gitbook_roadmap', 'gitbook_roadmap', bookPage('GITBOOK_roadmap_url'), links.GITBOOK_roadmap_url),
  ];
  return rows.filter((row) => row !== false);
}
