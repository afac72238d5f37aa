import {ControlSamples} from './ControlSamples';
import {ListSamples} from './ListSamples';
import {GalleryPage} from './parts';
import {PopupSamples} from './PopupSamples';
import {SheetSamples} from './SheetSamples';

/** Every dialog, sheet, list and control on one page, to look at while working on them. Not part of the app. */
export default function KitPage() {
  return (
    <GalleryPage>
      <PopupSamples />
      <SheetSamples />
      <ControlSamples />
      <ListSamples />
    </GalleryPage>
  );
}
