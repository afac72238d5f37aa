/*
 * Serves an account's signals: listing, creating, changing, pausing, deleting and reading their
 * log. Creating and changing pass the same test, which wants sensible conditions that no other
 * signal of the account has. Requests that concern bots are handed to the signal bot functions, by
 * kind on creation and by id on change. Signals stand newest first in the account's list. They
 * move on only when asked, so the list route advances them to the present before it reads their
 * records.
 */
import {listOf, numberOf, ok, pageOf, result, type Body, type MemberCall, type Routes} from '../api';
import {RESULT} from '../world/codes';
import {makesSense} from '../world/conditions';
import {FACTORS, factorRecord} from '../world/factors';
import {DELISTED, PAUSED, Signal} from '../world/signals';
import {SIGNAL_BOTS} from '../world/strategy';
import {launchSignalBots, modifySignalBot} from './signalBots';

/**
 * Two signals are the same when these fields give the same text; any other field may differ
 * without making them distinct. The order of keys inside the parameters counts, as JSON keeps it.
 */
const essence = ({assets, period, enterExpr, enterParams, enterSide, exitExpr, exitParams}: Body) =>
  JSON.stringify([assets, period, enterExpr, enterParams, enterSide, exitExpr, exitParams]);

/** Why these conditions can't stand beside the other signals; 0 when they can. */
function refusal(conditions: Body, others: Signal[]): number {
  // Conditions that make no sense are refused first, so a duplicate is reported only for valid
  // ones.
  if (!makesSense(conditions)) return RESULT.BAD_PARAMETER;
  return others.some((other) => essence(other.conditions) === essence(conditions)) ? RESULT.DUPLICATE_BOT : RESULT.OK;
}

function createSignal(body: Body, {world, account}: MemberCall) {
  const code = refusal(body, account.signals);
  if (code !== RESULT.OK) return result(code);
  const [{symbol, exName}] = listOf<Body>(body.assets);
  const signal = new Signal(world, body, symbol, exName, world.clock.seconds);
  // The new signal goes to the front, which keeps the list newest first.
  account.signals.unshift(signal);
  return ok({id: signal.id});
}

/** One path changes signals and signal bots; the id tells which is meant. */
function modify({id, ...changes}: Body, call: MemberCall) {
  const {signals} = call.account;
  const signal = signals.find((entry) => entry.id === numberOf(id));
  // An id that belongs to no signal is tried as a bot's, and modifySignalBot answers if there is
  // none either.
  if (!signal) return modifySignalBot(numberOf(id), changes, call);
  // The signal itself is left out, or a change that doesn't touch its essence would be refused as
  // its own duplicate.
  const others = signals.filter((entry) => entry !== signal);
  // The test sees the conditions as they would be after the change, but the signal receives only
  // the changes, and only once they are accepted.
  const code = refusal({...signal.conditions, ...changes}, others);
  if (code === RESULT.OK) signal.change(changes);
  return result(code);
}

export function addSignals(routes: Routes): void {
  routes.post('v2/as/auth/factor/list', ({pageNum, quantity, kind}) => {
    const rows = FACTORS.filter((row) => !kind || row.kind === numberOf(kind));
    return ok({data: pageOf(rows, pageNum, numberOf(quantity, 200)).map(factorRecord)});
  });

  routes.post('v2/as/signal/robot/ls', ({factorKind}, {world, account}) => {
    // Whatever stands in its conditions, a signal of the form is an indicator signal.
    if (!account || numberOf(factorKind, 3) !== 3) return ok({data: []});
    const hasBot = (symbol: string) =>
      account.bots.some(({strategy}) => SIGNAL_BOTS.has(strategy.kind) && strategy.symbols.includes(symbol));
    // Advancing comes before the records are made, so that they show the state at the current
    // time.
    for (const signal of account.signals) signal.advance(world.clock.seconds);
    return ok({data: account.signals.map((signal) => signal.record(hasBot(signal.symbol)))});
  });

  routes.member('v2/as/signal/robot/create', (body, call) =>
    SIGNAL_BOTS.has(numberOf(body.kind)) ? launchSignalBots(body, call) : createSignal(body, call),
  );
  routes.member('v2/as/signal/robot/modify', modify);

  // Here 1 deletes, 2 pauses and 0 resumes; running bots are paused on another path.
  routes.member('v2/as/signal/robot/pause', ({ids, enable}, {world, account}) => {
    // Unknown ids are passed over as long as one of them is found.
    const wanted = account.signals.filter(({id}) => listOf(ids).map(Number).includes(id));
    if (wanted.length === 0) return result(RESULT.NO_SUCH_BOT);
    // The whole selection is checked before anything changes: one delisted signal refuses a pause
    // or a resumption for all. Deleting stays possible.
    if (numberOf(enable) !== 1 && wanted.some(({stopKind}) => stopKind === DELISTED))
      return result(RESULT.BAD_PARAMETER);
    // The loop runs over the filtered copy, so removing entries from the account's list doesn't
    // make it skip any.
    for (const signal of wanted) {
      if (numberOf(enable) === 1) account.signals.splice(account.signals.indexOf(signal), 1);
      else signal.rest(numberOf(enable) === 2 ? PAUSED : 0, world.clock.seconds);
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
      // A page without entries is answered without the data field, not with an empty list.
      const data = pageOf(entries, pageNum);
      return ok(data.length > 0 ? {data} : {});
    },
  );
}
