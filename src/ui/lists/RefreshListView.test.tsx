/*
 * Calls the handlers that `RefreshListView` hands to its `FlatList` and refresh control directly,
 * so no layout or real scrolling is needed. The three callbacks write to one array, `asked`, which
 * thus shows what was proposed and in which order. The state changes only through `to`, as the
 * list leaves it to its owner.
 */
import {fireEvent, render, screen} from '@testing-library/react-native';
import {FlatList, RefreshControl} from 'react-native';

import {pass} from '../testing';
import {Text} from '../Text';
import {ListEmptyComponent} from './ListEmptyComponent';
import {ListFooter} from './ListFooter';
import {RefreshListView, RefreshState} from './RefreshListView';

const {Idle, HeaderRefreshing, FooterRefreshing, NoMoreData, Failure, EmptyData} = RefreshState;

beforeEach(() => {
  // The safety timer runs for `NetManager.TIME_OUT`, which no test should wait out in real time.
  jest.useFakeTimers();
});

function open(refreshState: RefreshState, data: number[] = [1, 2, 3]) {
  const asked: RefreshState[] = [];
  const ask = (state: RefreshState) => asked.push(state);
  const draw = (state: RefreshState) => (
    <RefreshListView
      data={data}
      refreshState={state}
      keyExtractor={String}
      renderItem={({item}) => <Text>{`row ${item}`}</Text>}
      onHeaderRefresh={ask}
      onFooterRefresh={ask}
      fixRefreshingTimeOut={ask}
    />
  );
  const {rerender, UNSAFE_getByType: get} = render(draw(refreshState));
  return {
    asked,
    // Draws the same list again, so what it remembers, such as the first fling, lives on.
    to: (state: RefreshState) => rerender(draw(state)),
    end: () => get(FlatList).props.onEndReached({distanceFromEnd: 0}),
    fling: () => get(FlatList).props.onMomentumScrollBegin({}),
    pull: () => get(FlatList).props.refreshControl.props.onRefresh(),
    spins: () => get(RefreshControl).props.refreshing as boolean,
  };
}

test('more is loaded only after the first fling, which makes up for an end reached before', () => {
  const list = open(Idle);
  list.end();
  expect(list.asked).toEqual([]);
  list.fling();
  expect(list.asked).toEqual([FooterRefreshing]);
  // The state is still `Idle`, since nobody answered the first request, so the end asks again.
  list.end();
  expect(list.asked).toEqual([FooterRefreshing, FooterRefreshing]);
});

test.each([NoMoreData, Failure, EmptyData, FooterRefreshing, HeaderRefreshing])(
  'reaching the end in state %i asks for nothing',
  (state) => {
    const list = open(state);
    // Without the fling the list would stay quiet in `Idle` too, and the test would prove nothing
    // about the state.
    list.fling();
    list.end();
    expect(list.asked).toEqual([]);
  },
);

test('a pull counts unless something loads already, and gives up after 15 seconds', async () => {
  const list = open(FooterRefreshing);
  list.pull();
  expect([list.asked, list.spins()]).toEqual([[], false]);
  list.to(Idle);
  list.pull();
  // No new state arrives after the pull, so the timer proposes `Idle` itself.
  await pass(15000);
  expect(list.asked).toEqual([HeaderRefreshing, Idle]);
});

// An empty list starts over from the first page, while one with rows asks only for the page that
// failed.
test.each<[RefreshState, number[], string, RefreshState]>([
  [Failure, [], 'Try again', HeaderRefreshing],
  [Failure, [1], 'Click to reload', FooterRefreshing],
  [EmptyData, [], 'No data', HeaderRefreshing],
])('in state %i with rows %j a tap on the footer tries again', (state, data, text, asked) => {
  const list = open(state, data);
  fireEvent.press(screen.getByText(text));
  expect(list.asked).toEqual([asked]);
});

test('placeholders are centred below the top of their list', () => {
  // A list that starts 100 lower has its middle only 50 lower on the screen, so the margin shrinks
  // by half the offset.
  const {marginEmptyOffsetY} = ListEmptyComponent;
  expect(marginEmptyOffsetY(0) - marginEmptyOffsetY(100)).toBe(50);
});

test.each([Failure, EmptyData])('in state %i a list without a footer has no button that nobody sees', (state) => {
  render(
    <ListFooter isEmpty footerFailureComponent={null} footerEmptyDataComponent={null} {...{state, onPress() {}}} />,
  );
  expect(screen.toJSON()).toBeNull();
});
