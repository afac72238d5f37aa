import {Asset} from 'expo-asset';
import {useEffect, useImperativeHandle, useRef, useState} from 'react';
import {View} from 'react-native';
import {WebView} from 'react-native-webview';

import {useWebProcess} from './webProcess';
import {baseOf, isWebPage, withQuery} from './webview.types';
import type {PlatformWebViewProps, WebSource} from './webview.types';

export * from './webview.types';

/** A page shipped with the app lies at an address of its own once it is unpacked. */
function useAddress(source: WebSource, onError?: () => void) {
  const page = 'page' in source ? source.page : undefined;
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    if (page === undefined) return;
    let gone = false;
    const asset = Asset.fromModule(page);
    asset.downloadAsync().then(
      () => gone || setAddress(asset.localUri ?? asset.uri),
      () => gone || onError?.(),
    );
    return () => {
      gone = true;
    };
    // A page is unpacked once; a new handler doesn't change that.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [page]);
  return 'page' in source ? address && {uri: withQuery(address, source.query)} : source;
}

/** Systems spell the address of a file in their own ways: with spaces or their escapes, on iOS also below "/private". */
const fileOf = (address: string) =>
  baseOf(address)
    .replace(/^file:\/+(private\/)?/, 'file:')
    .replaceAll('%20', ' ');

/** A web page inside the app. Messages are texts, both ways, on phones as in the browser. */
export function PlatformWebView({
  ref,
  source,
  style,
  onMessage,
  onLoadProgress,
  onNavigationStateChange,
  onShouldStartLoadWithRequest,
  onError,
  renderError,
  ...props
}: PlatformWebViewProps) {
  const view = useRef<WebView>(null);
  const {hasEnded, end} = useWebProcess();
  const address = useAddress(source, onError);
  const isOwnPage = 'page' in source;
  useImperativeHandle(ref, () => ({
    postMessage: (text) => view.current?.postMessage(text),
    injectJavaScript: (script) => view.current?.injectJavaScript(script),
    goBack: () => view.current?.goBack(),
  }));
  const ownAddress = isOwnPage && address && 'uri' in address ? address.uri : undefined;
  // A page of the app goes nowhere else, so that every message comes from it.
  const mayLoad = (url: string) =>
    ownAddress ? fileOf(url) === fileOf(ownAddress) : isWebPage(url) && onShouldStartLoadWithRequest?.(url) !== false;
  // Android doesn't ask about the first address.
  const refused = 'uri' in source && !mayLoad(source.uri);
  useEffect(() => {
    if (refused) onError?.();
    // A refusal is told once; a new handler doesn't tell it again.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [refused]);
  if (refused) return <View style={style}>{renderError?.()}</View>;
  if (!address || hasEnded) return <View style={style}>{props.renderLoading?.()}</View>;
  const ended = () => {
    end();
    onError?.();
  };
  return (
    <WebView
      {...props}
      ref={view}
      source={address}
      style={[{backgroundColor: 'transparent'}, style]}
      javaScriptEnabled
      domStorageEnabled={!isOwnPage}
      originWhitelist={['*']}
      mixedContentMode="never"
      allowFileAccess={isOwnPage}
      allowingReadAccessToURL={ownAddress && baseOf(ownAddress)}
      onMessage={onMessage && (({nativeEvent}) => onMessage(nativeEvent.data))}
      onLoadProgress={onLoadProgress && (({nativeEvent}) => onLoadProgress(nativeEvent.progress))}
      onNavigationStateChange={onNavigationStateChange}
      onShouldStartLoadWithRequest={({url}) => mayLoad(url)}
      onError={() => onError?.()}
      // Without one the library shows its own, in English and for engineers.
      renderError={() => renderError?.(() => view.current?.reload()) ?? <View />}
      onContentProcessDidTerminate={ended}
      onRenderProcessGone={ended}
    />
  );
}
