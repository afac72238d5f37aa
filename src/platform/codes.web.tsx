/*
 * Reads codes in the browser, from the live camera or from a picture. Both ways draw onto a canvas
 * through pixelsOf and hand the pixels to readCodes, which is imported only when first needed.
 */
import {useEffect, useRef} from 'react';
import {View} from 'react-native';

import type {CodeCameraProps} from './codes';

export type {CodeCameraProps};

const PAUSE = 150;

/**
 * 'environment' is a wish, not a demand: a computer with just a front camera still gives a stream.
 */
const openCamera = (): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({video: {facingMode: 'environment'}, audio: false});

const close = (stream: MediaStream): void => stream.getTracks().forEach((track) => track.stop());

export async function requestCamera(): Promise<boolean> {
  try {
    // Opened only to make the browser ask; stopped at once, so the camera isn't left running.
    close(await openCamera());
    return true;
  } catch {
    return false;
  }
}

export function CodeCamera({style, onCodes, onUnavailable}: CodeCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  const listeners = useRef({onCodes, onUnavailable});
  // The effect runs once, so it reaches the newest callbacks through this ref.
  listeners.current = {onCodes, onUnavailable};

  useEffect(() => {
    let stream: MediaStream | undefined;
    let closed = false;
    const watch = async () => {
      stream = await openCamera();
      const {readCodes} = await import('./codeReader');
      const picture = video.current;
      // If the component went away while the camera was opening, the cleanup had no stream to stop
      // yet, so it is stopped here.
      if (closed || !picture) return close(stream);
      picture.srcObject = stream;
      await picture.play();
      while (!closed) {
        const texts = await readCodes(pixelsOf(picture, picture.videoWidth, picture.videoHeight));
        // `closed` may have changed while the picture was being read.
        if (texts.length && !closed) listeners.current.onCodes(texts);
        await new Promise((resolve) => setTimeout(resolve, PAUSE));
      }
    };
    // Failures after closing are expected and not reported.
    watch().catch(() => closed || listeners.current.onUnavailable?.());
    return () => {
      closed = true;
      if (stream) close(stream);
    };
  }, []);

  return (
    <View style={style}>
      <video ref={video} muted playsInline style={{width: '100%', height: '100%', objectFit: 'cover'}} />
    </View>
  );
}

function pixelsOf(source: CanvasImageSource, width: number, height: number): ImageData {
  const context = new OffscreenCanvas(width, height).getContext('2d')!;
  // A code on a transparent ground would be black on black.
  context.fillStyle = '#fff';
  context.fillRect(0, 0, width, height);
  context.drawImage(source, 0, 0);
  return context.getImageData(0, 0, width, height);
}

/** The browser unpacks the picture: it knows more formats than the reader does. */
export async function decodePicture(uri: string): Promise<string | undefined> {
  const [file, {readCodes}] = await Promise.all([fetch(uri), import('./codeReader')]);
  const picture = await createImageBitmap(await file.blob());
  // Undefined when the picture holds no code.
  const [text] = await readCodes(pixelsOf(picture, picture.width, picture.height));
  return text;
}
