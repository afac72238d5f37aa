import {useEffect, useImperativeHandle, useState, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {CFG} from '../../core/config';
import {LANAGER_STR} from '../../i18n/lookup';
import {isWeb} from '../../platform/appInfo';
import {baseOf, PlatformWebView} from '../../platform/webview';
import {ActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useLatest} from '../../ui/useLatest';
import {useWatched} from '../../ui/Watched';
import {ChartHost, type ChartHandle, type ChartOwner} from './ChartHost';

interface KLinePanelProps extends ChartOwner {
  actionRef: Ref<ChartHandle>;
}

/** Not in a browser, where a frame would need the app's own origin to take it. */
const READY_SCRIPT = isWeb
  ? undefined
  : "window.tvWidget && tvWidget.onChartReady(function () { console.log('The chart is ready'); }); true";

const isRemoteCopy = (url: string) => baseOf(url) === CFG.KLINE_BASE_URL;

function useSubKLine({actionRef, ...given}: KLinePanelProps) {
  const owner = useLatest(given);
  const [host] = useState(
    () =>
      new ChartHost({__message: (message) => owner.current.__message(message), reload: () => owner.current.reload()}),
  );
  useImperativeHandle(actionRef, () => host, [host]);
  useEffect(() => () => host.close(), [host]);
  return {host, load: useWatched(host, () => host.load), phase: useWatched(host, () => host.phase)};
}

/** The charting page, with a spinner until it is ready and a way to load it again when it never gets so. */
export function KLinePanel(props: KLinePanelProps) {
  const {primary, background} = useColours();
  const {host, load, phase} = useSubKLine(props);
  return (
    <View style={[styles.fill, {backgroundColor: background}]}>
      {phase === 'failed' ? (
        <Touchable onPress={host.reload} style={styles.reload}>
          <Text style={[styles.reloadText, {color: primary}]}>{LANAGER_STR('common_click_loaded')}</Text>
        </Touchable>
      ) : (
        <View style={[styles.fill, phase === 'loading' && styles.hidden]}>
          {load && (
            <PlatformWebView
              key={load.number}
              ref={host.view}
              source={load.source}
              injectedJavaScript={READY_SCRIPT}
              onMessage={host.onMessage}
              onLoadEnd={host.onLoadEnd}
              onError={host.onError}
              onShouldStartLoadWithRequest={isRemoteCopy}
              scrollEnabled={false}
              style={styles.fill}
            />
          )}
        </View>
      )}
      {phase === 'loading' && <ActivityIndicator size={40} color={primary} style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  hidden: {opacity: 0},
  reload: {alignSelf: 'center', marginTop: 60, padding: 16},
  reloadText: {fontSize: 15, fontWeight: 'bold'},
});
