import {render, screen} from '@testing-library/react-native';

import {fillRegistry} from '../../core/registry';
import type {VORobots} from '../../model/VORobots';
import {NetManager} from '../../net/NetManager';
import {Text} from '../../ui/Text';
import {shown} from '../detail/testing';
import {ConvergenceDetail} from './ConvergenceDetail';
import {convergenceParameters} from './convergenceParameters';
import {LegSides, legSidesText} from './LegSides';

const BOT = {
  kind: 107,
  symbols: ['1000PEPEUSDT', 'ETHUSDT'],
  side: 0,
  leverage: 3,
  usdt: 99.2,
  USDTLimit: 700,
  orderCount: 3,
  multiply: [2, 3],
  margin: [10, 5],
  profit: [3, 0, 4],
};

function open(strategy: object = {}, fields: Partial<VORobots> = {}) {
  const {robot} = shown({...BOT, ...strategy}, fields);
  return new ConvergenceDetail({getParam: (name: string) => (name === 'info' ? robot : undefined)} as never);
}

/** The texts of the cells, whether plain or drawn. */
function read(...bot: Parameters<typeof open>): Record<string, string> {
  const cells = convergenceParameters(open(...bot)).flat();
  return Object.fromEntries(cells.map(({label, value}) => [label, (value as any).props?.children ?? value]));
}

const NEXT = ['Price Interval', 'Multipler', 'Price Increase', 'Increase Amount', 'Take Profit', 'Max Orders'];
const FIRST = {p: 20, q: 100};
const HIDDEN = 'Non public';

test.each([
  ['before any order', {}, {count: 0}, ['10%', '2', '0 ETH', '$0.00', '3%', '0/3']],
  ['after the first', {}, {count: 1, pcs: [FIRST]}, ['10%', '2', '18 ETH', '$200', '3%', '1/3']],
  ['on the other side', {side: 1}, {count: 1, pcs: [FIRST]}, ['10%', '2', '22 ETH', '$200', '3%', '1/3']],
  [
    'with a take-profit of 0',
    {},
    {count: 2, pcs: [FIRST, {p: 18.12345, q: 200}]},
    ['5%', '3', '17.2172 ETH', '$600', '3%', '2/3'],
  ],
  ['after the last', {}, {count: 3, pcs: [FIRST]}, ['------', '------', '------', '------', '4%', '3/3']],
  [
    'of a private copy',
    {followId: 7, display: 2},
    {count: 3, pcs: [FIRST]},
    [HIDDEN, HIDDEN, HIDDEN, HIDDEN, '4%', '3/3'],
  ],
])('the next order %s', (_when, strategy, robot, expected) => {
  const values = read(strategy, robot);
  expect(NEXT.map((name) => values[name])).toEqual(expected);
});

test('a bot that hedges has no fixed sides', async () => {
  await render(
    <Text testID="sides">
      <LegSides side={2} />
    </Text>,
  );
  expect(screen.getByTestId('sides')).toHaveTextContent('Hedge');
  expect([0, 1, 2].map(legSidesText)).toEqual(['Long/Short', 'Short/Long', 'Hedge']);
});

test('the day’s change is that of the first coin’s price in the second, and needs both answers', async () => {
  const days: Record<string, object> = {
    '1000PEPEUSDT': {code: 0, data: {c: 110, o: 100}},
    ETHUSDT: {code: 0, data: {c: 100, o: 120}},
  };
  const bot = open();
  fillRegistry({NIM_APPMODEL: {AuthState: {userInfo: {api: 'binance'}}} as never});
  jest
    .spyOn(NetManager, 'httpService')
    .mockImplementation(async (_path, body) => days[JSON.parse(body as string).symbol] as never);
  await bot.load24HOLC(true);
  expect(bot.change24h).toBe(32);
  days.ETHUSDT = {code: 5};
  bot.change24h = 7;
  await bot.load24HOLC(true);
  expect(bot.change24h).toBe(7);
});
