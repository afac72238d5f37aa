import {I18nManager, type LayoutRectangle} from 'react-native';

/**
 * 1 where rows run to the right, -1 where they run to the left. A phone mirrors the layout by itself, but neither
 * what a transform moves nor what a finger does.
 */
export const ahead = () => (I18nManager.isRTL ? -1 : 1);

type Span = Pick<LayoutRectangle, 'x' | 'width'>;

/** The `left` that puts a measured box into its frame. Right to left, a phone counts it from the right edge. */
export const leftIn = (frame: Span, box: Span) =>
  I18nManager.isRTL ? frame.x + frame.width - box.x - box.width : box.x - frame.x;
