/**
 * Describes the networks for deposits and withdrawals as fixed data, with a status from CHANNEL
 * for each.
 */
export const CHANNEL = {USABLE: 1, PAUSED: 2, WITHDRAWN: -1} as const;

/**
 * `channelKey` comes from `value`, not from `label`: 'Tron' gives 'tron_addr'. The limits of Tron
 * and Polygon also stand in the withdraw fields below, so change both.
 */
const channel = (label: string, network: string, value: string, status: number, minWithdraw: number, fee: number) => ({
  label,
  network,
  value,
  channelKey: `${value.toLowerCase()}_addr`,
  status,
  minWithdraw,
  networkFee: fee,
});

/** The networks that carry deposits and withdrawals, as the configuration tells them. */
export const PAY_CHANNELS = {
  withdrawMin: 2,
  withdrawFee: 0.2,
  withdrawMinTron: 20,
  withdrawFeeTron: 2,
  payChannelList: [
    channel('TRC20', 'TRX', 'Tron', CHANNEL.USABLE, 20, 2),
    channel('Polygon', 'MATIC', 'Polygon', CHANNEL.USABLE, 2, 0.2),
    channel('Arbitrum One', 'ARB', 'Arbitrum', CHANNEL.PAUSED, 5, 0.5),
    channel('ERC20', 'ETH', 'Ethereum', CHANNEL.WITHDRAWN, 50, 8),
  ],
  polygonChannel: CHANNEL.USABLE,
  tronChannel: CHANNEL.USABLE,
};
