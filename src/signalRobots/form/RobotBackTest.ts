import {rootNavigate} from '../../core/navigation';
import {store} from '../../core/registry';
import type {SignalBackTestChange} from '../../core/routeParams';
import {updateSignalBackTestData} from '../../core/store/slices/signalBackTest';
import {ErrorCode} from '../../core/tables/errorCodes';
import {getBackTestDate} from '../../signals/backTest/getBackTestDate';
import {SignalTools} from '../../signals/useSignalTools';
import {backTestFrame, KeptBackTest} from '../KeptBackTest';
import {quantityFor, usualQuantity} from '../proposedQuantity';
import type {RobotForm} from './RobotForm';

/** Refusals after which a test of another length may succeed: too much data, or too few candles. */
const WRONG_LENGTH = [20204, 20206];

type Body = ReturnType<RobotBackTest['bodyOf']>;

/** Tests the robot as it stands on the form. */
export class RobotBackTest {
  isTesting = false;
  /** Set after such a refusal: the next test asks for its length, though one is remembered. */
  asksLength = false;
  private readonly kept = new KeptBackTest();

  constructor(private readonly form: RobotForm) {}

  readonly onBackTestSelectTime = async (): Promise<void> => {
    const {form} = this;
    if (this.isTesting) return;
    await form.conditions.endEdit();
    if (!form.isShown || !form.conditions.checkEntryExitValid() || form.settingsInValid()) return;
    // Any amount can be tested, but not a text that is none.
    if (Number.isNaN(form.amount.value) && form.amount.tellsRange()) return;
    // What follows from the last edit belongs to the test. Where it can't be had, that is as it stands.
    await form.suggested();
    if (!form.isShown || this.isTesting) return;
    const days = Number(form.task.remembered.backTestDays);
    // Neither the service nor the pair's price has told a quantity yet.
    if (!(this.bodyOf(days).qty > 0)) return form.askAgain();
    if (!days || this.asksLength) {
      new SignalTools().showTimeSelector((chosen) => void this.handleTimeSelected(Number(chosen)));
      return;
    }
    const body = this.bodyOf(days);
    if (this.kept.holds(body)) this.goToBackTest(body, days);
    else void this.handleTimeSelected(days);
  };

  bodyOf(days: number) {
    const {form} = this;
    const {task, coin, price} = form;
    const {leverage, state, assets, orderCount, period, openSide, ...others} = form.robotBody();
    const frame = backTestFrame(days, task.isSpot);
    const {enterParams, enterExpr, exitParams, exitExpr} = others;
    return {
      ...frame.period,
      leverage,
      state,
      qty: Number(others.qty) || usualQuantity(task.isSpot, coin, Number(form.ticker?.c) || price),
      kind: task.info.kind,
      scaleStep: 0,
      scaleMax: 0,
      assets,
      orderCount,
      period,
      openSide,
      ...{enterParams, enterExpr, exitParams, exitExpr},
      lang: frame.lang,
    };
  }

  private async handleTimeSelected(days: number): Promise<void> {
    const {form} = this;
    if (!form.isShown || this.isTesting) return;
    form.task.currUpdateReducers({backTestDays: days});
    const body = this.bodyOf(days);
    const choices = form.choices();
    this.setTesting(true);
    const reply = await getBackTestDate(body, undefined, () => form.isShown);
    const hasOrders = reply?.code === ErrorCode.OK && Boolean(reply.simulate?.orders?.length);
    this.asksLength = reply?.code === ErrorCode.OK ? !hasOrders : WRONG_LENGTH.includes(Number(reply?.code));
    if (hasOrders) {
      this.keep(body);
      form.task.updateStore(choices);
      this.goToBackTest(body, days);
    }
    form.task.updateStore({symbol: form.symbol});
    this.setTesting(false);
  }

  private keep(body: object): void {
    store.dispatch(updateSignalBackTestData({backTestParams: body}));
    this.kept.keep(body);
  }

  private setTesting(isTesting: boolean): void {
    this.isTesting = isTesting;
    this.form.changed();
  }

  private goToBackTest(body: Body, days: number): void {
    const {symbol, task, conditions} = this.form;
    const tested = {symbol, entryFactorIds: JSON.stringify(conditions.entryTree ?? {})};
    rootNavigate('SignalBackTest', {
      ...tested,
      kind: task.info.kind,
      callBack: this.syncParams,
      quantityFor: quantityFor(task.isSpot, task.exName, this.ownQuantity(body), task.isHideParams ? undefined : body),
      info: {
        ...tested,
        period: body.period,
        backTestDays: days,
        params: body,
        backTestParams: body,
        windowType: task.windowType,
        isHideParams: task.isHideParams,
        hash: this.kept.hash,
      },
    });
  }

  /** A form that goes along with the result page's pair forgets what was typed for the first one. */
  private ownQuantity(body: Body): {symbol?: string; qty?: number} {
    const {task, symbol} = this.form;
    return task.isBound ? {symbol, qty: body.qty} : {symbol: task.info.symbols[0], qty: task.info.op.qty};
  }

  /** Takes over what was changed on the result page, except for a running robot. */
  private readonly syncParams = (change: SignalBackTestChange): void => {
    const {form} = this;
    const {symbol, period, exFeeRate, backTestParams, paramsChanged} = change;
    if (!form.isOpen || form.task.isEdit) return;
    // A follower trades its leader's pair.
    if (symbol && !form.task.isFollow) form.setSymbol(symbol);
    form.task.currUpdateReducers({period, exFeeRate, backTestDays: Number(change.backTestDays)});
    // The page has tested again, so the stored result is now that of its body.
    if (paramsChanged !== undefined && backTestParams && change.backTestDays) this.keep(backTestParams);
  };
}
