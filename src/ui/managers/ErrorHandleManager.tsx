import type {ReactElement} from 'react';

import {forThisAccount} from '../../core/accountGuard';
import {NIM_GLOBAL_CFG} from '../../core/config';
import {EventProtocol} from '../../core/EventProtocol';
import {Common} from '../../core/helpers/Common';
import {minus} from '../../core/helpers/decimals';
import {wp} from '../../core/helpers/screen';
import {boundExchange} from '../../core/helpers/userExchange';
import {rootNavigate} from '../../core/navigation';
import {FEATURES, NIM_APPMODEL, NIM_COMMONMANAGER, ZIVERI} from '../../core/registry';
import type {KeyRoute} from '../../core/routeParams';
import {SetManager} from '../../core/SetManager';
import {RISK_STATUS, TradeStatus} from '../../core/tables/enums';
import {PlatformApi} from '../../core/tables/platformApi';
import {LANAGER_STR, runningBotsHint} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import type {API} from '../../model/VOApiKey';
import {Alert, ALERT_BTN_TYPE} from '../Alert';
import {AlertEx} from '../AlertEx';
import {copyText} from '../copyText';
import {escapeHtml} from '../html/escapeHtml';
import {LateHtmlView} from '../html/LateHtmlView';
import type {ScreenNavigation} from '../navigationTypes';
import {openOutside} from '../panels/openOutside';
import {themeOf} from '../theme/colours';

interface RiskAnswer {
  value: RISK_STATUS;
  /** The user chose to go on, or nothing had to be asked. */
  isSure: boolean;
}

const tips = (): string => LANAGER_STR('common_title_sweet_label');
const hasRunningBots = (): boolean => (NIM_APPMODEL.AuthState.userInfo?.robots ?? 0) > 0;
const openRunningBots = (): void => rootNavigate('Trades', {initialRouteName: TradeStatus.STRATEGY_RUNNING});

/** Turns result codes, account states and risk checks that need more than a toast into dialogs. */
export class ErrorHandleManager extends EventProtocol {
  private static _instance: ErrorHandleManager | null = null;
  /** The open dialog's answer. */
  private lostNetwork: ReturnType<typeof Alert.alert> | undefined = undefined;

  static get instance(): ErrorHandleManager {
    ErrorHandleManager._instance ??= new ErrorHandleManager();
    return ErrorHandleManager._instance;
  }

  /**
   * Asks before a bot starts or changes with a risk. Without one it answers at once. `savings` names what can be lowered
   * when money is missing, if that isn't the amount and the number of a single bot's orders.
   */
  async __CHECK_FUTRUE_OPENPOS_RISK(
    status: RISK_STATUS,
    required?: number,
    available?: number,
    isFuture = true,
    isGrid = false,
    ...savings: TextKey[]
  ): Promise<RiskAnswer> {
    if (status === RISK_STATUS.NORMAL) return {value: status, isSure: true};
    const options = this.getAlertOption(status, required, available, isFuture, isGrid, ...savings);
    const answer = await forThisAccount(Alert.alert(options));
    return {value: status, isSure: answer === ALERT_BTN_TYPE.OK};
  }

  getAlertOption(
    status: RISK_STATUS,
    required?: number,
    available?: number,
    isFuture = true,
    isGrid = false,
    ...savings: TextKey[]
  ) {
    const colours = themeOf(SetManager.instance.currentTheme).colors;
    if (status === RISK_STATUS.EDIT_LEVERAGE) {
      return {
        title: tips(),
        message: LANAGER_STR('trade_bot_check_risk3'),
        // The left button means go on: it gives "confirm", the right one and the back key "cancel".
        isLeftConfirmText: true,
        cancelText: LANAGER_STR('common_modify'),
        cancelColor: colours.lv4_title,
        confirmText: LANAGER_STR('common_cancel'),
        confirmColor: colours.primary,
      };
    }
    const noMoneyKey: TextKey = isFuture
      ? `trade_bot_check_risk${boundExchange() === PlatformApi.OK ? 'ok' : ''}1`
      : 'trade_bot_check_spot_risk1';
    return {
      title: tips(),
      cancelShown: false,
      isPersonal: true,
      confirmText: LANAGER_STR('common_iknow'),
      message:
        status === RISK_STATUS.NO_MONEY
          ? LANAGER_STR(noMoneyKey)
          : this._renderMessage(required, available, isFuture, isGrid, ...savings),
    };
  }

  _renderMessage(
    required = 1,
    available = 0,
    isFuture = true,
    isGrid = false,
    ...[
      amountKey = isGrid ? 'trade_bot_grid_usdt' : isFuture ? 'trade_bot_futrue_usdt' : 'trade_bot_usdt',
      countKey = isGrid ? 'trade_bot_grid_ordercount' : 'trade_bot_ordercount',
    ]: TextKey[]
  ): ReactElement {
    const {lv3_title, primary} = themeOf(SetManager.instance.currentTheme).colors;
    const html = Common.format(
      LANAGER_STR(isFuture ? 'trade_bot_check_risk2' : 'trade_bot_check_spot_risk2'),
      lv3_title,
      primary,
      escapeHtml(available),
      primary,
      escapeHtml(required),
      primary,
      primary,
      minus(required, available),
      LANAGER_STR(amountKey),
      LANAGER_STR(countKey),
    );
    return <LateHtmlView html={html} style={{width: wp(80) - 20, alignSelf: 'center'}} lineHeight={25} />;
  }

  __UNABLE_TO_STAERT_BID(): void {
    void Alert.alert({
      title: tips(),
      message: this._staertDidMessage(),
      cancelShown: false,
      confirmText: LANAGER_STR('common_iknow'),
      docUrl: NIM_GLOBAL_CFG.DOC_GUIDE_URL,
      goToGuideCallback: () => this._goToGuide(),
    });
  }

  private _staertDidMessage(): ReactElement {
    return <LateHtmlView html={LANAGER_STR('trade_bot_check_exist_two_way')} />;
  }

  private _goToGuide(): void {
    rootNavigate('WebView', {
      title: LANAGER_STR('trade_strategy_help'),
      url: `${NIM_GLOBAL_CFG.DOC_GUIDE_URL}/en/frequently-asked-questions/?time=${Date.now()}`,
    });
  }

  /** The service refuses this region: closing the notice ends the app. */
  __UNABLE_TO_REGISTER(): void {
    void AlertEx.ShowNoticePopupPnl(LANAGER_STR('auth_unable_register_tips'), tips(), {
      isNormalText: true,
      autoClose: true,
    });
  }

  REPLACE_API(route: KeyRoute, api: API): void {
    void Alert.alert({
      title: tips(),
      message: LANAGER_STR('my_relace_api'),
      confirmText: LANAGER_STR('common_next'),
    }).then((answer) => {
      if (answer === ALERT_BTN_TYPE.OK) rootNavigate(route, {api});
    });
  }

  /** Asks whether to delete a key. With running bots it may not go: another dialog leads to them. */
  async DEL_API(): Promise<{isdel: boolean}> {
    const answer = await Alert.alert({
      message: LANAGER_STR('my_api_del'),
      confirmText: LANAGER_STR('trade_strategy_mutiplie_del'),
    });
    if (answer !== ALERT_BTN_TYPE.OK) return {isdel: false};
    if (!hasRunningBots()) return {isdel: true};
    void Alert.alert({
      title: tips(),
      message: runningBotsHint(),
      confirmText: LANAGER_STR('common_goto'),
    }).then((next) => {
      if (next === ALERT_BTN_TYPE.OK) openRunningBots();
    });
    return {isdel: false};
  }

  /** The delete button of a key page: asks, deletes the page's key and goes back. */
  async REQEST_DEL(navigation: Pick<ScreenNavigation<KeyRoute>, 'getParam' | 'goBack' | 'isFocused'>): Promise<void> {
    const {isdel} = await this.DEL_API();
    const api = navigation.getParam('api');
    if (!isdel || !api) return;
    await FEATURES.delKey(api as never, () => {
      ZIVERI.SYNC_USERINFO(NIM_APPMODEL.AuthState.userInfo);
      // The person may have left before the answer.
      if (navigation.isFocused()) navigation.goBack();
    });
  }

  __EXCHANGE_CHANGE_GUIDE(): void {
    const running = hasRunningBots();
    void Alert.alert({
      title: tips(),
      message: LANAGER_STR(running ? 'my_platform_change_stop_bots' : 'my_platform_change_stop_bots2'),
      cancelShown: running,
      confirmText: LANAGER_STR(running ? 'common_goto' : 'common_iknow'),
    }).then((answer) => {
      if (answer !== ALERT_BTN_TYPE.OK) return;
      if (running) openRunningBots();
      else rootNavigate('APIManagered');
    });
  }

  /** Each answer closes it: the panel below offers both ways again, and a way out. */
  __SHOW_UPDATE_FAIL(message: string, url: string): void {
    void Alert.alert({
      title: tips(),
      message,
      cancelText: LANAGER_STR('my_copy_add'),
      confirmText: LANAGER_STR('app_update_browser_download'),
      callback: (answer) => {
        void (answer === ALERT_BTN_TYPE.OK ? openOutside(url) : copyText(url));
      },
    });
  }

  /** A connection that comes and goes is told by one dialog, not by one on top of the other. */
  async __NET_ERROR(): Promise<boolean> {
    this.lostNetwork ??= Alert.alert({
      title: tips(),
      message: LANAGER_STR('common_net_error'),
      cancelShown: false,
    }).finally(() => (this.lostNetwork = undefined));
    return (await this.lostNetwork) === ALERT_BTN_TYPE.OK;
  }

  async __ACCOUNT_NOT_SET_YET(message: string, onBind?: () => void): Promise<boolean> {
    // Leaves the promise of an open dialog pending.
    Alert.hideAlert();
    this.lostNetwork = undefined;
    const answer = await Alert.alert({title: tips(), message, confirmText: LANAGER_STR('binding_now')});
    if (answer !== ALERT_BTN_TYPE.OK) return false;
    rootNavigate('APIManagered');
    onBind?.();
    return true;
  }

  static async showInvalidAPIBinding(): Promise<void> {
    const answer = await AlertEx.ShowHelpTips(
      LANAGER_STR('trade_stop_history_kind_help_103'),
      LANAGER_STR('trade_stop_history_kind_title_103'),
      LANAGER_STR('binding_now'),
      true,
    );
    if (answer === ALERT_BTN_TYPE.OK) void ErrorHandleManager.go_api_binding();
  }

  /** The key trades again: nobody should bind another one. */
  static hideInvalidAPIBinding(): void {
    AlertEx.hideTip(LANAGER_STR('trade_stop_history_kind_help_103'));
  }

  /** Opens the key page of the bound exchange. */
  static go_api_binding(): Promise<void> {
    return FEATURES.openBoundKey();
  }

  static async showNotInSymbolWhiteList(): Promise<void> {
    const answer = await AlertEx.ShowHelpTips(
      LANAGER_STR('trade_stop_history_kind_help_113'),
      LANAGER_STR('trade_stop_history_kind_title_113'),
      LANAGER_STR('common_read'),
      true,
    );
    const url = NIM_COMMONMANAGER.guideDocs('symbolWhiteList');
    if (answer === ALERT_BTN_TYPE.OK && url) rootNavigate('WebView', {url});
  }

  static async showPauseFollow(amount: number | string, onPay?: () => void): Promise<void> {
    const question = AlertEx.ShowHelpTips(
      LANAGER_STR('trade_stop_history_kind_help_115', `$${amount}`),
      LANAGER_STR('trade_stop_history_kind_title_115'),
      LANAGER_STR('shop_pay'),
      true,
      undefined,
      true,
    );
    if ((await forThisAccount(question)) === ALERT_BTN_TYPE.OK) onPay?.();
  }
}
