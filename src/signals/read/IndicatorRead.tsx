/** A robot's conditions for looking at: the chips, and the comparison and the values of the selected one. */
import {useMemo, useState} from 'react';
import {View} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {parseEnterExitExpressionEx} from '../conditionReader';
import {OpenCloseType, parseIndicatorArr} from '../conditionTree';
import {comparisonOf} from '../editors/comparison';
import {ConditionChips} from '../editors/ConditionChips';
import type {DefaultParamsMap} from '../factors';
import {getIndicatorNameById} from '../indicatorNames';
import {parseIndicatorArrMap} from '../indicatorParams';
import type {Position} from '../params/paramTexts';
import {MultiIndicatorParamsRead, ReadLine, ReadValue} from './MultiIndicatorParamsRead';

/**
 * `indicatorInfo` holds the condition of both scenes side by side, and each of the two exports
 * reads only its own half, apart from `period`, which they share.
 */
interface IndicatorReadProps {
  info: {
    indicatorInfo: {
      enterExpr?: string;
      enterParams?: ParamsMap;
      exitExpr?: string;
      exitParams?: ParamsMap;
      period?: string;
    };
    defaultParams: DefaultParamsMap;
    /** The running robot, for the target prices of its exits. */
    robots?: Position;
  };
  /** The robot is a copy of one whose publisher keeps the parameters private. */
  isHideParams?: boolean;
}

export const EntryIndicatorRead = (props: IndicatorReadProps) => (
  <ConditionRead {...props} scene={OpenCloseType.OPEN} />
);
export const ExitIndicatorRead = (props: IndicatorReadProps) => (
  <ConditionRead {...props} scene={OpenCloseType.CLOSE} />
);

function ConditionRead({info, isHideParams, scene}: IndicatorReadProps & {scene: OpenCloseType}) {
  const {indicatorInfo, defaultParams} = info;
  // Only an exit passes the position on. An entry gets undefined, so its percentages show without
  // a target price even when `info.robots` is set.
  const [expression, sets, robots] =
    scene === OpenCloseType.OPEN
      ? [indicatorInfo.enterExpr, indicatorInfo.enterParams, undefined]
      : [indicatorInfo.exitExpr, indicatorInfo.exitParams, info.robots];
  // Parses again only when the expression's text changes, so a tap on a chip reuses the tree and
  // the details.
  const {tree, details} = useMemo(() => {
    const {master, detail} = parseEnterExitExpressionEx(expression);
    return {tree: master, details: parseIndicatorArrMap(detail)};
  }, [expression]);
  // An index into the rows of the tree. With no row at it, `row` is undefined and the chips stand
  // alone.
  const [selectedIndex, select] = useState(0);
  // Has to stay below the hooks: React needs the same hooks on each render, also when the
  // expression gives no tree.
  if (!tree) return null;
  const row = parseIndicatorArr(tree)[selectedIndex];
  // `leftValue.id` tells the row and finds its details here and its parameter set below, while
  // `leftValue.value` is the indicator's number, which gives the name and `indicatorID`. A
  // comparison with `all` shows that text alone, in place of sign and text.
  const comparison = row && comparisonOf(row, scene, isHideParams, details?.[row.leftValue.id]);
  const indicatorName = row && getIndicatorNameById(row.leftValue.value);
  return (
    <View>
      <ConditionChips tree={tree} selectedIndex={selectedIndex} onSelect={select} />
      {comparison && (
        <ReadLine label={LANAGER_STR('signal_custom_andor')}>
          <ReadValue>{comparison.all ?? `${comparison.sign} ${comparison.text}`}</ReadValue>
        </ReadLine>
      )}
      {indicatorName && (
        <MultiIndicatorParamsRead
          {...{indicatorName, defaultParams, robots, isHideParams}}
          indicatorID={Number(row.leftValue.value)}
          info={sets?.[row.leftValue.id]}
          openClose={scene}
          period={indicatorInfo.period}
        />
      )}
    </View>
  );
}
