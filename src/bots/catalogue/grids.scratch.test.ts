/*
 * Drives the classic and the funnel grid form through random edits and checks that a launch sends
 * what the form showed. Each seed picks a mode and 30 steps, in which fields are typed or
 * committed, suggestions are answered or fail, and coins and limit types change. Before each
 * confirm the visible texts are saved, and the request that goes out is compared with them. A
 * confirm that sends nothing isn't a failure.
 */
import {suggest} from '../../../sandbox/world/suggestions';
import {openForm, settled} from '../testing';
import {TradeClassicGridController} from '../grid/classic/TradeClassicGridController';
import {TradeFunnelGridController} from '../grid/funnel/TradeFunnelGridController';
import {priceText} from '../grid/prices';

/**
 * The state is cut to 31 bits and scaled to a fraction. Equal seeds give equal runs, so a failing
 * seed can be repeated alone.
 */
function rng(seed: number) { return () => { seed = (seed * 1103515245 + 12345) & 0x7fffffff; return seed / 0x7fffffff; }; }
const PRICES: any = {BTCUSDT: 60000.12, ETHUSDT: 3000, DOGEUSDT: 0.123456, PEPEUSDT: 0.00000769};
let launches = 0;
/**
 * An empty field counts as 0, as the checks expect of the body.
 */
const n = (t: string) => Number(t || 0);
describe.each(['classic', 'funnel'])('%s', (family) => {
test.each(Array.from({length: 2500}, (_, i) => i))('seed %d', async (seed) => {
  // The multiplier sets neighbouring seeds far apart, and the first five draws are thrown away.
  const r = rng(seed * 104729 + 7); for (let i = 0; i < 5; i++) r();
  // A value listed more than once is drawn more often: "answer" fills 3 of the 12 places among the
  // actions.
  const pick = <T,>(...a: T[]) => a[Math.floor(r() * a.length)]!;
  const mode = pick('new', 'copy', 'edit', 'batch', 'several');
  const params: any = mode === 'edit' ? {type: 2, detailInfo: {id: 7}} : mode === 'copy' ? {isCopyInfo: true} : mode === 'batch' || mode === 'several' ? {isBatch: true} : {};
  const isClassic = family === 'classic';
  const symbols = mode === 'several' ? ['BTCUSDT', 'PEPEUSDT'] : ['BTCUSDT'];
  const {form, desk} = isClassic
    ? openForm<any>(TradeClassicGridController as any, {kind: 2, symbols, usdt: 20, orderCount: 20, interval: 2, profit: mode === 'new' ? [] : [1.555], equiratio: 1, low: 40000.123, high: 70000.999, USDTLimit: 400, profitCall: 0.2}, params)
    : openForm<any>(TradeFunnelGridController as any, {kind: 5, symbols, USDTLimit: mode === 'edit' ? 830.5 : 830, margin: mode === 'new' ? [] : [40], usdt: 332, threshold: 1.5, low: 40000.123, orderCount: 20}, params);
  const f: any = form;
  const opened = f.opened;
  const log: string[] = [];
  // Index of the oldest request without an answer; requests are answered once each, in the order
  // they were asked.
  let answered = 0;
  // Includes texts that are no plain number, such as an empty one, "1.2.3" and ".", besides
  // amounts far too small or large for some fields.
  const amounts = ['', '16', '20', '25,5', '1.2.3', '9', '500', '3', '0.5', '0', '1.3', '2', '70000', '.', '5.', '40', '7.777', '0.805', '61000.555', '0.13579', '1000', '850'];
  const fields = isClassic ? ['usdt', 'orderCount', 'interval', 'high', 'low', 'profitCall', 'marginCall', 'gain', 'lost'] : ['total', 'share', 'interval', 'gain', 'lost'];
  for (let step = 0; step < 30; step++) {
    // With several coins no price range is typed, and the body must then carry 0 for the prices.
    const field = pick(...fields.filter((x) => mode !== 'several' || (x !== 'high' && x !== 'low')));
    const action = pick('type', 'commit', 'commit', 'answer', 'answer', 'answer', 'fail', 'coin', 'gainType', 'lostType', 'launch', 'launch');
    let text = pick(...amounts);
    // Shares stay in a plausible range: a draw of 0.5 gives 10 + 35 = 45.
    if (field === 'share') text = String(10 + Math.floor(r() * 70));
    log.push(`${action} ${field} ${text}`);
    if (action === 'type') f[field].type(text);
    else if (action === 'commit') f[field].commit(text);
    else if (action === 'answer' || action === 'fail') {
      await settled();
      if (desk.asked.length > answered) {
        const body = desk.asked[answered++]!;
        // suggest works on a copy, so it can't alter the request that desk has recorded.
        const a = suggest(body.kind, JSON.parse(JSON.stringify(body)), {exchange: 'binance', symbols: body.symbols, price: PRICES[body.symbols[0]], atr: 2, freeSpot: 5000, freeFutures: 0});
        await desk.answer(action === 'fail' ? undefined : a.swicthParam, a as any);
      }
    } else if (action === 'coin') { if (mode !== 'edit' && mode !== 'several') f.chooseCoin(pick('ETH', 'DOGE', 'BTC', 'PEPE')); }
    else if (action === 'gainType') f.chooseGainType(pick(...(mode === 'several' ? [1] : [1, 2])));
    else if (action === 'lostType') f.chooseLostType(pick(...(mode === 'several' ? [1] : [1, 2])));
    else {
      // Taken before confirm, because the comparison needs the texts as they stood at that moment.
      const s: any = {coin: f.symbolName, gt: f.gainType, lt: f.lostType, floor: f.floor, total: isClassic ? f.total : undefined};
      for (const name of fields) s[name] = f[name].text;
      const decline = f.decline;
      // Emptied in place, so that the search below finds only what this launch sends.
      desk.sent.length = 0; desk.toasts.length = 0;
      await f.confirm();
      const sent = desk.sent.find(([p]: any) => /create|update/.test(p));
      if (!sent) continue;
      launches++;
      // An edit is laid over the opened record, so fields that it doesn't send are checked with
      // their former values.
      const body: any = mode === 'edit' ? {...JSON.parse(JSON.stringify(opened)), ...sent[1]} : sent[1];
      const coins = mode === 'edit' || !f.isBatch ? body.symbols : body.assets.flatMap((x: any) => x.symbols);
      // True when the number equals the text or is cut to it: 1.234 passes for "1.23". Otherwise
      // it returns both values as a string, which toBe(true) then prints.
      const close = (got: number, shown: string, cut: (v: number) => string) => Number(shown || 0) === got || cut(got) === shown || `${cut(got)}!${shown}`;
      const two = (v: number) => v.toFixed(2);
      try {
        expect(Object.values(sent[1]).includes(null)).toBe(false);
        expect(coins).toEqual(mode === 'several' ? symbols : [`${s.coin}USDT`]);
        // The chosen type is the index, so type 2 compares gainPrice2 with the typed text.
        expect([body.gainPrice, body.gainLimit, body.gainPrice2][s.gt]).toBe(n(s.gain));
        expect([body.lostPrice, body.lostLimit, body.lostPrice2][s.lt]).toBe(n(s.lost));
        if (isClassic) {
          expect([body.usdt, body.orderCount, body.profitCall, body.marginCall]).toEqual([n(s.usdt), n(s.orderCount), n(s.profitCall), n(s.marginCall)]);
          expect(close(body.profit[0], s.interval, two)).toBe(true);
          if (mode !== 'several') { expect(close(body.high, s.high, priceText)).toBe(true); expect(close(body.low, s.low, priceText)).toBe(true); }
          else expect([body.high, body.low]).toEqual([0, 0]);
          expect(Math.round(body.USDTLimit)).toBe(s.total);
          // A precision of -1 lets the two differ by less than 5.
          expect(body.USDTLimit).toBeCloseTo(body.usdt * body.orderCount, -1);
        } else {
          expect(Math.floor(body.USDTLimit)).toBe(n(s.total));
          expect(body.margin).toEqual([n(s.share)]);
          expect(body.threshold).toBe(n(s.interval));
          // The first order is the share of the total: 830 at 40 percent is 332. The tolerance
          // leaves room for rounding to whole units.
          expect(Math.abs(body.usdt - (body.USDTLimit * body.margin[0]) / 100)).toBeLessThanOrEqual(0.51);
          if (mode !== 'several') expect(priceText(body.low)).toBe(s.floor); else expect(body.low).toBe(0);
        }
        void decline;
      } catch (e) { const {trend, op, ...rest} = sent[1]; (globalThis as any).F = ((globalThis as any).F ?? 0) + 1; if ((globalThis as any).F < 12) console.log(family, mode, log.join(' | '), JSON.stringify(s), JSON.stringify(Object.fromEntries(Object.entries(rest).filter(([, v]) => v && v !== '' && (v as any).length !== 0))), String(e).slice(0, 500)); throw e; }
    }
  }
});
});
afterAll(() => console.log('launches', launches));
