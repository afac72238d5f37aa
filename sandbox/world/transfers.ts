import {hashText} from './random';

/** A deposit or a withdrawal. */
export interface Transfer {
  id: number;
  action: 'Deposit' | 'Withdraw';
  address: string;
  amount: number;
  fee: number;
  /** The type of its network. */
  type: string;
  time: number;
  /** The chain never gives it more confirmations than these. */
  stuckAt?: number;
}

const NEEDED_CONFIRMATIONS = 50;
/** Seconds until a transfer is on its chain, and from one block to the next. */
const SENDING_TIME = 30;
const BLOCK_TIME = 6;

const hexOf = (seed: string, length: number): string =>
  Array.from({length: length / 8}, (_, part) => hashText(`${seed}/${part}`).toString(16).padStart(8, '0')).join('');

/** An address that looks right on a type of network, and leads nowhere. */
export function addressOf(type: string, seed: string): string {
  const hex = hexOf(`${type}/${seed}`, 40);
  return type === 'Tron' ? `T${hex.toUpperCase().replace(/0/g, 'N').slice(0, 33)}` : `0x${hex}`;
}

export const isAddress = (type: string, address: unknown): address is string =>
  typeof address === 'string' && (type === 'Tron' ? /^T[a-zA-Z1-9]{33}$/ : /^0x[\da-fA-F]{40}$/).test(address);

/** The transfer as its chain reports it at this moment. */
export function transferRecord({id, stuckAt = NEEDED_CONFIRMATIONS, ...transfer}: Transfer, now: number) {
  const onChain = now - transfer.time - SENDING_TIME;
  const confirms = Math.max(0, Math.min(Math.floor(onChain / BLOCK_TIME), stuckAt));
  return {
    ...transfer,
    confirms,
    txhash: onChain < 0 ? '' : (transfer.type === 'Tron' ? '' : '0x') + hexOf(`transfer/${id}`, 64),
    status: confirms === NEEDED_CONFIRMATIONS ? 'Success' : 'Pending',
  };
}
