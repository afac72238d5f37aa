import {store} from '../core/registry';
import {getDefaultParams} from '../core/store/slices/indicatorFactor';
import {checkIndicatorRuler} from './checkIndicatorRuler';
import {parseIndicatorArr, type ConditionTree, type OpenCloseType} from './conditionTree';
import type {EditorHandle} from './editors/ConditionSection';
import {nameOfRow} from './editors/ParameterSets';
import {getIndicatorParamKey, parseIndicatorParams} from './params/descriptors';

/**
 * Whether each indicator of an editor keeps the rule between two of its parameters. A broken one is told, brings its
 * indicator forward, and gets the focus to the parameter that it names last.
 */
export function keepsRules(editor: EditorHandle, tree: ConditionTree, scene: OpenCloseType): boolean {
  const definitions = getDefaultParams(store.getState());
  const rows = parseIndicatorArr(tree).map(({leftValue: {id}}) => ({
    indicatorLongId: id,
    indicatorName: nameOfRow(id) ?? '',
  }));
  const judged = Object.entries(editor.currIndicatorSignal).filter(([id]) => !editor.hasOwnSet(id));
  return checkIndicatorRuler(rows, Object.fromEntries(judged), definitions, ({index, rightKey}) => {
    const name = rows[index]!.indicatorName;
    const named = parseIndicatorParams(definitions, name, scene).find(
      ({paramName}) => `${name}_${paramName}` === rightKey,
    );
    editor.SetSelectedIndex(index);
    setTimeout(() => named && editor.textInputRef[getIndicatorParamKey(named, scene)]?.focus(), 0);
  });
}
