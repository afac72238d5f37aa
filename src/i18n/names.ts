/** The names of things that the service and the settings know by an id. */
import {textOr, unknownWord} from './lookup';

export const strategyName = (id: number): string => textOr(`trade_strategy_name_${id}`, unknownWord());

/** An exchange that the tables lack goes by its id. */
export const exchangeName = (id: string): string => textOr(`my_${id}`, id);

/** Each language is named in its own words. */
export const languageName = (code: string): string => textOr(code, code);

export const riskPreferenceName = (level: number): string => textOr(`trade_bot_partiality${level}`, unknownWord());
