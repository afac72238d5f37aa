/*
 * Sends each listed strategy through the same life on one road: open the form for BTC, launch and
 * change the robot, back-test it and launch it again. The order matters, as the last launch is
 * compared with the `kind` and the change that `liveThrough` brought about.
 */
import {botRoad} from './botRoad';
import {testPhone} from './phone';

const phone = testPhone();
const road = botRoad(phone);

// `sends` is what the typed `value` must become in the request, so 45 in Positions/Grid is
// expected as `usdt: 45`. The rest of a row goes to `liveThrough` as it is, `notice` included
// where a row has one.
test.each([
  {strategy: 'Spot AI Grid', field: 'Positions/Grid', value: '45', sends: {usdt: 45}},
  {strategy: 'Spot Classic Grid', field: 'Grid Count', value: '12', sends: {orderCount: 12}},
  {strategy: 'Spot Infinity Grid', field: 'Grid Interval', value: '2.5', sends: {threshold: 2.5}},
  {strategy: 'Spot Funnel Grid', field: 'Grid Interval', value: '2.5', sends: {threshold: 2.5}},
  {strategy: 'Futures AI Grid', field: 'Grid Count', value: '15', sends: {orderCount: 15}, notice: 'Continue'},
  {strategy: 'Spot AI DCA', field: 'Max Orders', value: '5', sends: {orderCount: 5}},
  {strategy: 'Futures AI DCA', field: 'Max Orders', value: '5', sends: {orderCount: 5}},
])('$strategy is launched, changed, followed, stopped and launched again as it was', async ({sends, ...life}) => {
  await phone.openSignedIn('idle@korvane.test');
  await road.openForm(life.strategy, 'BTC');
  const {kind, changes} = await road.liveThrough(life);
  expect(changes).toMatchObject(sends);
  await road.see(/^Chg:/);
  await road.backTest();
  // The second launch must still carry the changed value.
  expect(await road.launch()).toMatchObject({kind, ...sends});
});
