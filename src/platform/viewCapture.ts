import type {RefObject} from 'react';
import type {View} from 'react-native';

const OPTIONS = {format: 'png', quality: 0.7, result: 'base64'} as const;

/** Draws what a view shows; gives a PNG picture as base64 text. */
export async function captureView(view: RefObject<View | null>): Promise<string> {
  if (!view.current) throw new Error('The view to capture is not on screen.');
  const {captureRef} = await import('react-native-view-shot');
  const takeBack = giveTextsRoom(view.current as Captured);
  try {
    return oneLine(await captureRef(view, OPTIONS));
  } finally {
    takeBack();
  }
}

const ROOM = 3;

/** In a browser a view is an element of the page. */
type Captured = {querySelectorAll?: HTMLElement['querySelectorAll']};

/**
 * A browser draws texts a little lower in a picture. Those that are cut off at their edges get room for that, and
 * whatever follows keeps its place.
 */
function giveTextsRoom(view: Captured): () => void {
  const changes = [...(view.querySelectorAll?.<HTMLElement>('[dir]') ?? [])].flatMap((text) => {
    const {overflowY, paddingBottom, marginBottom} = getComputedStyle(text);
    if (overflowY === 'visible') return [];
    const {style} = text;
    const own = {paddingBottom: style.paddingBottom, marginBottom: style.marginBottom};
    const roomy = {
      paddingBottom: `${parseFloat(paddingBottom) + ROOM}px`,
      marginBottom: `${parseFloat(marginBottom) - ROOM}px`,
    };
    return [{style, own, roomy}];
  });
  for (const {style, roomy} of changes) Object.assign(style, roomy);
  return () => changes.forEach(({style, own}) => Object.assign(style, own));
}

export async function captureScreen(): Promise<string> {
  const shot = await import('react-native-view-shot');
  return oneLine(await shot.captureScreen(OPTIONS));
}

const oneLine = (base64: string): string => base64.replace(/\s/g, '');
