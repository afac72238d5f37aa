/*
 * Sends a record to the service by POST, shows the picture whose address comes back, and offers
 * the buttons once there is one. The hook below owns the request, the loading mask and the way out
 * on failure, while the component lays out what the hook returns. The address goes into an Image
 * inside the view that usePoster holds by ref, and a press on a button hands its use to make.
 */
import {useEffect, useState} from 'react';
import type {ReactNode} from 'react';
import {Image, StyleSheet, View} from 'react-native';

import {Logger} from '../../core/helpers/Logger';
import {LANAGER_STR} from '../../i18n/lookup';
import {isNetFailure} from '../../net/NetFailure';
import {NetManager} from '../../net/NetManager';
import {useSafeAreaInsets} from '../../platform/safeArea';
import {ActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {useLatest} from '../../ui/useLatest';
import {PosterButtons} from './PosterButtons';
import {usePoster} from './usePoster';

/** After that the mask goes, and the picture may still come. */
const MASK_TIME = 15000;

/**
 * The body is compared by identity, so a caller must keep the same object between renders: one
 * built inline would drop and repeat the request at each of them.
 */
interface ServicePictureProps {
  path: string;
  /** Each new record asks again. The picture before it stays until the next one comes. */
  body: object;
  goBack: () => void;
  /** Stands over the buttons. */
  children?: ReactNode;
}

/** A picture that the service draws, to save or to share. */
export function ServicePicture({path, body, goBack, children}: ServicePictureProps) {
  const colours = useColours();
  const {bottom} = useSafeAreaInsets();
  const {picture, isFinished, isSlow} = useServicePicture(path, body, goBack);
  // A press while isMaking is true is dropped, so a second tap does not start another poster.
  const {poster, isMaking, make} = usePoster();
  return (
    <View style={[styles.screen, {backgroundColor: colours.background, paddingBottom: bottom}]}>
      <View style={styles.picture}>
        <View ref={poster} collapsable={false} style={styles.whole}>
          {picture !== '' && <Image source={{uri: picture}} resizeMode="stretch" style={styles.whole} />}
        </View>
        {isSlow && <StillDrawing />}
      </View>
      <View style={styles.foot}>
        {isFinished && (
          <>
            {children}
            <PosterButtons onPress={(use) => !isMaking && make(use)} />
          </>
        )}
      </View>
    </View>
  );
}

/** Stands where the picture will come, once the mask has gone. */
function StillDrawing() {
  const colours = useColours();
  return (
    <View style={[StyleSheet.absoluteFill, styles.waiting]}>
      <View style={[styles.sign, {backgroundColor: colours.background}]}>
        <ActivityIndicator color={colours.primary} />
        <Text role="status" style={{color: colours.lv2_title}}>{`${LANAGER_STR('share_gen_image')}...`}</Text>
      </View>
    </View>
  );
}

/** Only the newest request counts, and none beyond the page's life. A failure ends the page: it has nothing to show. */
function useServicePicture(path: string, body: object, goBack: () => void) {
  const [picture, setPicture] = useState('');
  // The two states hold the record they belong to, not a flag, so a new body makes an old value
  // stop matching without a reset.
  const [drawn, setDrawn] = useState<object>();
  const [late, setLate] = useState<object>();
  // The effect reaches goBack through this holder, so a parent that passes a new function at each
  // render does not restart the request.
  const leave = useLatest(goBack);
  useEffect(() => {
    let isWaiting = true;
    void Toast.showLoading(`${LANAGER_STR('share_gen_image')}...`, MASK_TIME, () => setLate(body));
    // Answer, failure and cleanup all pass through here, and the first one wins: it hides the mask
    // and gets true, a later one gets false and must do nothing.
    const end = () => {
      if (!isWaiting) return false;
      isWaiting = false;
      Toast.hidden();
      return true;
    };
    NetManager.downloadImageWithPost({urlPath: NetManager.HTTPURL + path, params: JSON.stringify(body)}).then(
      (address) => {
        if (!end()) return;
        setPicture(address);
        setDrawn(body);
      },
      (error: unknown) => {
        if (!end()) return;
        Logger.Warn(`The picture was not drawn: ${String(error)}`);
        Toast.show(isNetFailure(error) ? error.message : LANAGER_STR('share_gen_failed'));
        leave.current();
      },
    );
    return () => {
      // React runs this before the next effect, so the old request is taken out by its path before
      // a new one on the same path begins.
      if (end()) NetManager.removeReqAction(path, true);
    };
  }, [path, body, leave]);
  // With record A late, the sign shows until A is drawn; when B replaces A, late is still A and
  // the sign goes. The buttons stay from the first picture on, as drawn is not cleared.
  return {picture, isFinished: drawn !== undefined, isSlow: late === body && drawn !== body};
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  picture: {flex: 2, width: '100%'},
  whole: {width: '100%', height: '100%'},
  waiting: {alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
  sign: {alignItems: 'center', gap: 12, padding: 20, borderRadius: 12},
  foot: {flex: 1, justifyContent: 'center', gap: 18, paddingHorizontal: 15},
});
