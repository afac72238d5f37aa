/** The figures among an indicator's parameters that the service works out, such as the bands. They are only shown. */
import {store} from '../../core/registry';
import {getDefaultParams} from '../../core/store/slices/indicatorFactor';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {nameOfRow} from '../../signals/editors/ParameterSets';
import type {ParamSet} from '../../signals/params/descriptors';

const figuresOf = (id: string): string[] =>
  (getDefaultParams(store.getState())[nameOfRow(id) ?? '']?.range ?? []).flatMap(({name, read}) =>
    read ? [name] : [],
  );

export function withoutFigures(id: string, set: ParamSet): ParamSet {
  const figures = figuresOf(id);
  return Object.fromEntries(Object.entries(set).filter(([name]) => !figures.includes(name)));
}

/** The sets of a running robot, with the figures of now. */
export const withNewFigures = (own: ParamsMap, suggested: ParamsMap): ParamsMap =>
  Object.fromEntries(
    Object.entries(own).map(([id, set]) => {
      const news = figuresOf(id).flatMap((name) =>
        suggested[id]?.[name] === undefined ? [] : [[name, suggested[id][name]]],
      );
      return [id, {...set, ...Object.fromEntries(news)}];
    }),
  );
