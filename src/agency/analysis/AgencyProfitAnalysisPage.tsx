/*
 * Asks the service for an agent's income and draws it as two line charts, one by day and one
 * accumulated. `useReading` takes the request and its conversion from one object and is told
 * whether the screen is shown. The page then shows the charts once there is a value, or an offer
 * to reload if the reading failed without one.
 */
import {StyleSheet} from 'react-native';

import {viewportWidth} from '../../core/helpers/screen';
import type {Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import {PageChart} from '../../ui/charts/PageChart';
import {Layout} from '../../ui/kit/Layout';
import {ScrollView} from '../../ui/kit/ScrollView';
import {NotYetLoaded} from '../../ui/lists/NotYetLoaded';
import type {ScreenProps} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {useColours} from '../../ui/theme/useColours';
import {useLoadingMask} from '../../ui/useLoadingMask';
import {useReading} from '../../ui/useReading';
import {incomePoints, parseLineOption, parseLineTotalOption} from './incomeChart';

/**
 * Both lists are `unknown` because `incomePoints` checks and shapes them.
 */
type Analysis = Reply & {data?: {daily?: unknown; accumulative?: unknown}};

/**
 * Kept outside the component, so each render passes the same object. `read` throws if either list
 * is missing, so one good list alone gives no value.
 */
const profitAnalysis = {
  ask: () => openPost<Analysis>('v1/profitAnalysis', {}),
  read: ({data}: Analysis) => ({daily: incomePoints(data?.daily), accumulative: incomePoints(data?.accumulative)}),
};

const IN_DOLLARS = {unit: '$'};

/** The agent's income of each day, and its sum until that day. */
export default function AgencyProfitAnalysisPage({navigation}: ScreenProps<'AgencyProfitAnalysis'>) {
  const colours = useColours();
  const isShown = useShown(navigation);
  const {value, isLoading, hasFailed, reload} = useReading(profitAnalysis, undefined, isShown);
  // The mask covers only a loading without a value; charts already there stay visible during a
  // reload.
  useLoadingMask(isShown && isLoading && !value);
  return (
    <Layout>
      {!value && hasFailed && <NotYetLoaded hasFailed reload={reload} />}
      {value && (
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.charts}>
          <PageChart
            option={parseLineOption(value.daily, colours)}
            width={viewportWidth - 30}
            height={270}
            formatterVariable={IN_DOLLARS}
          />
          <PageChart
            option={parseLineTotalOption(value.accumulative, colours)}
            width={viewportWidth}
            height={300}
            formatterVariable={IN_DOLLARS}
          />
        </ScrollView>
      )}
    </Layout>
  );
}

const styles = StyleSheet.create({charts: {alignItems: 'center', gap: 45, paddingVertical: 10}});
