/*
 * Picks the explorer by the transfer's network and appends the transaction hash, escaped for use
 * in an address.
 */
import {settings} from '../../platform/settings';
import {CHAIN_NETWORK_TYPE} from '../../core/tables/enums';
import type {withDrawalRecord} from '../../model/walletRecords';

/** The page of a transfer in its network's block explorer. */
export function transactionUrl({type, txhash}: Pick<withDrawalRecord, 'type' | 'txhash'>): string {
  const hash = encodeURIComponent(txhash);
  if (type === CHAIN_NETWORK_TYPE.PLOYGON) return `${settings.polygonExplorerUrl}/tx/${hash}`;
  if (type === CHAIN_NETWORK_TYPE.TRON) return `${settings.tronExplorerUrl}/#/transaction/${hash}`;
  // The fallback: each type not matched above ends here, so a further network needs its own branch
  // before this line.
  return `${settings.arbitrumExplorerUrl}/${hash}`;
}
