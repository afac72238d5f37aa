/*
 * Checks the texts and flags in a bot's row, the signed profit total and the leverage of the
 * futures positions. The row cases build a bot, run it through the functions of botFace and
 * compare only the fields they name. The leverage cases instead write user, assets and bots into
 * the shared AppModel instance first, because calcFutureLevage is given nothing but the position
 * value.
 */
import {AppModel} from '../core/AppModel';
import {NIM_COMMONMANAGER} from '../core/registry';
import {faceOf, floatingOf, rateOf} from './botFace';
import {calcFutureLevage, profitText} from './profitFigures';
import {botOf, startTest} from './testing';

beforeEach(startTest);

/**
 * In milliseconds, while createTime is in seconds, hence the division by 1000 in the cases. A bot
 * is new for 4 hours, or 14400 seconds: 14340 is inside, 14401 outside.
 */
const NOW = 1_000_000_000;

function rowOf(fields: object) {
  const bot = botOf({id: 1, ...fields});
  return {...faceOf(bot, NOW), floating: floatingOf(bot), rate: rateOf(bot)};
}

test.each<[object, Partial<ReturnType<typeof rowOf>>]>([
  [{}, {realised: '0', floating: '0', positions: '$0', tone: '#333', direction: ''}],
  [
    {volume: 1, usdtTotal: 999.999},
    {direction: 'Long', positions: '$999.99'},
  ],
  [{kind: 101, side: 1}, {direction: 'Short'}],
  [{kind: 201}, {direction: ''}],
  [{kind: 106, side: 2, volume: 1}, {direction: ''}],
  [
    {kind: 107, symbol: 'BTCUSDT/ETHUSDT', volume: 1},
    {direction: '', hasLegs: true, name: 'BTC/ETH'},
  ],
  [{kind: 7, symbol: 'BTCUSDT/ETHUSDT/SOLUSDT/ADAUSDT'}, {name: 'BTC|ETH|SOL|...'}],
  [{symbol: '1000SATSUSDT'}, {name: 'SATS'}],
  [{symbol: '1000SATSUSDT', kind: 101}, {name: '1000SATS'}],
  [{gains_percent: -1.23456}, {rate: '-123.5%'}],
  [{gains_percent: -0.5}, {rate: '-50.00%'}],
  [{gains_percent: -0.00001}, {rate: '0.00%'}],
  [{createTime: NOW / 1000 - 14340}, {isNew: true}],
  [{createTime: NOW / 1000 - 14401}, {isNew: false}],
  [
    {state: 102, hint: 1},
    {hint: 'Manual Paused', isRunning: false},
  ],
  [{strategy: {op: {followId: 3}}}, {isCopied: true}],
])('the row of %j shows %j', (fields, face) => {
  // The rate -1.23456 gives "-123.46", whose 7 characters bring it down to one decimal, while
  // "-50.00" has 6 and keeps two. Amounts are cut, not rounded: 999.999 reads $999.99.
  expect(rowOf(fields)).toMatchObject(face);
});

test('both profits of a row take the colour of their sum', () => {
  const tone = NIM_COMMONMANAGER.getUpDownColor(-1);
  // The sum is -500, so even the floating gain of 1500 takes the colour of a loss.
  expect(rowOf({gains: 1500, i: -2000})).toMatchObject({floating: '+$1.5k', realised: '-$2k', tone});
});

test.each([
  [-0.5, false, '-$0.5'],
  [0.001, false, '0'],
  [12.5, true, '$12.5+'],
  [0, true, '0'],
])('a total of %d (right to left: %j) reads %s', (value, isRTL, text) => expect(profitText(value, isRTL)).toBe(text));

test.each([
  [false, {marginBalance: 900, totalUnrealized: 100}, '3.0X'],
  [false, {marginBalance: 0.5, totalUnrealized: 0}, ''],
  [true, {marginBalance: 9000, available: 550}, '6.0X'],
  [true, {available: 50}, ''],
])('futures of 3000 (mock player: %j) against %j are %j', (isMockPlayer, assets, text) => {
  const {AuthState, BotModelState} = AppModel.instance;
  Object.assign(AuthState.userInfo, {isMockPlayer});
  Object.assign(AuthState.myAssets, assets);
  BotModelState.setMyRobots([botOf({id: 1, kind: 101, gains: -50}), botOf({id: 2, kind: 1, gains: 400})]);
  // 3000 / (900 + 100) gives 3.0. For a mock player the margin balance of 9000 plays no part: the
  // available 550 and the futures bot's -50 make 500, hence 6.0, and the spot bot's 400 stays out.
  // With 50 available the sum is 0 and the text is empty.
  expect(calcFutureLevage(3000)).toBe(text);
});
