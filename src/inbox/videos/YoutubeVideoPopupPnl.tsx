/*
 * Plays one video over the whole screen and closes itself if playback doesn't begin in time. While
 * `isLoading` holds, the player loads unseen under the thumbnail and a loading mask counts the
 * time. The ready report starts playback, and the first playing report or an error lifts the mask.
 * Orientation follows the player's full screen and goes back to portrait when the popup unmounts.
 */
import {useEffect, useRef, useState} from 'react';
import {Platform, StyleSheet, View} from 'react-native';

import {Common} from '../../core/helpers/Common';
import {Logger} from '../../core/helpers/Logger';
import {unattended} from '../../core/helpers/unattended';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VideoMeta, VOVideo} from '../../model/infoRecords';
import {NetManager} from '../../net/NetManager';
import {lockToLandscape, lockToPortrait} from '../../platform/orientation';
import {useWindowInsets} from '../../platform/safeArea';
import {AppStatusBar} from '../../platform/statusBar';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Toast} from '../../ui/Toast';
import {useLatest} from '../../ui/useLatest';
import {ServiceData} from '../ServiceData';
import type {PlayerState} from './playerProtocol';
import {thumbnailOf} from './thumbnail';
import {VideoPlayer, type VideoPlayerHandle} from './VideoPlayer';

interface VideoPopupProps {
  itemInfo: VOVideo;
  videoMeta?: VideoMeta;
  /** Closes the popup. */
  setModal(): void;
}

/**
 * A function, so the status bar's height is read at each use: a bar of 24 puts the button at 49.
 * The loading mask gets the same place, so its button lies where the popup's own arrow is.
 */
const backPlace = () => ({...styles.back, top: Common.STATUSBARHEIGHT() + 25});

/** Plays one video above every screen. */
export default function YoutubeVideoPopupPnl({itemInfo, videoMeta, setModal}: VideoPopupProps) {
  const player = useRef<VideoPlayerHandle>(null);
  const [playing, setPlaying] = useState(false);
  const [isLoading, setLoading] = useState(true);
  // The player's controls lie along its lower edge, where the system's bar would cover them.
  const {bottom} = useWindowInsets();
  const isPortrait = itemInfo.portrait === 1;
  // Becomes `false` once loading ends, which also takes the picture off the player.
  const thumbnail = isLoading && thumbnailOf(videoMeta);

  useBackPress(setModal);
  // It may be closed in full screen.
  useEffect(() => () => unattended(lockToPortrait()), []);

  // Keeps the newest `setModal` within reach without making it a dependency. Otherwise a parent
  // that passes a new function at each render would restart the time limit.
  const latestClose = useLatest(setModal);
  useEffect(() => {
    if (!isLoading) return undefined;
    const close = () => latestClose.current();
    // The loading mask lies above the popup, so the back button belongs to it while it shows.
    const options = {showHidden: true, hiddenStyle: backPlace()};
    // The limit is twice the network's timeout. The cleanup hides the mask as soon as loading ends
    // or the popup unmounts.
    void Toast.showLoading('', 2 * NetManager.MAX_TIME_OUT, close, options).then(close);
    return () => Toast.hidden();
  }, [isLoading, latestClose]);

  // `play` is still false in the player's handle here, so this seek is followed by a pause. The
  // play command comes after the render that `setPlaying` causes.
  const onReady = () => {
    setPlaying(true);
    player.current?.seekTo(0);
  };
  const onStateChange = (state: PlayerState) => {
    if (state === 'playing') {
      setLoading(false);
    } else if (state === 'ended') {
      // Rewinds and stays paused at the start. At a first end the changed `play` prop sends the
      // pause; if the user has replayed the video with the player's own controls, `playing` is
      // already false and `seekTo` sends it.
      setPlaying(false);
      player.current?.seekTo(0);
    }
  };
  const onError = (reason: string) => {
    Logger.Error(`The video ${itemInfo.videoUrl} can't be played: ${reason}`);
    // The popup stays open after an error, with the player uncovered and no time limit left.
    setLoading(false);
  };
  // A portrait video leaves the orientation alone. For others the side depends on the system:
  // right on iOS, left elsewhere.
  const onFullScreenChange = (isFull: boolean) => {
    if (isPortrait) return;
    unattended(isFull ? lockToLandscape(Platform.OS === 'ios' ? 'right' : 'left') : lockToPortrait());
  };

  return (
    <View
      role="dialog"
      aria-modal
      style={[styles.popup, {paddingTop: Common.STATUSBARHEIGHT(), paddingBottom: bottom}]}>
      <AppStatusBar light />
      <View style={styles.frame}>
        <VideoPlayer
          ref={player}
          videoId={ServiceData.getVideoId(itemInfo.videoUrl)}
          play={playing}
          hasFullScreen={!isPortrait}
          style={isLoading ? styles.unseen : styles.seen}
          {...{onReady, onStateChange, onError, onFullScreenChange}}
        />
        {thumbnail && <Picture source={thumbnail} style={styles.thumbnail} />}
      </View>
      <Touchable aria-label={LANAGER_STR('common_close')} onPress={setModal} style={backPlace()}>
        <Picture source={getImgByName('goback_white')} style={styles.arrow} resizeMode="contain" />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  popup: {...StyleSheet.absoluteFill, backgroundColor: '#000000'},
  frame: {flex: 1},
  unseen: {opacity: 0},
  // Android's web view can crash while it is wholly opaque.
  seen: {opacity: 0.99},
  thumbnail: {...StyleSheet.absoluteFill, borderRadius: 10},
  back: {position: 'absolute', left: 16, width: 50, height: 50},
  arrow: {width: 50, height: 50},
});
