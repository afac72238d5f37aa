/** The parameters on the page of a running convergence bot, row by row. */
import {dollars, numberText} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {LANAGER_STR, textOr, unknownWord} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {aiModeOf, followSettingsOf, leverageOf, limitsOf, parameter, riskOf} from '../detail/figures';
import type {Cell} from '../detail/ParameterCard';
import {entryAt, levelOf, nextMarginPrice, nextProfit} from '../ladder/nextOrder';
import type {ConvergenceDetail} from './ConvergenceDetail';
import {LegSides} from './LegSides';

/** In place of what only a further order would need. */
const NO_FURTHER_ORDER = '------';

export function convergenceParameters(bot: ConvergenceDetail): Cell[][] {
  const {robot, strategy, firstSymbolName, secSymbolName} = bot;
  const level = levelOf(robot);
  const last = robot.pcs.at(-1) ?? {p: 0, q: 0};
  const further = (value: string) => bot.ifPublic(robot.count < strategy.orderCount ? value : NO_FURTHER_ORDER);
  const nextOrder = (key: TextKey, value: string): Cell => ({
    label: LANAGER_STR(key),
    value: <NextOrder>{further(value)}</NextOrder>,
  });
  const wholeDollars = (usdt: number) => dollars(Math.ceil(usdt), 0);
  const nextPrice = UtilsEx.converToValidFixed(UtilsEx.transferToNumber(nextMarginPrice(robot, last.p)), 4);
  return [
    [parameter('trade_plan_expenditure', wholeDollars(strategy.USDTLimit)), riskOf(bot), leverageOf(bot)],
    [
      parameter('trade_bot_usdt', wholeDollars(strategy.usdt)),
      parameter('trade_bot_ordercount', `${robot.count}/${strategy.orderCount}`),
    ],
    [
      parameter('trade_bot_margin', further(`${numberText(entryAt(strategy.margin, level))}%`)),
      parameter('trade_bot_profit_title', `${numberText(nextProfit(robot))}%`),
    ],
    [
      {
        label: LANAGER_STR('trade_strategy_relative_side_title'),
        value: (
          <>
            {`${firstSymbolName}/\u200b${secSymbolName}\n`}(
            <LegSides side={strategy.side} style={{fontWeight: 'bold'}} />)
          </>
        ),
      },
      parameter('trade_bot_state', textOr(`trade_strategy_state_${strategy.state}`, unknownWord())),
      aiModeOf(bot),
    ],
    [
      parameter('trade_bot_multiply', further(numberText(entryAt(strategy.multiply, level)))),
      nextOrder('trade_bot_marginPrice', `${nextPrice} ${secSymbolName}`),
      nextOrder('trade_bot_marginAmount', dollars(mul(last.q, entryAt(strategy.multiply, level)))),
    ],
    ...followSettingsOf(bot),
    limitsOf(strategy),
  ];
}

function NextOrder({children}: {children: string}) {
  return <Text style={{color: useColours().mode2_bgcolor}}>{children}</Text>;
}
