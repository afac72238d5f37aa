/** What the service works out of an indicator's parameters, such as its bands. It is only shown, and nobody's change. */
import type {ParamsMap} from '../model/signals/signalRecords';
import {nameOfRow} from './editors/ParameterSets';
import type {DefaultParamsMap} from './factors';
import type {ParamSet} from './params/descriptors';

const figuresOf = (id: string, defaults: DefaultParamsMap): string[] =>
  (defaults[nameOfRow(id) ?? '']?.range ?? []).flatMap(({name, read}) => (read ? [name] : []));

/** A set as text, without the figures and the percentage that is suggested beside an exit's own. */
export function choicesIn(id: string, set: ParamSet | undefined, defaults: DefaultParamsMap): string | undefined {
  const figures = ['percentage2', ...figuresOf(id, defaults)];
  return JSON.stringify(set, (name, value) => (figures.includes(name) ? undefined : value));
}

/** The sets of a running robot, with the figures of now. */
export const withNewFigures = (own: ParamsMap, suggested: ParamsMap, defaults: DefaultParamsMap): ParamsMap =>
  Object.fromEntries(
    Object.entries(own).map(([id, set]) => {
      const news = figuresOf(id, defaults).map((name) => [name, suggested[id]?.[name] ?? set[name]]);
      return [id, {...set, ...Object.fromEntries(news)}];
    }),
  );
