/*
 * Registers the app's feature groups, one call for each, on the single `Routes` object it is
 * handed. Nothing is returned: the routes exist only as an effect of these calls, so a group whose
 * call is removed here is no longer added by this function.
 */
import type {Routes} from '../api';
import {addAccounts} from './accounts';
import {addBacktests} from './backtests';
import {addBots} from './bots';
import {addChats} from './chats';
import {addConfiguration} from './configuration';
import {addFeedback} from './feedback';
import {addInbox} from './inbox';
import {addKeys} from './keys';
import {addMarket} from './market';
import {addSharing} from './sharing';
import {addSignals} from './signals';
import {addStrategies} from './strategies';
import {addTrades} from './trades';
import {addWallet} from './wallet';
import {addWarnings} from './warnings';

export function addFeatures(routes: Routes): void {
  addConfiguration(routes);
  addAccounts(routes);
  addInbox(routes);
  addChats(routes);
  addFeedback(routes);
  addWarnings(routes);
  addMarket(routes);
  addKeys(routes);
  addStrategies(routes);
  addBots(routes);
  addTrades(routes);
  addSignals(routes);
  addBacktests(routes);
  addSharing(routes);
  addWallet(routes);
}
