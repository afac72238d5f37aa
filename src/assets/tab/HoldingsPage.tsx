/*
 * Draws one market of the exchange account as a list, with the funds in its head and the positions
 * as rows. Spot and futures share one component and differ in their texts, their row and isFuture,
 * which goes into both readings. The readings are independent: the head follows the funds, while
 * the rows, the placeholder and the spinner follow the positions. The list works out its offsets
 * from fixed heights, so the styles must keep to them.
 */
import {useState, type ComponentType} from 'react';
import {StyleSheet, View} from 'react-native';

import {rootNavigate} from '../../core/navigation';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {Position} from '../../net/positions';
import {ActivityIndicator} from '../../ui/kit/ActivityIndicator';
import {Rule} from '../../ui/kit/Rule';
import {ListUnLoginComponent} from '../../ui/lists/ListUnLoginComponent';
import {LoadFailure} from '../../ui/lists/LoadFailure';
import {NoData} from '../../ui/lists/NoData';
import {RefreshListView, RefreshState} from '../../ui/lists/RefreshListView';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useReading} from '../../ui/useReading';
import {fundsSource, isMissing, positionsSource, type Funds} from '../readings';
import {ExchangeHead, FundsRow, type AssetsPageProps} from './accountParts';
import {HoldingRow, PositionRow, ROW_HEIGHT} from './positionRows';

interface HoldingsPageProps extends AssetsPageProps {
  isFuture: boolean;
  title: TextKey;
  availableLabel: TextKey;
  /**
   * Must draw itself exactly ROW_HEIGHT high, because the list never measures it.
   */
  Row: ComponentType<{position: Position}>;
}

/**
 * Both the head's style and the start of the first row. The title takes 50 of it (20 and 30 of
 * padding) and the top padding 12, which leaves 112 for the card and the rule. The card's content
 * needs 102: 44 for the logo line, 4 of gap, 44 for the figures and 10 below.
 */
const HEAD_HEIGHT = 174;
/**
 * Stands in the head while no exchange is bound. With one bound, the funds stay undefined until
 * they load.
 */
const NO_FUNDS: Funds = {equity: 0, available: 0};

/**
 * The index keeps two positions with the same symbol and side apart, as in "BTCUSDTLONG-0" and
 * "BTCUSDTLONG-1".
 */
const keyOf = ({symbol, side}: Position, index: number) => `${symbol}${side}-${index}`;
/**
 * The row with index 2 starts at 174 + 2 * 90 = 354.
 */
const layoutOf = (_: unknown, index: number) => ({length: ROW_HEIGHT, offset: HEAD_HEIGHT + index * ROW_HEIGHT, index});

/** The coins on the spot account. */
export const AssetsSpot = (props: AssetsPageProps) => (
  <HoldingsPage
    {...props}
    isFuture={false}
    title="assets_holding_currency"
    availableLabel="home_available"
    Row={HoldingRow}
  />
);

/** The open futures positions. */
export const AssetsFueture = (props: AssetsPageProps) => (
  <HoldingsPage
    {...props}
    isFuture
    title="assets_holding_positions"
    availableLabel="available_margin"
    Row={PositionRow}
  />
);

/** One market of the exchange account. It loads at each showing; until the answer, the last figures stay. */
function HoldingsPage({api, isShown, isFuture, title, availableLabel, Row}: HoldingsPageProps) {
  const colours = useColours();
  const funds = useReading(fundsSource, {isFuture}, isShown && api !== '');
  const positions = useReading(positionsSource, {isFuture}, isShown && api !== '');

  const [refreshing, setRefreshing] = useState(false);
  // Waits for the positions alone; the funds may arrive later.
  if (refreshing && !(isShown && positions.isLoading)) setRefreshing(false);
  const pull = () => {
    funds.reload();
    positions.reload();
    // Nothing loads without an exchange, so a pull shows no spinner then.
    setRefreshing(api !== '');
  };

  // The order of the checks matters: a missing exchange comes before all else, since without one
  // there is neither an answer to wait for nor a failure to report.
  const placeholder = () => {
    if (!api) {
      return (
        <ListUnLoginComponent btnName={LANAGER_STR('my_api_manager')} onPress={() => rootNavigate('APIManagered')} />
      );
    }
    // A pull has a spinner of its own.
    if (refreshing) return null;
    // An empty array is truthy, so an account without positions reads as "no data" and not as
    // still loading.
    if (positions.value) return <NoData />;
    return isMissing(positions) ? <LoadFailure onRetry={pull} /> : <ActivityIndicator color={colours.primary} />;
  };
  return (
    <RefreshListView<Position>
      data={positions.value ?? []}
      renderItem={({item}) => <Row position={item} />}
      keyExtractor={keyOf}
      getItemLayout={layoutOf}
      refreshState={refreshing ? RefreshState.HeaderRefreshing : RefreshState.Idle}
      onHeaderRefresh={pull}
      contentContainerStyle={styles.content}
      ListHeaderComponent={
        <View style={styles.head}>
          <View style={[styles.card, {backgroundColor: colours.block}]}>
            <ExchangeHead api={api} />
            <FundsRow funds={funds.value ?? (api ? undefined : NO_FUNDS)} availableLabel={availableLabel} />
          </View>
          <Text role="heading" style={[styles.title, {color: colours.lv1_title}]}>
            {LANAGER_STR(title)}
          </Text>
          <Rule />
        </View>
      }
      ListEmptyComponent={<View style={styles.placeholder}>{placeholder()}</View>}
    />
  );
}

/**
 * flexGrow stretches the content to the height of the list, so that the placeholder can centre
 * itself in the space below the head.
 */
const styles = StyleSheet.create({
  content: {flexGrow: 1, paddingHorizontal: 15},
  head: {height: HEAD_HEIGHT, paddingTop: 12},
  card: {flex: 1, justifyContent: 'center', borderRadius: 12, paddingHorizontal: 15, paddingBottom: 10, gap: 4},
  title: {fontSize: 15, lineHeight: 20, fontWeight: 'bold', paddingTop: 18, paddingBottom: 12},
  placeholder: {flex: 1, justifyContent: 'center'},
});
