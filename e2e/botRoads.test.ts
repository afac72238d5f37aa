import {botRoad} from './botRoad';
import {testPhone} from './phone';

const phone = testPhone();
const road = botRoad(phone);

interface Road {
  strategy: string;
  field: string;
  value: string;
  sends: object;
  /** Of the strategies that ask for coins first. */
  coin?: string;
  /** How long a back-test is asked to be. */
  days?: string;
  /** The button of a notice before the first launch. */
  notice?: string;
}

const CTA = {coin: 'BTC', days: '30 days', notice: 'Continue'};

test.each<Road>([
  {strategy: 'Spot Supertrend', field: 'ATR Period', value: '9', sends: {trend: {trendPeriod: 9}}},
  {strategy: 'Spot DMA', field: 'Slow Period', value: '260', sends: {trend: {slowPeriod: 260}}},
  {strategy: 'Spot AI Beta', field: 'Support Period', value: '12', sends: {trend: {shortBarLeft: 12}}},
  {strategy: 'Spot Momentum', field: 'Take Profit', value: '4', sends: {profit: [4]}},
  {strategy: 'Futures Supertrend', field: 'Take Profit', value: '4', sends: {profit: [4]}},
  {strategy: 'Futures DMA', field: 'Fast Period', value: '90', sends: {trend: {fastPeriod: 90}}},
  {strategy: 'Futures AI Beta', field: 'Resistance Period', value: '12', sends: {trend: {longBarLeft: 12}}},
  {strategy: 'Futures Momentum', field: 'Keltner Period', value: '21', sends: {trend: {periodKC: 21}}},
  {strategy: 'Spot CTA', field: 'Max Orders', value: '3', sends: {orderCount: 3}, ...CTA},
  {strategy: 'Futures CTA', field: 'Max Orders', value: '3', sends: {orderCount: 3}, ...CTA},
])(
  '$strategy is launched, changed, followed, stopped, tested and launched again as it was',
  async ({strategy, field, value, sends, coin, days, notice}) => {
    await phone.openSignedIn('idle@korvane.test');
    await road.openForm(strategy, coin);
    const {kind} = await road.launch(notice);
    await phone.advance(20 * 3600);
    await road.openBot(/BTC/);
    expect(await road.edit(field, value)).toMatchObject(sends);
    await road.readLog(strategy);
    await road.seePoster();
    await road.stop();
    await phone.press('Launch again');
    await phone.button('Backtest').waitFor();
    await phone.loaded();
    await road.seeBackTest(days);
    expect(await road.launch()).toMatchObject({kind, ...sends});
  },
);
