/*
 * Draws one video of a list: title, picture and a play button that opens the video popup.
 * `useVideoMeta` takes title and picture data from the shared state, or asks the service by video
 * id and puts the answer there. Until something is known the row shows an empty title and a plain
 * frame, and the button works all the same.
 */
import {memo, useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_APPMODEL} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VideoMeta, VOVideo} from '../../model/infoRecords';
import {AlertEx} from '../../ui/AlertEx';
import {Picture} from '../../ui/images/Picture';
import {SvgImg} from '../../ui/images/SvgImg';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {ServiceData} from '../ServiceData';
import {thumbnailOf} from './thumbnail';

/**
 * The frame has this height whatever the picture's own size, so a picture that arrives late
 * doesn't change it.
 */
const FRAME_HEIGHT = 200;

/** The video's title and picture: the stored ones, else those that the platform is asked for. */
function useVideoMeta(videoId: string): VideoMeta | undefined {
  const {InfoModelState} = NIM_APPMODEL;
  const known = InfoModelState.youtubeMetaVideos[videoId];
  const [found, setFound] = useState<VideoMeta>();
  useEffect(() => {
    // Stored data or an empty id makes a request needless.
    if (known || !videoId) return;
    void ServiceData.getYoutubeMeta(videoId).then((meta) => {
      // Only a real answer goes into the shared state. `setFound` is what redraws this row with
      // it.
      if (meta) InfoModelState.setYoutubeMetaVideos(videoId, meta);
      setFound(meta);
    });
  }, [known, videoId, InfoModelState]);
  return known ?? found;
}

/** A video's title and picture, with the button that plays it. */
export const VideosItem = memo(function VideosItem({itemInfo}: {itemInfo: VOVideo}) {
  const colours = useColours();
  const videoMeta = useVideoMeta(ServiceData.getVideoId(itemInfo.videoUrl));
  // The data comes from outside, so a title that isn't a string is treated as none.
  const title = typeof videoMeta?.title === 'string' ? videoMeta.title : '';
  const thumbnail = thumbnailOf(videoMeta);
  // A thumbnail 480 wide and 360 high gets a `maxWidth` of 480 and a height of 200; one 90 high
  // keeps its 90. A missing, zero or unreadable width sets no limit, and such a height falls back
  // to 200.
  const size = {
    maxWidth: Number(videoMeta?.thumbnail_width) || undefined,
    height: Math.min(FRAME_HEIGHT, Number(videoMeta?.thumbnail_height) || FRAME_HEIGHT),
  };
  // The button's label is trimmed because the title put into it may still be empty. `videoMeta`
  // may likewise be undefined when the popup is opened.
  return (
    <View style={styles.row}>
      <Text numberOfLines={2} style={[styles.title, {color: colours.lv1_title}]}>
        {title}
      </Text>
      <View style={[styles.frame, !thumbnail && {backgroundColor: colours.background}]}>
        {thumbnail && <Picture source={thumbnail} style={[styles.thumbnail, size]} />}
        <Touchable
          aria-label={LANAGER_STR('video_play', title).trim()}
          onPress={() => void AlertEx.showVideoNewsPnl(itemInfo, videoMeta)}
          style={styles.play}>
          <SvgImg
            source="home_video_play"
            distinguishMode={false}
            style={styles.sign}
            svgStyle={{fill: colours.stop_video_color}}
          />
        </Touchable>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {marginTop: 16, paddingHorizontal: '5%'},
  title: {fontSize: 16, fontWeight: 'bold', textAlign: 'justify', marginBottom: 8},
  frame: {height: FRAME_HEIGHT, borderRadius: 10, alignItems: 'center', justifyContent: 'center'},
  thumbnail: {width: '100%', borderRadius: 10},
  // The disc keeps the pale sign visible on any picture.
  play: {position: 'absolute', padding: 10, borderRadius: 24, backgroundColor: 'rgba(0,0,0,0.55)'},
  sign: {width: 28, height: 28},
});
