import type {Routes} from '../api';
import {addAccounts} from './accounts';
import {addBacktests} from './backtests';
import {addBots} from './bots';
import {addConfiguration} from './configuration';
import {addInbox} from './inbox';
import {addKeys} from './keys';
import {addMarket} from './market';
import {addSharing} from './sharing';
import {addSignals} from './signals';
import {addStrategies} from './strategies';
import {addTrades} from './trades';
import {addWallet} from './wallet';

export function addFeatures(routes: Routes): void {
  addConfiguration(routes);
  addAccounts(routes);
  addInbox(routes);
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
