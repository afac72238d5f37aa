/*
 * Runs an embedded web player by exchanging JSON messages with its frame. The greeting is repeated
 * until a ready report comes; then `hear` subscribes to state changes and errors, sets `isReady`
 * and tells the parent. From there on the `play` prop is turned into play and pause commands by an
 * effect.
 */
import {useEffect, useImperativeHandle, useRef, useState, type Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

import {settings} from '../../platform/settings';
import {PlayerFrame, type PlayerFrameHandle} from '../../platform/playerFrame';
import {command, GREETING, playerAddress, readReport, type PlayerState} from './playerProtocol';

export interface VideoPlayerHandle {
  seekTo(seconds: number): void;
}

interface VideoPlayerProps {
  ref?: Ref<VideoPlayerHandle>;
  videoId: string;
  /** Plays while true, pauses while false. */
  play: boolean;
  hasFullScreen: boolean;
  style?: StyleProp<ViewStyle>;
  onReady(): void;
  onStateChange(state: PlayerState): void;
  onError(reason: string): void;
  onFullScreenChange(isFull: boolean): void;
}

/**
 * In milliseconds, so the greeting goes out four times a second until it is answered.
 */
const GREETING_INTERVAL = 250;

/** The video platform's player for one video. */
export function VideoPlayer({ref, videoId, play, hasFullScreen, style, ...told}: VideoPlayerProps) {
  const frame = useRef<PlayerFrameHandle>(null);
  const [isReady, setReady] = useState(false);
  // Without a dependency list the handle is renewed after each render, so `seekTo` sees the `play`
  // of the latest one.
  useImperativeHandle(ref, () => ({
    seekTo(seconds) {
      frame.current?.postMessage(command('seekTo', seconds, true));
      // A video that has ended would play on from the new place.
      if (!play) frame.current?.postMessage(command('pauseVideo'));
    },
  }));

  // The player doesn't tell when it is ready to listen, so the greeting is repeated until it answers.
  useEffect(() => {
    if (isReady) return undefined;
    const timer = setInterval(() => frame.current?.postMessage(GREETING), GREETING_INTERVAL);
    return () => clearInterval(timer);
  }, [isReady]);

  // Waits for `isReady`, then sends the current wish at once, so a `play` set earlier isn't lost.
  useEffect(() => {
    if (isReady) frame.current?.postMessage(command(play ? 'playVideo' : 'pauseVideo'));
  }, [isReady, play]);

  const hear = (text: string) => {
    const report = readReport(text);
    if (report?.event === 'state') told.onStateChange(report.state);
    if (report?.event === 'error') told.onError(report.reason);
    // The greeting may be answered more than once; a ready report after `isReady` is set changes
    // nothing.
    if (report?.event !== 'ready' || isReady) return;
    // Subscribing comes before `setReady`, so these requests go out ahead of the first play
    // command.
    for (const event of ['onStateChange', 'onError']) frame.current?.postMessage(command('addEventListener', event));
    setReady(true);
    told.onReady();
  };

  return (
    <PlayerFrame
      ref={frame}
      uri={playerAddress(videoId, hasFullScreen)}
      embeddedBy={settings.resourceUrl}
      style={style}
      onMessage={hear}
      onFullScreenChange={told.onFullScreenChange}
    />
  );
}
