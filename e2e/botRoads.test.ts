/*
 * Sends ten strategies through the same life: form, launch, edit, stop, and the next launch. Each
 * row names the edit and the part of a request that has to carry it. That part is looked for
 * twice, in the request of the edit and in that of the second launch, so a bot launched again must
 * have kept the change.
 */
import {botRoad, type Life} from './botRoad';
import {testPhone} from './phone';

const phone = testPhone();
const road = botRoad(phone);

interface Road extends Life {
  /**
   * Only the fields named here are compared, but a list has to match as a whole: [4] doesn't match
   * [4, 5].
   */
  sends: object;
  /** Of the strategies that ask for coins first. */
  coin?: string;
  /** How long a back-test is asked to be. */
  days?: string;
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
  async ({sends, coin, days, ...life}) => {
    await phone.openSignedIn('idle@korvane.test');
    await road.openForm(life.strategy, coin);
    const {kind, changes} = await road.liveThrough(life);
    expect(changes).toMatchObject(sends);
    // The road ends with the tap on "Launch again", so the form may still be opening.
    await phone.button('Backtest').waitFor();
    await phone.loaded();
    await road.seeBackTest(days);
    // The kind has to equal that of the first launch.
    expect(await road.launch()).toMatchObject({kind, ...sends});
  },
);
