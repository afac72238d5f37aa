import {Asset} from 'expo-asset';
import {useEffect, useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {isWebPage, withQuery} from './webview.types';
import type {PlatformWebViewProps} from './webview.types';

export * from './webview.types';

const scriptTag = (code?: string) => (code ? `<script>${code.replaceAll('</', '<\\/')}</script>` : '');

/** The full address, or nothing for a text that is none. */
function fullAddress(text: string): string {
  try {
    return new URL(text, window.location.href).href;
  } catch {
    return '';
  }
}

/**
 * The browser's form: a frame. It reports no progress but its end, and its pages hide their titles and addresses. The
 * window's history is the app's back button, so the way back leads to the frame's first page.
 */
export function PlatformWebView({
  ref,
  source,
  style,
  injectedJavaScript,
  onMessage,
  onLoadProgress,
  onLoadEnd,
  onNavigationStateChange,
  onError,
  onShouldStartLoadWithRequest,
  renderError,
  renderLoading,
  startInLoadingState,
  scrollEnabled = true,
}: PlatformWebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const pagesShown = useRef(0);
  const [opening, setOpening] = useState(0);
  const [loading, setLoading] = useState(true);

  const reopen = () => {
    pagesShown.current = 0;
    setLoading(true);
    setOpening(opening + 1);
  };

  useImperativeHandle(ref, () => ({
    postMessage: (text) => frame.current?.contentWindow?.postMessage(text, '*'),
    goBack: reopen,
  }));

  useEffect(() => {
    const receive = ({source: sender, data}: MessageEvent) => {
      if (sender && sender === frame.current?.contentWindow && typeof data === 'string') onMessage?.(data);
    };
    window.addEventListener('message', receive);
    return () => window.removeEventListener('message', receive);
  }, [onMessage]);

  const given =
    'page' in source ? withQuery(Asset.fromModule(source.page).uri, source.query) : 'uri' in source ? source.uri : '';
  const uri = fullAddress(given);
  const refused = 'uri' in source && !(isWebPage(uri) && onShouldStartLoadWithRequest?.(uri) !== false);
  useEffect(() => {
    if (refused) onError?.();
    // A refusal is told once; a new handler doesn't tell it again.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [refused]);

  // A page with scripts and the app's origin could read the stored session, and a page of any site can lead to one.
  // So only a page shipped with the app keeps its origin, and only when a script of ours has to be put into it.
  const takesScript = 'page' in source && Boolean(injectedJavaScript);
  const ownRights = takesScript ? ' allow-same-origin' : '';
  const rights = 'page' in source ? ownRights : ' allow-forms allow-popups allow-downloads';

  const loaded = () => {
    setLoading(false);
    const page = takesScript && frame.current?.contentDocument;
    if (page) page.body.append(Object.assign(page.createElement('script'), {textContent: injectedJavaScript}));
    pagesShown.current++;
    onLoadProgress?.(1);
    onLoadEnd?.();
    onNavigationStateChange?.({url: uri, title: '', canGoBack: pagesShown.current > 1, loading: false});
  };

  return (
    <View style={[styles.frame, style]}>
      {refused ? (
        renderError?.()
      ) : (
        <iframe
          key={opening}
          ref={frame}
          title="page"
          // Our own pages draw charts, where keys have nothing to press.
          tabIndex={'page' in source ? -1 : undefined}
          {...('html' in source ? {srcDoc: source.html + scriptTag(injectedJavaScript)} : {src: uri})}
          sandbox={`allow-scripts${rights}`}
          scrolling={scrollEnabled ? 'auto' : 'no'}
          onLoad={loaded}
          style={{border: 0, width: '100%', height: '100%', background: 'transparent'}}
        />
      )}
      {loading && !refused && startInLoadingState && renderLoading && (
        <View style={StyleSheet.absoluteFill}>{renderLoading()}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({frame: {flex: 1, overflow: 'hidden'}});
