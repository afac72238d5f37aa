import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';

interface Information {
  title: string;
  /** HTML. */
  content: string;
  time: number;
}

/** Opens a notice or a mail, if there is one, under the heading of the text key. */
export function openInformation(entry: Information | undefined, titleKey: TextKey): void {
  if (!entry) return;
  const {title, content, time} = entry;
  rootNavigate('InfoNewsDetail', {
    isHtml: true,
    contentTitle: title,
    formatContent: content,
    content,
    time,
    title: LANAGER_STR(titleKey),
  });
}
