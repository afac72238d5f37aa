import {BaseBotDetail} from '../../bots/BaseBotDetail';
import {rootNavigate} from '../../core/navigation';
import {store} from '../../core/registry';
import type {SignalBackTestChange} from '../../core/routeParams';
import {getDefaultParams, getIndicatorFactors} from '../../core/store/slices/indicatorFactor';
import {updateSignalBackTestData} from '../../core/store/slices/signalBackTest';
import {StrategyWindowType} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {LANAGER_STR} from '../../i18n/lookup';
import {Op} from '../../model/Op';
import {changedFields} from '../../model/strategyChanges';
import type {ParamsMap} from '../../model/signals/signalRecords';
import type {VORobots} from '../../model/VORobots';
import type {VOStrategy} from '../../model/VOStrategy';
import {getBackTestDate} from '../../signals/backTest/getBackTestDate';
import {parseEnterExitExpression} from '../../signals/conditionReader';
import {nameOfRow} from '../../signals/editors/ParameterSets';
import {loadCatalogue} from '../../signals/factorCatalogue';
import {isFixedParamSignal} from '../../signals/indicatorNames';
import {cloneDataParams} from '../../signals/indicatorParams';
import {listOf, ruleHolds, type ParamSet, type SwingOrder} from '../../signals/params/descriptors';
import {signal_ai_parameters, type SignalSetup} from '../../signals/signalRequests';
import {SignalTools} from '../../signals/useSignalTools';
import {backTestFrame, KeptBackTest} from '../KeptBackTest';
import {quantityFor} from '../proposedQuantity';
import {conditionsOf} from '../conditionsOf';
import {rememberedFor, rememberFor} from '../remembered';

type Suggestion = Partial<Pick<Op, 'enterParams' | 'exitParams' | 'openSide'>>;

const isMissing = (value: unknown): boolean => value === undefined || value === null;

/** The values that the service adds to a set: figures that nobody can type, and what an old record lacks. */
function addedTo(own: ParamSet, suggested: ParamSet, des: string): ParamSet {
  const valuesByKey = Object.fromEntries(Object.entries(own).map(([name, value]) => [`${des}_${name}`, value]));
  const figures = getDefaultParams(store.getState())[des]?.range.flatMap(({name, type, read, readRuler}) => {
    if (isMissing(suggested[name])) return [];
    const isRuled = readRuler && ruleHolds(readRuler, des, valuesByKey);
    if (read || isRuled || isMissing(own[name])) return [[name, suggested[name]]];
    if (type !== 'priceswing') return [];
    const swings = listOf<SwingOrder>(suggested[name]);
    return [[name, listOf<SwingOrder>(own[name]).map((order, at) => (order?.auto_adjust && swings[at]) || order)]];
  });
  return Object.fromEntries(figures ?? []);
}

/** The robot runs on its own sets, so a suggestion replaces nothing that its owner has set. */
function merged(own: Op['enterParams'], suggested: Op['enterParams'] = {}): ParamsMap {
  const sets = Object.entries(own as ParamsMap).map(([id, set]) => {
    const des = nameOfRow(id);
    const other = (suggested as ParamsMap)[id];
    return [id, set && des && other && !isFixedParamSignal(des) ? {...set, ...addedTo(set, other, des)} : set];
  });
  return Object.fromEntries(sets) as ParamsMap;
}

/** The page of a running signal robot: its conditions, with the figures that follow from them, and its back-test. */
export class SignalBotDetail extends BaseBotDetail {
  /** The body of the back-test that the person waits for. */
  private awaited: object | undefined;
  /** Not part of the robot's record, as each refresh of the list replaces that. */
  private suggestion: Suggestion = {};
  /** The robot's own conditions that it is about. Another phone may change them under the open page. */
  private suggestedFor: ReturnType<typeof conditionsOf> | undefined;
  private isOpen = false;
  private readonly kept = new KeptBackTest();

  /** What the robot does, as the page shows it. */
  get op(): Op {
    const {op} = this.strategy;
    const isOutdated = changedFields(this.suggestedFor, op) !== undefined;
    const {enterParams, exitParams, openSide} = isOutdated ? {} : this.suggestion;
    return Object.assign(new Op(), op, {
      enterParams: merged(op.enterParams, enterParams),
      exitParams: merged(op.exitParams, exitParams),
      openSide: op.openSide ?? openSide,
    });
  }

  open(): void {
    super.open();
    this.isOpen = true;
    void this.get_signal_ai_parameters();
  }

  close(): void {
    super.close();
    this.isOpen = false;
    store.dispatch(updateSignalBackTestData({backTestOrders: []}));
  }

  /** Loads the catalogue first, which names the indicators. Without a suggestion the robot's own values stay. */
  private async get_signal_ai_parameters(): Promise<void> {
    if (getIndicatorFactors(store.getState()).length === 0) await loadCatalogue();
    if (!this.isOpen) return;
    const {suggestion} = this;
    const {op} = this.strategy;
    const reply = await signal_ai_parameters(cloneDataParams({...op}) as Partial<SignalSetup>, this).catch(
      () => undefined,
    );
    if (!this.isOpen || reply?.code !== ErrorCode.OK || !reply.data) return;
    // An edit was saved meanwhile.
    if (suggestion !== this.suggestion) return;
    const {enterParams, exitParams, openSide} = reply.data;
    this.suggestion = {enterParams, exitParams, openSide};
    this.suggestedFor = conditionsOf(op);
    this.changed();
  }

  // Modify

  /** The form starts from the robot's record, not from what this page shows. */
  protected editParams(copy: VORobots) {
    const title = LANAGER_STR('bot_modify_title', `${BaseBotDetail.getSymbolTitle(copy)} (${this.symbolName})`);
    return {title, notClearData: true};
  }

  /** The creation page answers with the robot's `op` alone. */
  protected takeEdit(info: VOStrategy): void {
    const op = new Op();
    op.clone({...this.strategy.op, ...cloneDataParams(info)});
    this.strategy.op = op;
    this.suggestion = {};
  }

  // Back-test

  readonly onBackTestPress = (): void => {
    const {isSpot} = this.strategy;
    const days = Number(rememberedFor(isSpot).backTestDays);
    if (days) return void this.onBackTest(days);
    new SignalTools().showTimeSelector((chosen) => {
      rememberFor(isSpot, {backTestDays: Number(chosen)});
      void this.onBackTest(Number(chosen));
    });
  };

  private async onBackTest(days: number): Promise<void> {
    if (this.isTesting || !this.isShown) return;
    const {isSpot} = this.strategy;
    const {period, lang} = backTestFrame(days, isSpot);
    const body = cloneDataParams({...this.op, ...period, scaleStep: 0, scaleMax: 0, lang}) as unknown as SignalSetup;
    if (!this.kept.holds(body)) {
      this.waitFor(body);
      const reply = await getBackTestDate(body, undefined, () => this.isShown && this.awaited === body);
      if (this.awaited !== body) return;
      this.endTest();
      if (reply?.code !== ErrorCode.OK || !reply.simulate?.orders?.length) return;
      this.kept.keep(body);
    }
    const {assets, enterExpr, kind, qty} = this.op;
    const tested = {
      symbol: assets[0]?.symbol ?? this.strategy.symbols[0] ?? '',
      entryFactorIds: JSON.stringify(parseEnterExitExpression(enterExpr) ?? {}),
    };
    rootNavigate('SignalBackTest', {
      ...tested,
      kind,
      callBack: this.callBack,
      quantityFor: quantityFor(
        isSpot,
        assets[0]?.exName ?? '',
        {symbol: tested.symbol, qty},
        this.isHideParams ? undefined : body,
      ),
      info: {
        ...{...tested, backTestDays: days, period: body.period, hash: this.kept.hash},
        params: body,
        backTestParams: body,
        windowType: StrategyWindowType.EDIT,
        isHideParams: this.isHideParams,
      },
    });
  }

  get isTesting(): boolean {
    return this.awaited !== undefined;
  }

  /** Also for the back button: the answer then opens nothing, and another test may begin. */
  readonly endTest = (): void => this.waitFor(undefined);

  private waitFor(body: object | undefined): void {
    this.awaited = body;
    this.changed();
  }

  /** Keeps the length and the fee for the next test. Other changes on the result page don't reach a running robot. */
  private readonly callBack = ({backTestDays, exFeeRate}: SignalBackTestChange): void =>
    void rememberFor(this.strategy.isSpot, {backTestDays: Number(backTestDays), exFeeRate});
}
