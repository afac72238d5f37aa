/*
 * Takes the poster through refused, empty and good answers, and checks after them that the
 * strategy name, the bots and the link still describe the same offer.
 */
import {screen} from '@testing-library/react-native';

import {press, sentTo, testPages} from '../../auth/testing';
import {NIM_CFG} from '../../core/config';
import {NIM_APPMODEL} from '../../core/registry';
import {answer, chooseRow} from '../../personal/testing';
import PosterPage from './PosterPage';

const pages = testPages();
const PATH = 'v1/genPoster';

test('name, bots and link of the poster always belong together', async () => {
  NIM_APPMODEL.AuthState.userInfo.ownInvite = 'ME';
  // The catalogue is filled beforehand, so the strategy list can open without a request for it.
  NIM_APPMODEL.HomeState.parseStrategyList({data: [{id: 13, kind: 6, smart: 1}]});
  const hasLink = (ids: string, mode: number) =>
    screen.getByLabelText(`${NIM_CFG.pro.inviteUrl}cloneRobots?ids=${ids}&code=ME&state=${mode}`);
  await pages.open(PosterPage);
  // Six bots come, but a principal of 500 shows five, which is why the link below ends at 5.
  await answer(PATH, {data: [1, 2, 3, 4, 5, 6].map((id) => ({id, kind: 1, symbols: ['BTCUSDT']}))});
  await press('Principal');
  await chooseRow('500 USDT');

  for (const outcome of [{code: 7}, {data: []}]) {
    await press('Strategies');
    await chooseRow('AI Grid(Spot)');
    await answer(PATH, outcome);
    screen.getByText('AI DCA(Spot)');
  }
  await press('Running Mode');
  await chooseRow('Single');
  await answer(PATH, {code: 7});
  // The new mode reaches the link although the load that followed it was refused.
  hasLink('1_2_3_4_5_', 2);

  await press('Strategies');
  await chooseRow('AI Grid(Spot)');
  await answer(PATH, {data: [{id: 9, kind: 6, symbols: ['ETHUSDT']}]});
  hasLink('9_', 2);
  screen.getByText('AI Grid(Spot)');
  expect(screen.getAllByText('---')).toHaveLength(3);
  // After two vain tries with 13, the change of mode asks for 8 again, the strategy still on show.
  expect(sentTo(PATH).map(({json}) => json.kind_id)).toEqual([8, 13, 13, 8, 13]);
});
