import {useEffect, useRef} from 'react';
import {View} from 'react-native';

import type {CodeCameraProps} from './codes';

export type {CodeCameraProps};

const PAUSE = 150;

const openCamera = (): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({video: {facingMode: 'environment'}, audio: false});

const close = (stream: MediaStream): void => stream.getTracks().forEach((track) => track.stop());

export async function requestCamera(): Promise<boolean> {
  try {
    close(await openCamera());
    return true;
  } catch {
    return false;
  }
}

export function CodeCamera({style, onCodes, onUnavailable}: CodeCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  const listeners = useRef({onCodes, onUnavailable});
  listeners.current = {onCodes, onUnavailable};

  useEffect(() => {
    let stream: MediaStream | undefined;
    let closed = false;
    const watch = async () => {
      stream = await openCamera();
      const {readCodes} = await import('./codeReader');
      const picture = video.current;
      if (closed || !picture) return close(stream);
      picture.srcObject = stream;
      await picture.play();
      while (!closed) {
        const texts = await readCodes(frameOf(picture));
        if (texts.length && !closed) listeners.current.onCodes(texts);
        await new Promise((resolve) => setTimeout(resolve, PAUSE));
      }
    };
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

function frameOf(video: HTMLVideoElement): ImageData {
  const canvas = new OffscreenCanvas(video.videoWidth, video.videoHeight);
  const context = canvas.getContext('2d')!;
  context.drawImage(video, 0, 0);
  return context.getImageData(0, 0, canvas.width, canvas.height);
}

export async function decodePicture(uri: string): Promise<string | null> {
  const [picture, {readCodes}] = await Promise.all([fetch(uri), import('./codeReader')]);
  const [text] = await readCodes(await picture.blob());
  return text ?? null;
}
