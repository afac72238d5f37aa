/*
 * Plays a video in the browser through the page's own video element. A ref keeps that element at
 * hand for what its props don't cover: starting, pausing and telling of full screen.
 */
import {useEffect, useRef} from 'react';
import {View} from 'react-native';

import type {VideoProps} from './video';

export type {VideoProps};

export function Video({uri, playing = true, style, onReady, onEnd, onError, onFullScreenChange}: VideoProps) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    // A browser may refuse to start a video that nobody pressed: its controls stay.
    if (playing) video.current?.play().catch(() => undefined);
    else video.current?.pause();
  }, [playing, uri]);
  // Entering and leaving full screen raise the same event. On leaving, the document's
  // fullscreenElement is null, so the report is false.
  useEffect(() => {
    const report = () => onFullScreenChange?.(document.fullscreenElement === video.current);
    const element = video.current;
    element?.addEventListener('fullscreenchange', report);
    return () => element?.removeEventListener('fullscreenchange', report);
  }, [onFullScreenChange]);

  return (
    <View style={style}>
      <video
        ref={video}
        src={uri}
        controls
        playsInline
        style={{width: '100%', height: '100%'}}
        onCanPlay={onReady}
        onEnded={onEnd}
        onError={({currentTarget}) => onError?.(currentTarget.error?.message ?? '')}
      />
    </View>
  );
}
