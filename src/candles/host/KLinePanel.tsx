/*
 * Shows the charting page and ties one `ChartHost` to the life of the component. The parent
 * commands the host through `actionRef`, and the page's messages come back through the host to the
 * parent's `__message`. Only the background is drawn until `updateKlineChart` has given the host a
 * source.
 */
import {useEffect, useImperativeHandle, useState, type Ref} from 'react';
import {StyleSheet, View} from 'react-native';

import {CFG} from '../../core/config';
import {isWeb} from '../../platform/appInfo';
import {baseOf} from '../../platform/webview';
import {WatchedPage} from '../../ui/charts/WatchedPage';
import {ActivityIndicator} from '../../ui/kit/ActivityIndicator';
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

/**
 * The query is left out of the comparison, as it differs at each load.
 */
const isRemoteCopy = (url: string) => baseOf(url) === CFG.KLINE_BASE_URL;

function useSubKLine({actionRef, ...given}: KLinePanelProps) {
  // The host outlives many renders, so it reaches the callbacks through this ref; handed over
  // directly, they would stay those of the first render.
  const owner = useLatest(given);
  // Made in the initialiser, so the queue and the study ids survive a render.
  const [host] = useState(
    () =>
      new ChartHost({__message: (message) => owner.current.__message(message), reload: () => owner.current.reload()}),
  );
  useImperativeHandle(actionRef, () => host, [host]);
  // Stops the timer that would otherwise report a page ready after the panel is gone.
  useEffect(() => () => host.close(), [host]);
  return {host, source: useWatched(host.page, () => host.source)};
}

/** The charting page, with a spinner until it is ready and a way to load it again when it never gets so. */
export function KLinePanel(props: KLinePanelProps) {
  const {primary, background} = useColours();
  const {host, source} = useSubKLine(props);
  return (
    <View style={[styles.fill, {backgroundColor: background}]}>
      {source && (
        <WatchedPage
          ref={host.view}
          watch={host.page}
          source={source}
          injectedJavaScript={READY_SCRIPT}
          onMessage={host.onMessage}
          onShouldStartLoadWithRequest={isRemoteCopy}
          scrollEnabled={false}
          loading={<ActivityIndicator size={40} color={primary} style={StyleSheet.absoluteFill} />}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({fill: {flex: 1}});
