/** A chain network that carries deposits and withdrawals, with the value of each field that the service leaves out. */
export const NO_CHANNEL = {
  /** Its name in texts. */
  label: '',
  /** Its id in a withdrawal. */
  network: '',
  /** A `CHAIN_NETWORK_TYPE`, which tells what its addresses look like. */
  value: '',
  /** The field of the wallet that holds the user's address on it. */
  channelKey: '',
  /** A `CHANNELSTATE`. */
  status: 0,
  minWithdraw: 0,
  networkFee: 0,
};

export type PayChannel = typeof NO_CHANNEL;
