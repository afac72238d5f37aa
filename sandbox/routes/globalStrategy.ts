import {ok, type Routes} from '../api';

export function addGlobalStrategy(routes: Routes): void {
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
