/**
 * A change of several bots sends for each one what its own form would: the form itself works it out, opened without a
 * screen, from a wish in the field that a person would type it into.
 */
import {forThisAccount} from '../../core/accountGuard';
import {Logger} from '../../core/helpers/Logger';
import {numberText} from '../../core/helpers/amounts';
import {mul} from '../../core/helpers/decimals';
import type {BotFormRoute, RouteParams} from '../../core/routeParams';
import {StrategyWindowType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {botKinds} from '../../core/tables/strategyKinds';
import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {RespWrite} from '../../net/writes';
import type {BaseController, FormNavigation} from '../BaseController';
import {fieldCheck} from '../checks';
import {means} from '../fieldMeanings';
import type {NumberField} from '../NumberField';
import type {Amounts} from '../orderSize';
import {changedKeys, copyValue, type RecordKey} from '../recordKeys';

interface Fields {
  /** The size of an order, or the total. */
  size: NumberField;
  /** How many orders there are, where people set it. */
  count?: NumberField;
  /** An edit of it lets the service fit the rest to all parameters; without it that of the number does. */
  fitting?: NumberField;
}

/** What can refuse with its range alone. */
const LABELS: Partial<Record<RecordKey, TextKey>> = {
  usdt: 'muti_first_amount',
  qty: 'muti_first_amount',
  USDTLimit: 'trade_plan_expenditure',
  high: 'trade_bot_high',
  low: 'trade_bot_low',
};

type OwnForm = Fields & {form: BaseController};
type Open = (navigation: FormNavigation) => OwnForm;

const opener =
  <Form extends BaseController>(
    Controller: new (navigation: FormNavigation) => Form,
    fieldsOf: (form: Form) => Fields,
  ) =>
  (navigation: FormNavigation): OwnForm => {
    const form = new Controller(navigation);
    return {form, ...fieldsOf(form)};
  };

/** By the page that edits the bot. A form is loaded when it is first needed, as its page is. */
const forms: Partial<Record<BotFormRoute, (record: VOStrategy) => Promise<Open>>> = {
  async TradeMartingaleBot({isSpot}) {
    if (isSpot) {
      const {TradeBotSpotController} = await import('../martingale/TradeBotSpotController');
      return opener(TradeBotSpotController, ({usdt, ladder}) => ({size: usdt, count: ladder.orderCount}));
    }
    const {TradeBotFutureController} = await import('../martingale/TradeBotFutureController');
    return opener(TradeBotFutureController, ({quantity, ladder}) => ({size: quantity, count: ladder.orderCount}));
  },
  async TradeGridBot() {
    const {TradeGridController} = await import('../grid/TradeGridController');
    return opener(TradeGridController, ({usdt, orderCount}) => ({size: usdt, count: orderCount}));
  },
  async TradeClassicGridBot() {
    const {TradeClassicGridController} = await import('../grid/classic/TradeClassicGridController');
    return opener(TradeClassicGridController, ({usdt, orderCount}) => ({size: usdt, count: orderCount}));
  },
  async TradeFunnelGridBot() {
    const {TradeFunnelGridController} = await import('../grid/funnel/TradeFunnelGridController');
    return opener(TradeFunnelGridController, ({total, interval}) => ({size: total, fitting: interval}));
  },
  async Rebalancing() {
    const {RebalancingCustomController} = await import('../rebalancing/RebalancingCustomController');
    return opener(RebalancingCustomController, ({total}) => ({size: total}));
  },
  async TradeDualGridBot() {
    const {TradeDualGridController} = await import('../dualGrid/TradeDualGridController');
    return opener(TradeDualGridController, ({usdt, orderCount}) => ({size: usdt, count: orderCount}));
  },
  async TradeConvergenceDCA() {
    const {TradeConvergenceDCAController} = await import('../convergence/TradeConvergenceDCAController');
    return opener(TradeConvergenceDCAController, ({usdt, ladder}) => ({size: usdt, count: ladder.orderCount}));
  },
  async TradeBetaBot() {
    const {TradeBotBetaController} = await import('../trend/TradeBotBetaController');
    return opener(TradeBotBetaController, ({quantity, orderCount}) => ({size: quantity, count: orderCount}));
  },
  async TradeSpotCTABot() {
    const {TradeBotCTASpotController} = await import('../cta/TradeBotCTASpotController');
    return opener(TradeBotCTASpotController, ({usdt, orderCount}) => ({size: usdt, count: orderCount}));
  },
};

/** What a running bot is to be like. */
export interface Wish {
  /** Of these amounts its form takes the one that it asks for: dollars, a quantity, or the total. */
  amounts?: Amounts;
  orderCount?: number;
  /** Another bot's parameters, in a record that has this bot's own money. */
  parameters?: VOStrategy;
}

const SMALL_GROWTH = 1.05;

/** The price has moved since the amount was reckoned, and the smallest order may have grown by a step. */
function sizeText(amount: number, {rule}: NumberField): string {
  const least = rule.range?.().min ?? 0;
  return numberText(amount < least && least < mul(amount, SMALL_GROWTH) ? least : amount);
}

function enter({amounts, orderCount, parameters}: Wish, {size, count, fitting = count}: Fields): void {
  if (amounts) size.commit(sizeText(amounts[size.rule.keys[0] as keyof Amounts] as number, size));
  if (orderCount !== undefined) count?.commit(numberText(orderCount));
  if (parameters) fitting?.commitRecord();
}

/**
 * The form was opened with the other bot's parameters: from here on they are edits of the running one's. Gives those
 * that no input holds.
 */
function editTo(parameters: VOStrategy, running: VOStrategy, form: BaseController): RecordKey[] {
  const edits = changedKeys(running, parameters);
  const opened = form.orginInfo!;
  form.orginInfo = running.cloneTo();
  for (const key of changedKeys(parameters, opened)) {
    // What neither record tells, the service has filled in: nobody has changed it.
    if (!edits.includes(key) && !means(key, 'workedOut')) copyValue(opened, form.orginInfo, key);
  }
  form.edited(edits, true);
  return edits.filter((key) => !form.hasInput(key) && !means(key, 'workedOut'));
}

/** A range says nothing without its field, which a person would have before him. */
function named(reason: string, {faulty, record, symbolName}: BaseController): string {
  const key = faulty?.rule.keys[0];
  const label = key && LABELS[key];
  if (!label || reason !== LANAGER_STR(...fieldCheck(faulty, 'update').text())) return reason;
  const isInCoins = key === 'qty' || (key === 'USDTLimit' && !record.isSpot);
  return `${LANAGER_STR(label)} (${isInCoins ? symbolName : 'USDT'}): ${reason}`;
}

const refusal = (failure: string): RespWrite => Object.assign(new RespWrite(), {failure});

/** What a change would make of a running bot. Nothing has been sent yet. */
export interface Proposal {
  /** The record that the bot will have; nothing when it is as wished already, or its form refuses. */
  edited?: VOStrategy;
  /** Why its form refuses. */
  failure?: string;
  /** Sends the change as it was worked out. A refusal is in the result; a bot that is as wished needs no request. */
  send: () => Promise<RespWrite>;
}

export const refused = (failure: string): Proposal => ({failure, send: async () => refusal(failure)});
export const asWished: Proposal = {send: async () => Object.assign(new RespWrite(), {code: ErrorCode.OK})};

const loaderOf = ({kind}: VOStrategy) => forms[botKinds[kind]?.edit ?? 'CreateSignalRobot'];

/** Opens the bot's own form without a screen; nothing when its code couldn't be loaded. */
async function openUnseen(
  load: NonNullable<ReturnType<typeof loaderOf>>,
  params: RouteParams<BotFormRoute>,
  {isFocused, refused: hear}: Required<Pick<FormNavigation, 'isFocused' | 'refused'>>,
): Promise<OwnForm | undefined> {
  // A form that is opened for the next user would send the change in his name.
  const open = await forThisAccount(load(params.info)).catch((error: unknown) => {
    Logger.Error(`A form was not loaded: ${String(error)}`);
    return undefined;
  });
  const own = open?.({
    getParam: ((name: keyof typeof params, fallback: unknown) =>
      params[name] ?? fallback) as FormNavigation['getParam'],
    isFocused,
    goBack: () => {},
    popToTop: () => {},
    refused: hear,
  });
  own?.form.initzation();
  return own;
}

/**
 * Works out what a running bot's own form would change, or gives in `failure` why that refuses. Shows nothing, so that the
 * person can look at it before it is sent. What isn't wanted any more once the service has suggested the parameters, the
 * form refuses.
 */
export async function proposeAsItsForm(robot: VORobots, wish: Wish, isWanted = () => true): Promise<Proposal> {
  const {strategy} = robot;
  const load = loaderOf(strategy);
  if (!load) return refused(LANAGER_STR('common_noopen'));
  const reasons: string[] = [];
  const params = {info: wish.parameters ?? strategy, detailInfo: robot, type: StrategyWindowType.EDIT};
  const own = await openUnseen(load, params, {isFocused: isWanted, refused: (reason) => reasons.push(reason)});
  if (!own) return refused(LANAGER_STR('common_part_not_loaded'));
  const {form} = own;
  const reason = () => named(reasons[0] ?? LANAGER_STR('trade_bot_suggestion_needed'), form);
  const change = await form.workOut(() => {
    const unasked = wish.parameters ? editTo(wish.parameters, strategy, form) : [];
    enter(wish, own);
    // The question that has just gone out may lack them: its answer must not bring the service's own.
    if (unasked.length > 0) form.edited(unasked, true);
  });
  if (!change?.send) {
    form.dispose();
    return change ? asWished : refused(reason());
  }
  const {edited, send} = change;
  return {edited, send: async () => (await send().finally(() => form.dispose())) ?? refusal(reason())};
}

/** What a new bot's own form would launch now with these parameters; nothing when it gets no answer. */
export async function launchOfItsForm(info: VOStrategy, isFocused = () => true): Promise<VOStrategy | undefined> {
  const load = loaderOf(info);
  const own = load && (await openUnseen(load, {info, isCopyInfo: true}, {isFocused, refused: () => {}}));
  return own?.form.proposeLaunch().finally(() => own.form.dispose());
}
