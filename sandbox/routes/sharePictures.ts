/*
 * Draws a bot's or an order's result as a PNG and sends it. Both routes share one handler, which
 * finds the account by its session token and passes it to the drawing function with the body and
 * the time. A drawing function returns undefined when the id isn't among the account's own, and
 * the handler turns that into a code.
 */
import {numberOf, type Body} from '../api';
import type {Service} from '../server';
import type {Account} from '../world/accounts';
import {RESULT} from '../world/codes';
import {qualityOf} from '../world/quality';
import {sharePicture} from '../world/sharePicture';

const DAY = 86400;
/**
 * A minus comes with the number itself, so only the plus is added: 1.5 gives +1.50, and zero has
 * no sign.
 */
const signed = (value: number) => `${value > 0 ? '+' : ''}${value.toFixed(2)}`;

/** A bot's result since the start of a period. */
function botPicture(account: Account, {id, from_time}: Body, now: number): Buffer | undefined {
  const bot = account.allBots.find((entry) => entry.id === numberOf(id));
  if (!bot) return undefined;
  const since = numberOf(from_time);
  // Only orders of direction 2 and up carry a result, and the exchange fee comes off before the
  // figures are worked out.
  const gains = bot.orders
    .filter(({direction, time}) => direction >= 2 && time >= since)
    .map((order) => order.gains - order.exchange_fee);
  const {roi, sumGains, winPercent, closeCount} = qualityOf(gains, bot.invested);
  return sharePicture(bot.symbol.replace(/USDT/g, ''), [
    ['Days', String(Math.round((now - since) / DAY))],
    ['ROI', `${signed(roi)}%`],
    ['Profit', signed(sumGains)],
    ['Trades', String(closeCount)],
    ['Won', `${winPercent}%`],
  ]);
}

function orderPicture(account: Account, {id}: Body): Buffer | undefined {
  // Orders are kept by their bots, so the search goes through the bots of this account and no
  // others.
  const order = account.allBots.flatMap(({orders}) => orders).find((entry) => entry.id === numberOf(id));
  if (!order) return undefined;
  return sharePicture(order.symbol.replace(/USDT/g, ''), [
    ['Price', String(order.price)],
    ['Volume', String(order.quantity)],
    ['Profit', signed(order.gains)],
  ]);
}

/** Pictures that the service draws for sharing. What can't be drawn is answered as usual, with a code. */
export function addSharePictures(service: Service): void {
  const draw = (path: string, picture: (account: Account, body: Body, now: number) => Buffer | undefined) =>
    service.server.post(`/api/${path}`, async (request, reply) => {
      const {accounts, clock} = service.world;
      const token = (request.headers.authorization ?? '').replace(/^Bearer\s*/i, '');
      const account = token ? accounts.bySession(token) : undefined;
      // A token that fits no session is a 401. A request without any token goes on and ends in the
      // same code as an unknown bot.
      if (token && !account) return reply.status(401).send({code: 401});
      const drawn = account && picture(account, (request.body ?? {}) as Body, clock.seconds);
      // The image type is set only when there is a picture; otherwise the answer is plain JSON.
      return drawn ? reply.type('image/png').send(drawn) : {code: RESULT.NO_SUCH_BOT};
    });
  draw('v2/robot/shared', botPicture);
  draw('v2/order/shared', orderPicture);
}
