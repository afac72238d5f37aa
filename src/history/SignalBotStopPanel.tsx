/*
 * Prepares what is particular to a signal bot and leaves the drawing to StoppedPanel: a function
 * that builds the groups of parameters, and the entry and exit conditions to show as well. Both
 * kinds of condition are read from the same op, with the default parameters from the store. A
 * private copy hides the parameters of its conditions and can't be unfolded.
 */
import {useEffect, useState} from 'react';

import {parameter, type Parameter} from '../bots/detail/figures';
import {isPrivateCopy} from '../bots/detail/privateCopy';
import {dollars, numberText} from '../core/helpers/amounts';
import {useAppSelector} from '../core/store/hooks';
import {getDefaultParams} from '../core/store/slices/indicatorFactor';
import {loadMissingCatalogue} from '../signals/factorCatalogue';
import {genOpenSide} from '../signals/indicatorNames';
import {ConditionTitle} from '../signals/read/ConditionTitle';
import {EntryIndicatorRead, ExitIndicatorRead} from '../signals/read/IndicatorRead';
import {StoppedPanel} from './StoppedPanel';
import {settingText, type ShownRecord} from './stoppedTexts';

/** A stopped signal bot, on spot or futures, with the conditions on which it traded. */
export function SignalBotStopPanel({record}: {record: ShownRecord}) {
  const {strategy, symbol} = record;
  const {op} = strategy;
  const defaultParams = useAppSelector(getDefaultParams);
  const [showDetailAvage, setShowDetailAvage] = useState(false);
  // The conditions are drawn by the catalogue.
  useEffect(loadMissingCatalogue, []);

  // A record may come without sides. The empty list then leads to the "=Auto" text.
  const sides = op.openSide ?? [];
  const isPrivate = isPrivateCopy(strategy);
  // There is something to unfold only from two sides on. With sides A and B the closed row passes
  // just A to genOpenSide, and the open one passes both.
  const fold =
    sides.length > 1 && !isPrivate
      ? {isOpen: showDetailAvage, toggle: () => setShowDetailAvage(!showDetailAvage)}
      : undefined;
  // The caller supplies cover, through which the period and the sides pass, while quantity,
  // leverage and state stay readable. The amount is rounded up to whole dollars, so 100.2 shows as
  // 101. A leverage of 0 gets no entry.
  const parameters = (_record: ShownRecord, cover: (text: string) => string): Parameter[][] => [
    [
      parameter(
        'trade_bot_usdt',
        `${numberText(op.qty)} ${symbol.replace('USDT', '')}\n(${dollars(Math.ceil(op.usdt), 0)})`,
      ),
      parameter('kline_period', cover(op.period)),
      ...(op.leverage > 0 ? [parameter('trade_bot_leverage_adjust', `${numberText(op.leverage)}X`)] : []),
    ],
    [
      parameter('trade_bot_state', settingText(`trade_bot_state_${op.state}`)),
      {...parameter('signal_enter_side', cover(genOpenSide(openSides(sides, showDetailAvage)))), fold},
    ],
  ];
  const info = {indicatorInfo: op as object, defaultParams};
  return (
    <StoppedPanel
      record={record}
      body={{cause: 'trade_bot_voume_status', hasCover: true, parameters}}
      more={
        <>
          <ConditionTitle title="entry_conditions" />
          <EntryIndicatorRead info={info} isHideParams={isPrivate} />
          <ConditionTitle title="exit_conditions" />
          <ExitIndicatorRead info={info} isHideParams={isPrivate} />
        </>
      }
    />
  );
}

/** Folded, only the first one shows. Without any the text is "=Auto". */
const openSides = (sides: string[], isOpen: boolean): string[] =>
  sides.length === 0 ? [''] : isOpen ? sides : sides.slice(0, 1);
