import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Toast} from '../../ui/Toast';
import {Watched} from '../../ui/Watched';
import {handlePictureRes, pickSingle} from '../pictures';
import type {FeedbackPicture} from './feedbackRecords';
import {MyFeedBackController} from './MyFeedBackController';

const LARGEST_SIDE = 1000;
const QUALITY = 0.75;

export const LONGEST_TEXT = 500;

/** A text with pictures that is being written: a new ticket, or a reply. */
export abstract class TicketDraft extends Watched {
  descValue = '';
  /** Each is uploaded as soon as it is picked. */
  images: FeedbackPicture[] = [];
  /** A picture or the draft is on its way; neither may be started then. */
  btnLoading = false;
  /** Set by the page: gives an input the focus. */
  onFault: ((field: 'symbol' | 'desc') => void) | undefined;

  protected isOpen = false;

  abstract readonly mostPictures: number;

  /** Tells the first thing that is missing. */
  abstract checkInput(): boolean;

  /** Call it when the page opens. It gives the function for the page's end: later answers don't navigate. */
  open(): () => void {
    this.isOpen = true;
    return () => void (this.isOpen = false);
  }

  readonly setDesc = (text: string): void => {
    this.descValue = text;
    this.changed();
  };

  readonly addPicture = async (): Promise<void> => {
    if (this.btnLoading || !this.checkInput()) return;
    const chosen = await pickSingle();
    if (!chosen || !this.isOpen || this.btnLoading || this.images.length >= this.mostPictures) return;
    this.setLoading(true);
    const picture = await handlePictureRes(chosen, LARGEST_SIDE, QUALITY);
    if (!picture) return this.setLoading(false);
    const {uri, width, height, size} = picture;
    const take = (respuri?: string) => {
      if (respuri) this.images = [...this.images, {uri, width, height, respuri}];
      this.setLoading(false);
    };
    await MyFeedBackController.uploadImage(uri, take, size);
  };

  removePicture(picture: FeedbackPicture): void {
    this.images = this.images.filter((held) => held !== picture);
    this.changed();
  }

  /** A text of line breaks alone counts as empty, one of blanks doesn't. */
  protected checkDesc(missing: TextKey): boolean {
    return /[^\r\n]/.test(this.descValue) || this.refuse(missing, 'desc');
  }

  protected refuse(text: TextKey, field?: 'symbol' | 'desc'): false {
    Toast.show(LANAGER_STR(text));
    if (field) this.onFault?.(field);
    return false;
  }

  protected setLoading(isLoading: boolean): void {
    this.btnLoading = isLoading;
    this.changed();
  }
}
