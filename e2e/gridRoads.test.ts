import {botRoad} from './botRoad';
import {testPhone} from './phone';

const phone = testPhone();
const road = botRoad(phone);

test.each([
  {strategy: 'Spot AI Grid', field: 'Positions/Grid', value: '45', sends: {usdt: 45}},
  {strategy: 'Spot Classic Grid', field: 'Grid Count', value: '12', sends: {orderCount: 12}},
  {strategy: 'Spot Infinity Grid', field: 'Grid Interval', value: '2.5', sends: {threshold: 2.5}},
  {strategy: 'Spot Funnel Grid', field: 'Grid Interval', value: '2.5', sends: {threshold: 2.5}},
  {strategy: 'Futures AI Grid', field: 'Grid Count', value: '15', sends: {orderCount: 15}, notice: 'Continue'},
  {strategy: 'Spot AI DCA', field: 'Max Orders', value: '5', sends: {orderCount: 5}},
  {strategy: 'Futures AI DCA', field: 'Max Orders', value: '5', sends: {orderCount: 5}},
])(
  '$strategy is launched, changed, followed, stopped and launched again as it was',
  async ({strategy, field, value, sends, notice}) => {
    await phone.openSignedIn('idle@korvane.test');
    await road.openForm(strategy, 'BTC');
    const {kind} = await road.launch(notice);
    await phone.advance(20 * 3600);
    await road.openBot(/BTC/);
    expect(await road.edit(field, value)).toMatchObject(sends);
    await road.readLog(strategy);
    await road.seePoster();
    await road.stop();
    await phone.press('Launch again');
    await road.see(/^Chg:/);
    await road.backTest();
    expect(await road.launch()).toMatchObject({kind, ...sends});
  },
);
