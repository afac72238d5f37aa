import {listOf, numberOf, ok, pageOf, result, type Body, type MemberCall, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {coinOf} from '../world/coins';
import {FACTORS, factorRecord} from '../world/factors';
import {Signal} from '../world/signals';
import {SIGNAL_BOTS} from '../world/strategy';
import {launchSignalBots, modifySignalBot} from './signalBots';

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

/** One path changes signals and signal bots; the id tells which is meant. */
function modify({id, ...changes}: Body, call: MemberCall) {
  const signal = call.account.signals.find((entry) => entry.id === numberOf(id));
  if (!signal) return modifySignalBot(numberOf(id), changes, call);
  signal.change(changes);
  return ok();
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
}
