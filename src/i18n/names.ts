/** The names of things that the service and the settings know by an id. */
import type {StrategyID} from '../core/tables/enums';
import {textOr, unknownWord} from './lookup';
import type {TextKey} from './textKey';

/** Fails the type check while a strategy has no name. */
const strategyKey = (id: StrategyID): TextKey => `trade_strategy_name_${id}`;

export const strategyName = (id: number): string => textOr(strategyKey(id), unknownWord());

/** An exchange that the tables lack goes by its id. */
export const exchangeName = (id: string): string => textOr(`my_${id}`, id);

/** Each language is named in its own words. */
export const languageName = (code: string): string => textOr(code, code);

export const riskPreferenceName = (level: number): string => textOr(`trade_bot_partiality${level}`, unknownWord());
