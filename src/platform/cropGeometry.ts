interface Size {
  width: number;
  height: number;
}

/** How a picture lies under the window: grown from the size that just covers it, and moved off its middle. */
export interface Placement {
  zoom: number;
  x: number;
  y: number;
}

/** Screen points of one picture pixel at which the picture just covers a square window. */
export const coverScale = ({width, height}: Size, side: number): number => side / Math.max(1, Math.min(width, height));

const MOST_ZOOM = 8;

/** Grown or shrunk around the middle of the window, so that what the person aims at stays in it. */
export function zoomed({zoom, x, y}: Placement, factor: number): Placement {
  const next = Math.min(MOST_ZOOM, Math.max(1, zoom * factor));
  return {zoom: next, x: (x * next) / zoom, y: (y * next) / zoom};
}

/** The nearest placement that leaves no part of the window empty. */
export function keepInside(picture: Size, side: number, {zoom, x, y}: Placement): Placement {
  const scale = coverScale(picture, side) * zoom;
  const clamp = (length: number, moved: number) => {
    const room = Math.max(0, (length * scale - side) / 2);
    return Math.min(room, Math.max(-room, moved));
  };
  return {zoom, x: clamp(picture.width, x), y: clamp(picture.height, y)};
}

/** The pixels of the picture that the window shows. */
export function squareArea(picture: Size, side: number, {zoom, x, y}: Placement) {
  const scale = coverScale(picture, side) * zoom;
  const length = Math.min(Math.round(side / scale), picture.width, picture.height);
  const start = (whole: number, moved: number) =>
    Math.min(whole - length, Math.max(0, Math.round(whole / 2 - moved / scale - length / 2)));
  return {x: start(picture.width, x), y: start(picture.height, y), width: length, height: length};
}
