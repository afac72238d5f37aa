import {listOf, numberOf, ok, pageOf, result, type Body, type MemberCall, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {coinOf, symbolRecord} from '../world/coins';
import {FACTORS, factorNamed, factorRecord} from '../world/factors';
import {launch} from '../world/launch';
import {Signal} from '../world/signals';
import {isSpot, SIGNAL_BOTS} from '../world/strategy';

/** A signal bot carries its conditions whole, beside the figures that all bots have. */
function launchSignalBots(body: Body, {world, account}: MemberCall) {
  const codes = listOf<Body>(body.assets).map((asset) => {
    const {leverage, kind, period, qty, usdt, state, orderCount, followId = 0, commission_rate = 0} = body;
    const op = {...body, assets: [asset]};
    const record = {
      leverage,
      kind,
      period,
      qty,
      usdt,
      state,
      orderCount,
      followId,
      commission_rate,
      side: isSpot(kind) ? 0 : 2,
      op,
      assets: [asset],
    };
    return launch(world, account, record, listOf<string>(asset.symbol ?? asset.symbols));
  });
  return result(codes.find((code) => code !== RESULT.OK) ?? (codes.length > 0 ? RESULT.OK : RESULT.BAD_PARAMETER));
}

function createSignal(body: Body, {world, account}: MemberCall) {
  const [asset] = listOf<Body>(body.assets);
  const symbol = String(asset?.symbol ?? '');
  if (!coinOf(symbol) || !body.enterExpr) return result(RESULT.BAD_PARAMETER);
  const same = ({conditions}: Signal) =>
    JSON.stringify([conditions.assets, conditions.enterExpr, conditions.exitExpr, conditions.period]) ===
    JSON.stringify([body.assets, body.enterExpr, body.exitExpr, body.period]);
  if (account.signals.some(same)) return result(RESULT.DUPLICATE_BOT);
  const signal = new Signal(world, body, symbol, String(asset.exName ?? 'bnf'), world.clock.seconds);
  account.signals.unshift(signal);
  return ok({id: signal.id});
}

function modify({id, ...changes}: Body, {world, account}: MemberCall) {
  const signal = account.signals.find((entry) => entry.id === numberOf(id));
  if (signal) {
    signal.change(changes);
    return ok();
  }
  const bot = account.bots.find((entry) => entry.id === numberOf(id));
  if (!bot) return result(RESULT.NO_SUCH_BOT);
  // The amount of an order follows its quantity: positions are increased by a part of it.
  if (changes.qty && changes.qty !== bot.strategy.qty) {
    changes.usdt ??= Number((numberOf(changes.qty) * world.market.price(bot.strategy.symbols[0])).toFixed(2));
  }
  const {leverage, period, qty, usdt, state, orderCount} = changes;
  const given = Object.entries({leverage, period, qty, usdt, state, orderCount}).filter(
    ([, value]) => value !== undefined && value !== null,
  );
  Object.assign(bot.strategy, Object.fromEntries(given), {op: {...(bot.strategy.op as object), ...changes}});
  return ok();
}

/** Fills the parameters that a condition lacks; what a person set stays. */
function completed(params: unknown): Record<string, object> {
  const entries = Object.entries((params ?? {}) as Record<string, Body>);
  return Object.fromEntries(
    entries.map(([name, record]) => [name, {...factorNamed(record?.des)?.defaults, ...record}]),
  );
}

export function addSignals(routes: Routes): void {
  routes.post('v2/as/auth/factor/list', ({pageNum, quantity, kind}) => {
    const rows = FACTORS.filter((row) => !kind || row.kind === numberOf(kind));
    return ok({data: pageOf(rows, pageNum, numberOf(quantity, 200)).map(factorRecord)});
  });

  routes.member('v2/as/signal/robot/ls', ({factorKind}, {world, account}) => {
    const hasBot = (symbol: string) =>
      account.bots.some(({strategy}) => SIGNAL_BOTS.has(strategy.kind) && strategy.symbols.includes(symbol));
    const wanted = account.signals.filter(({factor}) => factor.kind === numberOf(factorKind, 3));
    for (const signal of wanted) signal.log(world.clock.seconds);
    return ok({data: wanted.map((signal) => signal.record(hasBot(signal.symbol)))});
  });

  routes.member('v2/as/signal/robot/create', (body, call) =>
    SIGNAL_BOTS.has(numberOf(body.kind)) ? launchSignalBots(body, call) : createSignal(body, call),
  );
  routes.member('v2/signal/trading/create', launchSignalBots);
  routes.member('v2/as/signal/robot/modify', modify);

  // Here 1 deletes, 2 pauses and 0 resumes; running bots are paused on another path.
  routes.member('v2/as/signal/robot/pause', ({ids, enable}, {account}) => {
    const wanted = account.signals.filter(({id}) => listOf(ids).map(Number).includes(id));
    if (wanted.length === 0) return result(RESULT.NO_SUCH_BOT);
    for (const signal of wanted) {
      if (numberOf(enable) === 1) account.signals.splice(account.signals.indexOf(signal), 1);
      else signal.setPaused(numberOf(enable) === 2);
    }
    return ok();
  });

  routes.member('v2/as/signal/robot/info', ({id}, {account}) => {
    const signal = account.signals.find((entry) => entry.id === numberOf(id));
    return signal ? ok(signal.record(false)) : result(RESULT.NO_SUCH_BOT);
  });
  routes.member('v2/as/signal/robot/alert', createSignal);

  routes.member(
    'v2/as/auth/signal/log',
    ({pageNum, startTime, robotID, factorIDs, symbol, orderKinds}, {world, account}) => {
      const entries = account.signals
        .flatMap((signal) => signal.log(world.clock.seconds))
        .filter((entry) => entry.createdAt >= numberOf(startTime))
        .filter((entry) => !robotID || entry.robotID === numberOf(robotID))
        .filter((entry) => !factorIDs || listOf(factorIDs).map(Number).includes(entry.factorID))
        .filter((entry) => !symbol || entry.symbol === symbol)
        .filter((entry) => !orderKinds || listOf(orderKinds).map(Number).includes(entry.orderKind))
        .sort((one, other) => other.createdAt - one.createdAt);
      return ok({data: pageOf(entries, pageNum)});
    },
  );

  routes.post('v2/nas/auth/signal/ind/default', ({exName, symbol, symbols}, {world}) => {
    const coin = coinOf(String(symbol ?? listOf(symbols)[0] ?? ''));
    if (!coin) return result(RESULT.BAD_PARAMETER);
    const spot = String(exName ?? '').endsWith('s');
    const {min_qty, min_qty_future} = symbolRecord('binance', coin);
    const min = spot ? min_qty : min_qty_future;
    const price = world.market.price(coin.name);
    const shared = {leverage: spot ? 0 : 5, orderCount: 1};
    return ok({
      defaults: {
        ...shared,
        state: 1,
        min,
        price,
        qty: Number((Math.ceil(100 / price / min) * min).toFixed(8)),
        orderCountLimit: {max: 10, min: 1, step: 1},
        factorsBatch: {
          ...shared,
          usdt: 100,
          period: '30m',
          enterExpr: 'open(L_8_2_FALSE_0_0_SuperTrend) != ""',
          enterParams: completed({L_8_2_FALSE_0_0_SuperTrend: {des: 'SuperTrend'}}),
          exitExpr: 'close(L_6_2_FALSE_0_0_TrailingLoss) != ""',
          exitParams: completed({L_6_2_FALSE_0_0_TrailingLoss: {des: 'TrailingLoss'}}),
        },
      },
    });
  });
  routes.post('v2/nas/auth/signal/price/default', () =>
    ok({
      change: 3,
      changeRange: [0.1, 100],
      rising: 3,
      risingRange: [0.1, 100],
      dropping: 3,
      droppingRange: [0.1, 100],
    }),
  );

  routes.post('v2/as/signal/ai_parameters', ({enterParams, exitParams, ...body}) =>
    ok({
      data: {
        ...body,
        openSide: body.openSide ?? [],
        enterParams: completed(enterParams),
        exitParams: completed(exitParams),
      },
    }),
  );

  routes.post('v2/nas/signal/global_strategy_get', ({kind, type_action}, {account}) => {
    const held = account?.globalStrategies.get(`${kind}/${type_action}`);
    return ok(held ?? {strategy: '', action: 0, action_value: 0});
  });
  routes.member('v2/nas/signal/setup_global_strategy', (body, {account}) => {
    const strategy = typeof body.strategy === 'string' ? body.strategy : JSON.stringify(body.strategy ?? {});
    account.globalStrategies.set(`${body.kind}/${body.type_action}`, {...body, strategy});
    return ok();
  });
}
