import {useEffect, useImperativeHandle, useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {PLAYER_RIGHTS, type PlayerFrameProps} from './playerFrame.types';

export * from './playerFrame.types';

export function PlayerFrame({ref, uri, style, onMessage, onFullScreenChange}: PlayerFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({postMessage: (text) => frame.current?.contentWindow?.postMessage(text, '*')}));

  useEffect(() => {
    const receive = ({source, data}: MessageEvent) => {
      if (source && source === frame.current?.contentWindow) onMessage(String(data));
    };
    const tellFullScreen = () => onFullScreenChange(document.fullscreenElement === frame.current);
    window.addEventListener('message', receive);
    document.addEventListener('fullscreenchange', tellFullScreen);
    return () => {
      window.removeEventListener('message', receive);
      document.removeEventListener('fullscreenchange', tellFullScreen);
    };
  }, [onMessage, onFullScreenChange]);

  // A platform's player needs its own site's storage. One on the app's site must not get ours.
  const storage = new URL(uri).origin === window.location.origin ? '' : ' allow-same-origin';
  return (
    <View style={[styles.frame, style]}>
      <iframe
        ref={frame}
        title="video"
        src={uri}
        allow={PLAYER_RIGHTS.replaceAll(/;|$/g, ' *;')}
        sandbox={`allow-scripts allow-popups${storage}`}
        style={{border: 0, width: '100%', height: '100%'}}
      />
    </View>
  );
}

const styles = StyleSheet.create({frame: {flex: 1}});
