import {useImperativeHandle, useRef} from 'react';
import {Platform, StyleSheet, View} from 'react-native';
import {WebView} from 'react-native-webview';

import {openURL} from './linking';
import {PLAYER_RIGHTS, type PlayerFrameProps} from './playerFrame.types';
import {useWebProcess} from './webProcess';

export * from './playerFrame.types';

const FULL_SCREEN = 'full-screen:';

/** A player talks only to a page around it. This one hands its messages on, and tells of the full screen. */
const pageAround = (uri: string) => `<!doctype html>
<meta name="viewport" content="width=device-width, initial-scale=1">
<body style="margin: 0; background: #000">
<iframe allow="${PLAYER_RIGHTS}" style="position: fixed; border: 0; width: 100%; height: 100%"></iframe>
<script>
  var player = document.querySelector('iframe');
  player.src = ${JSON.stringify(uri).replaceAll('<', '\\u003c')};
  addEventListener('message', function (event) {
    if (event.source === player.contentWindow) ReactNativeWebView.postMessage(String(event.data));
  });
  ['fullscreenchange', 'webkitfullscreenchange'].forEach(function (name) {
    document.addEventListener(name, function () {
      var isFull = Boolean(document.fullscreenElement || document.webkitFullscreenElement);
      ReactNativeWebView.postMessage('${FULL_SCREEN}' + isFull);
    });
  });
</script>`;

/** Holds a video platform's player, which may start by itself and fill the screen. */
export function PlayerFrame({ref, uri, embeddedBy, style, onMessage, onFullScreenChange}: PlayerFrameProps) {
  const view = useRef<WebView>(null);
  const {hasEnded, end} = useWebProcess();
  const baseUrl = `${embeddedBy}/`;
  useImperativeHandle(ref, () => ({
    postMessage: (text) =>
      view.current?.injectJavaScript(
        `window.player && player.contentWindow.postMessage(${JSON.stringify(text)}, '*'); true`,
      ),
  }));
  if (hasEnded) return <View style={[styles.view, style]} />;
  return (
    <WebView
      ref={view}
      source={{html: pageAround(uri), baseUrl}}
      style={[styles.view, style]}
      renderToHardwareTextureAndroid
      androidLayerType={Platform.OS === 'android' && Platform.Version <= 22 ? 'hardware' : 'none'}
      allowsFullscreenVideo
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      scrollEnabled={false}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({url, isTopFrame}) => {
        if (isTopFrame === false || [baseUrl, uri, 'about:blank'].includes(url)) return true;
        // The player's own links lead out of the app.
        if (/^https?:/i.test(url)) void openURL(url);
        return false;
      }}
      onContentProcessDidTerminate={end}
      onRenderProcessGone={end}
      onMessage={({nativeEvent: {data}}) =>
        data.startsWith(FULL_SCREEN) ? onFullScreenChange(data.endsWith('true')) : onMessage(data)
      }
    />
  );
}

const styles = StyleSheet.create({view: {backgroundColor: '#000000'}});
