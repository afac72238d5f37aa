import {forThisAccount, untilAccountChanges} from '../../core/accountGuard';
import {ExEventEmitter} from '../../core/ExEventEmitter';
import {ExStorage} from '../../core/ExStorage';
import {parseAmount} from '../../core/helpers/amounts';
import {withoutBlanks} from '../../core/helpers/copiedTexts';
import {minus, plainDecimal} from '../../core/helpers/decimals';
import {checkInvalidVal} from '../../core/helpers/utils';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {NIM_APPMODEL} from '../../core/registry';
import {CHAIN_NETWORK_TYPE} from '../../core/tables/enums';
import {ErrorCode} from '../../core/tables/errorCodes';
import {EVENT_WALLET_CHANGED} from '../../core/tables/eventNames';
import {LANAGER_STR} from '../../i18n/lookup';
import type {PayChannel} from '../../model/payChannel';
import {Action} from '../../net/Action';
import {post} from '../../net/post';
import {showFailure} from '../../net/standardCourse';
import {resultOfWrite, tellFailure} from '../../net/writes';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';
import {commaTip} from '../../ui/typedComma';
import {Watched} from '../../ui/Watched';
import {isUsable, leastWithdrawal, networkProblem} from './payChannels';

/** The address of the device's last withdrawal, whichever account made it. */
const LAST_ADDRESS = 'withdraw_address';

/** How the addresses of a type of network begin; other types have no rule. */
const ADDRESS_STARTS = new Map<string, string>([
  [CHAIN_NETWORK_TYPE.TRON, 'T'],
  [CHAIN_NETWORK_TYPE.PLOYGON, '0x'],
]);

/** What the person saw when they tapped "Next". */
interface Order {
  to: string;
  network: string;
  money: number;
}

/** An order with the network's fee that the person read. */
interface Offer {
  order: Order;
  fee: number;
}

/** What the network now does otherwise than the person read, if anything. */
function changeSince({order: {network, money}, fee}: Offer): string | undefined {
  const channel = NIM_APPMODEL.CommonState.withdrawList.find((other) => other.network === network);
  if (!channel) return LANAGER_STR('my_withdraw_no_network');
  if (!isUsable(channel)) return LANAGER_STR('polygon_not_available', channel.label);
  const least = leastWithdrawal(channel);
  if (money < least) return LANAGER_STR('my_withdraw_usdt_lessthan', least);
  if (channel.networkFee === fee) return undefined;
  return LANAGER_STR('my_withdraw_fee_changed', plainDecimal(channel.networkFee));
}

/** The withdrawal form, and its way from "Next" by the confirmation and the safety code to the service. */
export class Withdrawal extends Watched {
  walletAddrValue = '';
  countValue = '';
  isSending = false;
  private isConfirming = false;
  private isClosed = false;

  constructor(private readonly navigation: Pick<ScreenNavigation, 'navigate' | 'push' | 'isFocused'>) {
    super();
  }

  /** Call it when the page opens, and the function that it gives when the page closes. */
  readonly open = (): (() => void) => {
    this.isClosed = false;
    return () => void (this.isClosed = true);
  };

  /** From "Next" to the code, and from there to the answer, the fields stay as they are: that is what goes out. */
  private get isHeld(): boolean {
    return this.isSending || this.isConfirming;
  }

  readonly setAddress = (text: string): void => {
    if (this.isHeld) return;
    this.walletAddrValue = withoutBlanks(text);
    this.changed();
  };

  readonly setAmount = (text: string): void => {
    if (this.isHeld) return;
    this.countValue = checkInvalidVal(text);
    this.changed();
  };

  takeAll(balance: number): void {
    this.setAmount(balance > 0 ? plainDecimal(balance) : '0');
  }

  /** What arrives after the network's fee. */
  received(fee: number): string {
    const rest = minus(parseAmount(this.countValue), fee);
    return UtilsEx.converToValidFixed(rest > 0 && Number.isFinite(rest) ? rest : 0, 3);
  }

  /** `read` is the same network with the fee that the person could read. */
  async next(channel: PayChannel | undefined, read = channel): Promise<void> {
    if (this.isHeld) return;
    const order = this.orderOn(channel);
    if (typeof order === 'string') return Toast.show(order);
    const offer = {order, fee: read?.networkFee ?? 0};
    if ((await this.confirm(order.to)) && (await this.stillHolds(offer)) && this.isInSight) this.askForCode(offer);
  }

  /** Asks for the network's terms of now. If other ones hold, the person reads them before anything is sent. */
  private async stillHolds(offer: Offer): Promise<boolean> {
    this.setSending(true);
    const isKnown = await NIM_APPMODEL.loadConfiguration().catch((error) => showFailure(error));
    this.setSending(false);
    if (!isKnown) return false;
    const change = changeSince(offer);
    if (change) Toast.show(change);
    return !change;
  }

  private get isInSight(): boolean {
    return !this.isClosed && this.navigation.isFocused();
  }

  /** The order, or the text that says what is wrong with it. */
  private orderOn(channel: PayChannel | undefined): Order | string {
    const obstacle = networkProblem(channel, NIM_APPMODEL.CommonState.withdrawList);
    if (obstacle) return obstacle;
    if (!channel?.network) return LANAGER_STR('my_withdraw_no_network');
    const {label, network, value} = channel;
    const to = this.walletAddrValue;
    if (to === '') return LANAGER_STR('my_withdraw_walletaddr_noinput', label);
    if (!to.startsWith(ADDRESS_STARTS.get(value) ?? '')) return LANAGER_STR('my_withdraw_walletaddr_notvalid', label);
    const problem = commaTip(this.countValue);
    if (problem) return problem;
    const money = parseAmount(this.countValue);
    const least = leastWithdrawal(channel);
    const isEnough = Number.isFinite(money) && money > 0 && money >= least;
    return isEnough ? {to, network, money} : LANAGER_STR('my_withdraw_usdt_lessthan', least);
  }

  private async confirm(address: string): Promise<boolean> {
    const last = ExStorage.instance.getSSDValue(LAST_ADDRESS);
    if (!last || last === address) return true;
    this.isConfirming = true;
    const answer = await forThisAccount(Alert.alert({message: LANAGER_STR('my_withdraw_address_verif')}));
    this.isConfirming = false;
    return answer === ALERT_BTN_TYPE.OK;
  }

  private askForCode(offer: Offer): void {
    const {mail, telegram_id: telegramId} = NIM_APPMODEL.AuthState.userInfo;
    if (!mail && !(telegramId > 0)) return Toast.show(LANAGER_STR('my_withdraw_no_contact'));
    const isSameAccount = untilAccountChanges();
    let isUsed = false;
    const setParams = (code: string) => {
      // The code page reports its code twice: after the last digit, and when its button is pressed.
      if (isUsed || this.isSending || !isSameAccount()) return;
      isUsed = true;
      void this.send(offer, mail ? {verification: code} : {telegramCode: code});
    };
    this.navigation.push('SafeAuth', mail ? {email: mail, setParams} : {telegramId, setParams});
  }

  private async send(offer: Offer, proof: object): Promise<void> {
    // The mail with the code may have taken its time.
    if (!(await this.stillHolds(offer))) return;
    if (this.isClosed) return Toast.show(LANAGER_STR('trade_bot_suggestion_needed'));
    const {order} = offer;
    this.setSending(true);
    const result = await resultOfWrite('withdrawal', post(Action.Withdraw, {body: {...order, ...proof}}));
    this.setSending(false);
    if (result.code !== ErrorCode.OK) {
      await forThisAccount(tellFailure(result));
      if (result.isUnanswered) ExEventEmitter.emit(EVENT_WALLET_CHANGED);
      return;
    }
    Toast.show(LANAGER_STR('my_withdraw_succ'));
    ExStorage.instance.setSSDValue(LAST_ADDRESS, order.to);
    if (this.isInSight) this.navigation.navigate('MyWaterBills', {isWithdraw: true});
    else ExEventEmitter.emit(EVENT_WALLET_CHANGED);
  }

  private setSending(isSending: boolean): void {
    this.isSending = isSending;
    this.changed();
  }
}
