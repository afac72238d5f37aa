import type {LayoutRectangle} from 'react-native';

import {leftIn} from '../readingDirection';

export const ROW_HEIGHT = 44;
/** Half a row shows that the list goes on. */
const MOST_HEIGHT = ROW_HEIGHT * 5.5;
const LEAST_HEIGHT = ROW_HEIGHT * 2.5;
const GAP = 4;

/**
 * Where a field's menu stands in the layer above the screens: under the field, or over it when the keyboard leaves
 * no room there. All that is given counts from the window's corner.
 */
export function menuPlace(field: LayoutRectangle, layer: LayoutRectangle, keyboardTop = Infinity) {
  const layerEnd = layer.y + layer.height;
  const fieldEnd = field.y + field.height;
  const below = Math.min(layerEnd, keyboardTop) - fieldEnd - 2 * GAP;
  const above = field.y - layer.y - 2 * GAP;
  // In a wide window the app is a column, whose edge is the layer's.
  const across = {left: leftIn(layer, field), width: field.width};
  return below >= LEAST_HEIGHT || below >= above
    ? {...across, top: fieldEnd - layer.y + GAP, maxHeight: Math.min(below, MOST_HEIGHT)}
    : {...across, bottom: layerEnd - field.y + GAP, maxHeight: Math.min(above, MOST_HEIGHT)};
}
