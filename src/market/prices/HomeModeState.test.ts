/*
 * Checks how HomeModeState orders and filters the strategy catalogue, builds its placeholders, and
 * keeps or clears the profit figures. Each test starts with a fresh state and with texts that show
 * their keys, so expected names are written as keys.
 */
import {showTextKeys} from '../../i18n/testing';
import {BotStrategyPageType, HomeModeState} from './HomeModeState';

let home: HomeModeState;

beforeEach(() => {
  showTextKeys((key) => key);
  home = new HomeModeState();
});

const kinds = (page: number) => home.getCurrStrategyList(page).map(({kind}) => kind);

test('orders the catalogue, and sorts the kinds into its pages', () => {
  home.parseStrategyList({data: [219, 61, 51, 56, 107].map((kind, sort) => ({id: kind, kind, sort}))});
  // The sort value is the position in the input and the highest comes first: 107 has 4, 219 has 0.
  expect(kinds(BotStrategyPageType.ALL)).toEqual([107, 56, 51, 61, 219]);
  expect(kinds(99)).toHaveLength(5);
  expect(kinds(BotStrategyPageType.SPOT)).toEqual([56, 51, 61]);
  expect(kinds(BotStrategyPageType.SPOTCTA)).toEqual([56, 51]);
  expect(kinds(BotStrategyPageType.FUTURE)).toEqual([107, 219]);
  expect(kinds(BotStrategyPageType.CTA)).toEqual([219]);
  expect(home.strategyList[4]).toMatchObject({pageName: 'CreateSignalRobot', name: 'trade_strategy_name_219'});
  expect(home.getHighStrategyApy().id).toBe(-1);
  home.parseStrategyList({});
  expect(home.strategyList).toEqual([]);
});

test('shows six placeholders, none for back-tests', () => {
  expect(HomeModeState.mockStrategyData().map(({kind}) => kind)).toEqual([219, 101, 107, 61, 1, 7]);
  // Flags are indexed by label number, and the fifth placeholder sets two of them.
  expect(HomeModeState.mockStrategyData()[4]!.flags.flatMap((set, label) => (set ? [label] : []))).toEqual([4, 5]);
  expect(HomeModeState.mockStrategyData(true)).toEqual([]);
});

test('a profit reply without rows changes nothing; a sign-out empties it', () => {
  home.parseProfitList({data: [{spot: 1}, {spot: 2}], total: {spot: 3}});
  // There is a total here but no rows, so its 9 must not replace the 3.
  home.parseProfitList({total: {spot: 9}});
  expect([home.profitList.map(({id, spot}) => [id, spot]), home.totalProfit.spot]).toEqual([
    [
      [0, 1],
      [1, 2],
    ],
    3,
  ]);
  home.dispose();
  expect([home.profitList, home.totalProfit.spot]).toEqual([[], 0]);
});
