/** A test for the type check, never run: it fails when a line under `@ts-expect-error` compiles. */
import {getCurrentRouteName, rootNavigate} from '../../core/navigation';
import type {VORobots} from '../../model/VORobots';
import type {ScreenProps} from '../../ui/navigationTypes';
import type {Route} from '../routes';

export function wrongNavigation({navigation}: ScreenProps<'TradeLog'>, robot: VORobots, page: 'Login' | 'ShareBot') {
  rootNavigate('TradeGridBotDetail', {info: robot, title: 'Grid'});
  // @ts-expect-error: no such route
  rootNavigate('TradeLogs');
  // @ts-expect-error: no such route
  if (getCurrentRouteName() === 'TradeLogs') return;
  // @ts-expect-error: the bot is required
  navigation.push('TradeGridBotDetail');
  // @ts-expect-error: a form takes a strategy, not a running bot
  navigation.navigate('TradeGridBot', {info: robot});
  // @ts-expect-error: no such parameter
  rootNavigate('MySet', {info: robot});
  // @ts-expect-error: one of the two routes needs a bot
  rootNavigate(page, {invite_code: 'ABCDEF'});
  // @ts-expect-error: a sign-in can't lead to a route that needs parameters
  rootNavigate('Login', {nextRouteName: 'Scanner'});
  // @ts-expect-error: a parameter of another route
  navigation.getParam('url');
  // @ts-expect-error: a bot's id is a number
  navigation.getParam('strategy', 0) satisfies string;
  // @ts-expect-error: a bot's id is a number
  navigation.setParams({strategy: '7'});
}

export const wrongScreen: Route<ScreenProps<'MySet'>> = {
  // @ts-expect-error: that screen reads a bot, which this route doesn't give
  load: () => import('../../bots/grid/TradeGridBotDetail'),
};
