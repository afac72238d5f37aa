import {loadOrTell} from '../../core/helpers/loadOrTell';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {rootNavigate} from '../../core/navigation';
import {NIM_APPMODEL, NIM_COMMONMANAGER, store} from '../../core/registry';
import type {BotDetailRoute, BotFormRoute} from '../../core/routeParams';
import {
  CTAGainLostType,
  GainLostName,
  SMART_TYPE,
  StrategyGainLostType,
  StrategyID,
  StrategyType,
} from '../../core/tables/enums';
import {
  botKinds,
  coinSeparatorOfKind,
  kindHasAI,
  severalCoinKinds,
  strategyGuideKeys,
  strategyIdOfKind,
} from '../../core/tables/strategyKinds';
import {LANAGER_STR, unknownWord} from '../../i18n/lookup';
import {strategyName} from '../../i18n/names';
import type {TextKey} from '../../i18n/textKey';
import type {VOStrategy} from '../../model/VOStrategy';
import {Toast} from '../Toast';
import {CommonPickers} from './CommonPickers';

/** Futures list some coins by the thousand: "1000PEPE". */
const FUTURES_PREFIX = '1000';

type LimitField = 'gainPrice' | 'gainLimit' | 'gainPrice2' | 'lostPrice' | 'lostLimit' | 'lostPrice2';
type Limits = Pick<VOStrategy, LimitField>;
/** The field that holds a limit, by the limit's type. */
type FieldsByType = Readonly<Record<number, LimitField | undefined>>;

const GAIN_FIELDS: FieldsByType = {
  [StrategyGainLostType.PRICE]: 'gainPrice',
  [StrategyGainLostType.LIMIT]: 'gainLimit',
  [StrategyGainLostType.PRICE2]: 'gainPrice2',
};
const LOST_FIELDS: FieldsByType = {
  [StrategyGainLostType.PRICE]: 'lostPrice',
  [StrategyGainLostType.LIMIT]: 'lostLimit',
  [StrategyGainLostType.PRICE2]: 'lostPrice2',
};

/** Empties the fields of the other types; an unknown type changes nothing. */
function changeLimit<P extends Limits>(fields: FieldsByType, value: number, type: number, parameters: P): P {
  const chosen = fields[type];
  if (!chosen) return parameters;
  const others = Object.values(fields).map((field) => [field, 0]);
  return Object.assign(parameters, Object.fromEntries(others), {[chosen]: value});
}

const LIMIT_TYPE_KEYS: Readonly<Record<number, TextKey | undefined>> = {
  [StrategyGainLostType.PRICE]: 'trade_bot_by_price',
  [StrategyGainLostType.LIMIT]: 'trade_bot_by_amount',
  [StrategyGainLostType.PRICE2]: 'trade_bot_by_price2',
};
const ATR_TYPE_KEYS: Readonly<Record<number, TextKey | undefined>> = {
  [CTAGainLostType.PERCENT]: 'precent_loss',
  [CTAGainLostType.ATR]: 'atr_loss',
};
const DESCRIPTION_WORDS: Readonly<Record<number, 'percent' | 'total' | 'price' | undefined>> = {
  [StrategyGainLostType.PRICE]: 'percent',
  [StrategyGainLostType.LIMIT]: 'total',
  [StrategyGainLostType.PRICE2]: 'price',
};

const textOf = (key: TextKey | undefined): string => (key === undefined ? '' : LANAGER_STR(key));
const symbolUnit = (): string => store.getState().common.symbolUnit;

/**
 * What the pages of all bots ask alike: the name, pages and guide of a kind of bot, and how a
 * take-profit and a stop-loss are held.
 */
export class StrategySettings extends CommonPickers {
  // Kinds of bots

  /** The page that creates or edits a bot of the kind; nothing for a kind without one. */
  getKindNewEditPage(kind: number): BotFormRoute | undefined {
    return botKinds[kind]?.edit;
  }

  /** The page of a running bot of the kind. */
  getKindDetailPage(kind: number): BotDetailRoute | undefined {
    return botKinds[kind]?.detail;
  }

  /** True for the kinds whose strategy id depends on who chose the parameters. */
  chheckIsHasAI(kind: number): boolean {
    return kindHasAI(kind);
  }

  /** The strategy id of a kind. */
  getKind(kind: number, smart = 1): number | undefined {
    return strategyIdOfKind(kind, smart);
  }

  getKindName(kind: number, smart = 1): string {
    // The one kind without an id is the spot form of this strategy.
    const id = kind === StrategyType.StrategySpotRBreaker ? StrategyID.RBreaker : strategyIdOfKind(kind, smart);
    return id === undefined ? unknownWord() : this.getStrategyName(id);
  }

  getStrategyName(strategyId: number): string {
    return strategyName(strategyId);
  }

  /** What stands between the coins of a bot. */
  getSymbolSplitStrByKind(kind: number): string {
    return coinSeparatorOfKind(kind);
  }

  getSymbolSplitStrById(strategyId: number): string {
    return strategyId === StrategyID.Rebalancing ? '|' : '/';
  }

  /** The pair title of a bot: BTC/USDT, or the coins of a bot that holds several. */
  getTitleNameByKind(symbol: string, kind: number): string {
    const title = severalCoinKinds.includes(kind)
      ? UtilsEx.getSymbolName(symbol).replaceAll('/', coinSeparatorOfKind(kind))
      : `${symbol.replace(/USDT/gi, '')}/${symbolUnit()}`;
    return kind > StrategyType.FUTURE_VALUE ? title.replaceAll(FUTURES_PREFIX, '') : title;
  }

  /** Whether the catalogue offers the strategy. */
  getIsOpenById(strategyId: number): boolean {
    return NIM_APPMODEL.HomeState.strategyList.some(({id}) => id === strategyId);
  }

  /** Opens the poster of a bot; only bots with suggested parameters have one. */
  genPoster(info: VOStrategy): void {
    if (info.smart === SMART_TYPE.AI) rootNavigate('Poster', {info});
    else Toast.show(LANAGER_STR('trade_bot_ai_noedit'));
  }

  getStrategyGuideURL(strategyId: number): string | undefined {
    const links: Record<string, string | undefined> = NIM_COMMONMANAGER.docConfig;
    return links[strategyGuideKeys[strategyId] ?? 'dca'] || links.dca;
  }

  // Take-profit and stop-loss

  /** Refuses a take-profit price that isn't above the price, and a stop-loss price that isn't below it. 0 is none. */
  checkGainLostLimit(
    gainType: number,
    gainValue: number,
    lostType: number,
    lostValue: number,
    price: number,
    tell: (text: string) => void = Toast.show,
  ): GainLostName {
    if (gainType === StrategyGainLostType.PRICE2 && gainValue > 0 && gainValue <= price) {
      tell(LANAGER_STR('trade_bot_profit_price_morethan', price, symbolUnit()));
      return GainLostName.GAIN_LIMIT;
    }
    if (lostType === StrategyGainLostType.PRICE2 && lostValue >= price) {
      tell(LANAGER_STR('trade_bot_lost_price_lessthan', price, symbolUnit()));
      return GainLostName.LOST_LIMIT;
    }
    return GainLostName.NULL;
  }

  /** Stores a newly entered take-profit under its type. */
  gainLimitChange<P extends Limits>(value: number, type: number, parameters: P): P {
    return changeLimit(GAIN_FIELDS, value, type, parameters);
  }

  /** Stores a newly entered stop-loss under its type. */
  lostLimitChange<P extends Limits>(value: number, type: number, parameters: P): P {
    return changeLimit(LOST_FIELDS, value, type, parameters);
  }

  /** Stores the stop of a trend bot: a multiple of the ATR, or a percentage. */
  atrLostLimitChange<P extends Pick<VOStrategy, 'trend' | 'margin'>>(value: number, type: number, parameters: P): P {
    const isAtr = type === CTAGainLostType.ATR;
    if (isAtr || type === CTAGainLostType.PERCENT) {
      parameters.trend.atrMult = isAtr ? value : 0;
      parameters.margin = [isAtr ? 0 : value];
    }
    return parameters;
  }

  getGainLostLimitMsg(type: number): string {
    return textOf(LIMIT_TYPE_KEYS[type]);
  }

  geAtrLostLimitMsg(type: number): string {
    return textOf(ATR_TYPE_KEYS[type]);
  }

  getGainDescMsg(type: number): string {
    const word = DESCRIPTION_WORDS[type];
    return textOf(word && `trade_strategy_gain_${word}_desc`);
  }

  getLostDescMsg(type: number): string {
    const word = DESCRIPTION_WORDS[type];
    return textOf(word && `trade_strategy_lost_${word}_desc`);
  }

  getGainLostUnitSymbol(type: number, unit = 'u'): string {
    return type === StrategyGainLostType.PRICE ? '%' : unit;
  }

  getGainLostLimitPickerData(types: readonly number[]): string[] {
    return types.map((type) => this.getGainLostLimitMsg(type));
  }

  getAtrLostLimitPickerData(types: readonly number[]): string[] {
    return types.map((type) => this.geAtrLostLimitMsg(type));
  }

  showGainLostTypePicker(types: readonly number[], preset: string[], done: (type: number) => void): void {
    void this.pickType(types, this.getGainLostLimitPickerData(types), preset, done);
  }

  showAtlLostTypePicker(types: readonly number[], preset: string[], done: (type: number) => void): void {
    void this.pickType(types, this.getAtrLostLimitPickerData(types), preset, done);
  }

  private async pickType(
    types: readonly number[],
    pickerData: string[],
    selectedValue: string[],
    done: (type: number) => void,
  ): Promise<void> {
    const wheels = await loadOrTell(import('../pickers/ExPicker'));
    const choice = await wheels?.ExPicker({pickerData, selectedValue});
    const type = types[choice?.pickedIndex[0] ?? -1];
    if (type !== undefined) done(type);
  }
}
