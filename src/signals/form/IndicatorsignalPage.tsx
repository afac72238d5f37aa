import {useEffect, useState} from 'react';

import {useAppSelector} from '../../core/store/hooks';
import {LANAGER_STR} from '../../i18n/lookup';
import {CornerButton} from '../../ui/kit/CornerButton';
import type {ScreenNavigation, ScreenProps} from '../../ui/navigationTypes';
import {parseEnterExitExpression} from '../conditionReader';
import {genIndicatorNames} from '../indicatorNames';
import {getSelectedIndicatorSignal} from '../signalSelectors';
import {IndicatorSignal} from './IndicatorSignal';
import {clearSelectedSignal} from './openSignal';
import {deleteSignal} from './signalWrites';

function editTitle(enterExpr: string): string {
  const names = genIndicatorNames(JSON.stringify(parseEnterExitExpression(enterExpr)));
  return LANAGER_STR('my_edit') + (names && ` (${names})`);
}

/** Creates a signal, or shows the selected one to be edited, resumed or deleted. */
export default function IndicatorsignalPage({navigation}: ScreenProps<'IndicatorsignalPage'>) {
  const selected = useAppSelector(getSelectedIndicatorSignal);
  const {id} = selected;
  const logInfo = id ? undefined : navigation.getParam('logInfo');
  const title = id ? editTitle(selected.factorConf.enterExpr) : LANAGER_STR('indicator_signal');
  useEffect(() => {
    navigation.setOptions({title, headerRight: id ? <SavedButtons id={id} navigation={navigation} /> : null});
  }, [navigation, id, title]);
  useEffect(() => clearSelectedSignal, []);
  const [starts, setStarts] = useState(0);
  const startAnew = () => setStarts((count) => count + 1);
  // The log can be opened from here and lead back with another signal, for which the form starts anew.
  return <IndicatorSignal key={`${id}-${logInfo?.id}-${starts}`} {...{navigation, selected, logInfo, startAnew}} />;
}

function SavedButtons({id, navigation}: {id: number; navigation: ScreenNavigation}) {
  // Pushed, as a log that is already open below may be about all signals.
  const gotoRecord = () => navigation.push('MyIndicatorSignalRecord', {signalRobotId: id});
  const onDeleteItem = async () => {
    if ((await deleteSignal(id)) && navigation.isFocused()) navigation.goBack();
  };
  return (
    <>
      <CornerButton icon="rechange_record" label="signal_record" onPress={gotoRecord} />
      <CornerButton icon="deleteIcon" label="trade_strategy_mutiplie_del" onPress={() => void onDeleteItem()} />
    </>
  );
}
