import type {RefObject} from 'react';
import type {View} from 'react-native';

const OPTIONS = {format: 'png', quality: 0.7, result: 'base64'} as const;

/** Draws what a view shows; gives a PNG picture as base64 text. */
export async function captureView(view: RefObject<View | null>): Promise<string> {
  if (!view.current) throw new Error('The view to capture is not on screen.');
  // A browser draws texts a little lower in a picture: public/index.html gives them room for that.
  const {dataset} = view.current as {dataset?: Record<string, string>};
  if (dataset) dataset.captured = '';
  const {captureRef} = await import('react-native-view-shot');
  return oneLine(await captureRef(view, OPTIONS));
}

export async function captureScreen(): Promise<string> {
  const shot = await import('react-native-view-shot');
  return oneLine(await shot.captureScreen(OPTIONS));
}

const oneLine = (base64: string): string => base64.replace(/\s/g, '');
