import {useEffect, type RefObject} from 'react';
// Only the original knows which input has the focus.
// oxlint-disable-next-line no-restricted-imports
import {Keyboard, Platform, TextInput, type ScrollView, type View} from 'react-native';

/** Kept between the input and the keyboard. */
const MARGIN = 16;

/** Its types lack the view that holds the content. */
type Scroller = ScrollView & {getInnerViewRef(): View | null};

/** Scrolls to the input that the keyboard has just covered. Without it an iPhone waits until something is typed. */
export function useFocusInView(scroll: RefObject<ScrollView | null>): void {
  useEffect(() => {
    if (Platform.OS !== 'ios') return undefined;
    // The page has made room by then.
    const subscription = Keyboard.addListener('keyboardDidShow', () => {
      const view = scroll.current as Scroller | null;
      const content = view?.getInnerViewRef();
      const input = TextInput.State.currentlyFocusedInput();
      if (!view || !content || !input) return;
      const reveal = (_left: number, top: number, _width: number, height: number) =>
        view.getNativeScrollRef()?.measureInWindow((_x, viewTop, _viewWidth, viewHeight) =>
          content.measureInWindow((_contentX, contentTop) => {
            const end = top + height + MARGIN;
            if (end > viewTop + viewHeight - contentTop) view.scrollTo({y: end - viewHeight});
          }),
        );
      // An input of another view has no place in this one.
      input.measureLayout(content, reveal, () => {});
    });
    return () => subscription.remove();
  }, [scroll]);
}
