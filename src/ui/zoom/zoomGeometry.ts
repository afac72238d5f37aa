import {zoomed, type Placement} from '../../platform/cropGeometry';

export interface Size {
  width: number;
  height: number;
}

/** A place on the screen, from its middle. */
export interface Point {
  x: number;
  y: number;
}

export const WHOLE: Placement = {zoom: 1, x: 0, y: 0};

/** The size at which the whole picture just fits the screen. */
export function fittedSize(picture: Size, screen: Size): Size {
  const scale = Math.min(screen.width / picture.width, screen.height / picture.height);
  return {width: picture.width * scale, height: picture.height * scale};
}

/** Grown or shrunk so that what lies under the point stays there. */
export function zoomedAt(placement: Placement, factor: number, point: Point): Placement {
  const {zoom, x, y} = zoomed({...placement, x: placement.x - point.x, y: placement.y - point.y}, factor);
  return {zoom, x: x + point.x, y: y + point.y};
}

/** The nearest placement in which no edge of the picture is dragged into the screen. */
export function keptOnScreen({zoom, x, y}: Placement, fitted: Size, screen: Size): Placement {
  const within = (moved: number, side: keyof Size) => {
    const room = Math.max(0, (fitted[side] * zoom - screen[side]) / 2);
    return Math.max(-room, Math.min(room, moved));
  };
  return {zoom, x: within(x, 'width'), y: within(y, 'height')};
}
