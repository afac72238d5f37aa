/** The networks that carry deposits and withdrawals, as the configuration tells them. */
export const PAY_CHANNELS = {
  withdrawMin: 2,
  withdrawFee: 0.2,
  withdrawMinTron: 20,
  withdrawFeeTron: 2,
  payChannelList: [
    {name: 'Polygon', channel: 'Polygon', min: 2, fee: 0.2, state: 1},
    {name: 'Tron', channel: 'Tron', min: 20, fee: 2, state: 1},
  ],
  polygonChannel: 1,
  tronChannel: 1,
};
