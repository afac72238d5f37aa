/*
 * Loads the profit log for a span of days and shows it as a list under ProfitHead. useReading
 * holds the answer, the span and the state of the load; choosing a span calls `load`, while a pull
 * or a press on the failed footer calls `reload`. Until a first log is there, NotYetLoaded takes
 * the list's place. Each new line is also put into the model and behind the share button.
 */
import {useEffect, useState} from 'react';
import {View} from 'react-native';

import {NIM_APPMODEL, NIM_COMMONMANAGER} from '../../core/registry';
import type {DayProfit} from '../../net/replies';
import {HeaderIcon} from '../../ui/kit/HeaderIcon';
import {Layout} from '../../ui/kit/Layout';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import {RefreshListView, RefreshState} from '../../ui/lists/RefreshListView';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {useReading} from '../../ui/useReading';
import {DAY_HEIGHT, DayRow} from './DayRow';
import {ProfitHead} from './ProfitHead';
import {profitLog} from './profitLog';

const FIRST_SPAN = 30;

const renderItem = ({item}: {item: DayProfit}) => <DayRow day={item} />;
const keyOf = ({id}: DayProfit) => String(id);

/** The bots' profit and loss, day by day. */
export default function ProfitLossLogPage({navigation}: ScreenProps<'ProfitLossLog'>) {
  const reading = useReading(profitLog, FIRST_SPAN, useShown(navigation));
  const {value: log, query: span, isLoading, hasFailed, load, reload} = reading;
  const [isPulled, setPulled] = useState(false);
  // Ends the pull once the load is over. Setting state during the render makes React render again
  // at once, and the condition is false by then, so it can't loop.
  if (isPulled && !isLoading) setPulled(false);
  // Zero until the header has been laid out. Row offsets build on it: with a header of 700, row 3
  // lies at 700 + 3 * 36 = 808.
  const [headHeight, setHeadHeight] = useState(0);
  const line = log?.line;
  // Depends on the line and not on the whole log. Without a line there is nothing to share, so the
  // button is not set before the first answer.
  useEffect(() => {
    if (!line) return;
    NIM_APPMODEL.HomeState.profitLineOption = line;
    const share = () => navigation.navigate('ShareProfit', {info: line});
    navigation.setOptions({headerRight: <HeaderIcon icon="share" label="trade_bot_share" onPress={share} />});
  }, [navigation, line]);

  const refresh = () => {
    // Without an exchange there is nothing new to fetch, but a failure can always be tried again.
    if (!hasFailed && NIM_COMMONMANAGER.is_account_not_set_yet) return;
    setPulled(true);
    reload();
  };
  // Clears the pull first, so that loading another span doesn't show as a pulled refresh.
  const choose = (days: number) => {
    setPulled(false);
    load(days);
  };
  const busy = isPulled ? RefreshState.HeaderRefreshing : RefreshState.Idle;

  return (
    <Layout>
      {log ? (
        <RefreshListView
          data={log.days}
          refreshState={hasFailed ? RefreshState.Failure : busy}
          onHeaderRefresh={refresh}
          // One answer holds all days: the end of the list asks for nothing, only its failure does.
          onFooterRefresh={hasFailed ? refresh : undefined}
          renderItem={renderItem}
          keyExtractor={keyOf}
          getItemLayout={(_, index) => ({index, length: DAY_HEIGHT, offset: headHeight + DAY_HEIGHT * index})}
          initialNumToRender={10}
          ListHeaderComponent={
            <View onLayout={({nativeEvent}) => setHeadHeight(nativeEvent.layout.height)}>
              <ProfitHead log={log} span={span} onSpan={choose} />
            </View>
          }
        />
      ) : (
        <NotYetLoaded hasFailed={hasFailed} reload={reload} />
      )}
    </Layout>
  );
}
