import type {ReactElement} from 'react';
import {StyleSheet, View} from 'react-native';

import {PlatformWebView} from '../../platform/webview';
import type {PlatformWebViewProps} from '../../platform/webview';
import {LoadFailure} from '../lists/LoadFailure';
import {useWatched} from '../Watched';
import type {PageWatch} from './PageWatch';

interface WatchedPageProps extends PlatformWebViewProps {
  watch: PageWatch;
  /** Stands in while the page loads. */
  loading?: ReactElement;
}

/** A page that is shipped with the app: out of sight until it is ready, with another try where it doesn't get so. */
export function WatchedPage({watch, loading, style, ...page}: WatchedPageProps) {
  const phase = useWatched(watch, () => watch.phase);
  const load = useWatched(watch, () => (watch.isLost ? 0 : watch.load));
  return (
    <View style={styles.fill}>
      {load > 0 && (
        <PlatformWebView
          {...page}
          key={load}
          onLoadEnd={watch.loadEnded}
          onError={watch.lose}
          style={[styles.fill, style, phase !== 'ready' && styles.hidden]}
        />
      )}
      {phase === 'loading' && loading}
      {phase === 'failed' && (
        <View style={styles.failure}>
          <LoadFailure onRetry={watch.tryAgain} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: {flex: 1},
  hidden: {opacity: 0},
  failure: {...StyleSheet.absoluteFill, justifyContent: 'center'},
});
