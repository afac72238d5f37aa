/*
 * Wraps an expo-video player in a component: one effect turns `playing` into play or pause,
 * another passes the player's events to the callbacks, and the view reports full screen.
 */
import {useVideoPlayer, VideoView} from 'expo-video';
import {useEffect} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

export interface VideoProps {
  uri: string;
  playing?: boolean;
  style?: StyleProp<ViewStyle>;
  onReady?(): void;
  onEnd?(): void;
  onError?(message: string): void;
  onFullScreenChange?(full: boolean): void;
}

/** Plays a video file with the system's own controls. */
export function Video({uri, playing = true, style, onReady, onEnd, onError, onFullScreenChange}: VideoProps) {
  const player = useVideoPlayer(uri);
  useEffect(() => {
    if (playing) player.play();
    else player.pause();
  }, [player, playing]);
  useEffect(() => {
    const watches = [
      player.addListener('playToEnd', () => onEnd?.()),
      player.addListener('statusChange', ({status, error}) => {
        // A player that loads again and recovers returns to this status, so `onReady` may run more
        // than once.
        if (status === 'readyToPlay') onReady?.();
        if (status === 'error') onError?.(error?.message ?? '');
      }),
    ];
    // Callbacks that change identity on each render subscribe anew each time; without the removal,
    // one event would reach old callbacks too.
    return () => watches.forEach((watch) => watch.remove());
  }, [player, onReady, onEnd, onError]);

  return (
    <VideoView
      player={player}
      style={style}
      onFullscreenEnter={() => onFullScreenChange?.(true)}
      onFullscreenExit={() => onFullScreenChange?.(false)}
    />
  );
}
