/*
 * Opens the detail page of each bot kind against a fake server and follows one bot through its
 * life. The page first shows the bot passed by the route, then the server's figures, and goes back
 * once the list no longer holds the bot.
 */
import {cleanup, screen} from '@testing-library/react-native';
import {Provider} from 'react-redux';

import {runningBots} from '../bots/runningBots';
import {store} from '../core/registry';
import type {BotDetailRoute} from '../core/routeParams';
import {botKinds} from '../core/tables/strategyKinds';
import {ReqAction} from '../net/ReqAction';
import {FakeHttp} from '../net/testing/fakeHttp';
import {botOf, botReply, startTest} from '../trades/testing';
import {pass, renderScreen} from '../ui/testing';
import {ROUTES} from './routes';

beforeEach(() => {
  jest.useFakeTimers();
  startTest();
  // The list of running bots outlives a test, so it is emptied lest a page find the bot of the one
  // before.
  runningBots.forget();
});
afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

/** One kind for each page of a running bot. */
const kinds = new Map(Object.entries(botKinds).map(([kind, routes]) => [routes?.detail, Number(kind)]));
/**
 * Kinds that share a page fall together in the map, the last one staying. Kinds without a page
 * have the key undefined and drop out here.
 */
const pages = [...kinds].filter((entry): entry is [BotDetailRoute, number] => entry[0] !== undefined);

test.each(pages)('%s shows a bot of the kind %d as it is now, and goes when it has ended', async (route, kind) => {
  const bot = {id: 7, kind, strategy: {symbols: ['BTCUSDT', 'ETHUSDT']}};
  const {default: Page} = (await ROUTES[route].load()) as {default: any};
  const goBack = jest.fn();
  const info = botOf({...bot, gains: -3.43});
  const navigation = {
    getParam: (name: string) => (name === 'info' ? info : undefined),
    isFocused: () => true,
    addListener: () => ({remove() {}}),
    setOptions() {},
    goBack,
  };
  // Each source has its own figure: -3.43 comes from the route, 2.88 from the first reply and 5.17
  // from a later one.
  let gains = 2.88;
  let hasEnded = false;
  FakeHttp.answer = ({url}) =>
    url.endsWith(ReqAction.Robots) ? {code: 0, data: hasEnded ? [] : [botReply({...bot, gains})]} : {code: 0};
  renderScreen(
    <Provider store={store}>
      <Page navigation={navigation} />
    </Provider>,
  );
  expect(screen.getByText(/3\.43/)).toBeOnTheScreen();
  await pass(0);
  expect(screen.getByText(/2\.88/)).toBeOnTheScreen();
  gains = 5.17;
  await pass(5000);
  expect(screen.getByText(/5\.17/)).toBeOnTheScreen();
  hasEnded = true;
  await pass(5000);
  expect(goBack).toHaveBeenCalledTimes(1);
});
