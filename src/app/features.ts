import {forThisAccount} from '../core/accountGuard';
import {loadOrTell} from '../core/helpers/loadOrTell';
import type {Features} from '../core/registry';
import {HomeController} from '../market/prices/HomeController';

/** The first prices are asked for at once. Any other feature is loaded when it is first needed, so that it doesn't slow down the start. */
export const FEATURES: Features = {
  loadFirstPrices: () => HomeController.getInitNewPricesService(),
  loadGuideVideos: async () => (await import('../inbox/entryLoads')).loadGuideVideos(),
  loadNewFeedback: async () => (await import('../inbox/entryLoads')).loadNewFeedback(),
  loadUnreadChats: async () => (await import('../inbox/entryLoads')).loadUnreadChats(),
  pushJump: async (message) => (await import('./pushJump')).pushJump(message),
  delKey: async (key, done) => (await forThisAccount(loadOrTell(import('../apikeys/delKey'))))?.delKey(key, done),
  openBoundKey: async () => (await forThisAccount(loadOrTell(import('../apikeys/openBoundKey'))))?.openBoundKey(),
};
