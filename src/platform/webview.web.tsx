import {Asset} from 'expo-asset';
import {useEffect, useImperativeHandle, useRef, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {isWebPage} from './webview.types';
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

/** The page's document when it belongs to the app's own origin; other pages keep theirs to themselves. */
function documentOf(frame: HTMLIFrameElement | null): Document | null {
  try {
    return frame?.contentDocument ?? null;
  } catch {
    return null;
  }
}

/**
 * The browser's form: a frame. It reports no progress but its end. It keeps its own trail of pages, as the window's
 * history is the app's back button; a page of another site hides its address, and there the way back leads to the first.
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
  renderLoading,
  startInLoadingState,
  scrollEnabled = true,
}: PlatformWebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const trail = useRef<string[]>([]);
  const [reopened, setReopened] = useState({turn: 0, address: ''});
  const [loading, setLoading] = useState(true);

  /** Opens a page of the trail anew, and forgets those after it. */
  const reopen = (place: number) => {
    const address = trail.current[place] ?? '';
    trail.current = documentOf(frame.current) ? trail.current.slice(0, place) : [];
    setLoading(true);
    setReopened({turn: reopened.turn + 1, address: trail.current.length > 0 ? address : ''});
  };

  useImperativeHandle(ref, () => ({
    postMessage: (text) => frame.current?.contentWindow?.postMessage(text, '*'),
    goBack: () => reopen(Math.max(trail.current.length - 2, 0)),
    reload: () => reopen(0),
  }));

  useEffect(() => {
    const receive = ({source: sender, data}: MessageEvent) => {
      if (sender && sender === frame.current?.contentWindow && typeof data === 'string') onMessage?.(data);
    };
    window.addEventListener('message', receive);
    return () => window.removeEventListener('message', receive);
  }, [onMessage]);

  const given = 'page' in source ? Asset.fromModule(source.page).uri : 'uri' in source ? source.uri : '';
  const uri = fullAddress(given);
  const refused = 'uri' in source && !(isWebPage(uri) && onShouldStartLoadWithRequest?.(uri) !== false);
  useEffect(() => {
    if (refused) onError?.();
    // A refusal is told once; a new handler doesn't tell it again.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [refused]);

  const hasOrigin = 'uri' in source || ('page' in source && Boolean(injectedJavaScript));

  const loaded = () => {
    setLoading(false);
    const page = documentOf(frame.current);
    const address = page?.location.href ?? uri;
    // The browser's own way back moves in the frame too.
    const before = page ? trail.current.lastIndexOf(address) : -1;
    trail.current = [...(before < 0 ? trail.current : trail.current.slice(0, before)), address];
    if (injectedJavaScript && page && !('html' in source)) {
      const script = page.createElement('script');
      script.textContent = injectedJavaScript;
      page.body.append(script);
    }
    onLoadProgress?.(1);
    onLoadEnd?.();
    onNavigationStateChange?.({
      url: address,
      title: page?.title ?? '',
      canGoBack: trail.current.length > 1,
      loading: false,
    });
  };

  return (
    <View style={[styles.frame, style]}>
      {!refused && (
        <iframe
          key={reopened.turn}
          ref={frame}
          title="page"
          {...('html' in source
            ? {srcDoc: source.html + scriptTag(injectedJavaScript)}
            : {src: reopened.address || uri})}
          // Given texts, and own pages that need no script of ours, get no hold on the app; others have their own origin.
          sandbox={`allow-scripts allow-forms allow-popups allow-downloads${hasOrigin ? ' allow-same-origin' : ''}`}
          scrolling={scrollEnabled ? 'auto' : 'no'}
          onLoad={loaded}
          style={{border: 0, width: '100%', height: '100%', background: 'transparent'}}
        />
      )}
      {loading && startInLoadingState && renderLoading && (
        <View style={StyleSheet.absoluteFill}>{renderLoading()}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({frame: {flex: 1, overflow: 'hidden'}});
