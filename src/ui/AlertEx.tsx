import type {ReactElement} from 'react';
import {Keyboard, type ImageURISource} from 'react-native';

import {onAccountChange} from '../core/accountGuard';
import {LANAGER_STR} from '../i18n/lookup';
import {copyText} from './copyText';
import {hasBeenRead} from './hasBeenRead';
import {ALERT_BTN_TYPE, type AlertResult} from './overlay/alertButtons';
import {answerBackPress, registerBackAnswer, removeBackAnswer} from './overlay/backAnswer';
import {FeaturePanel} from './overlay/featurePanels';
import {HelpTip} from './overlay/HelpTip';
import {launchPopup, type ClosePopup} from './overlay/launchPopup';
import {lazyPopup} from './overlay/lazyPopup';
import type {OverlayHandle} from './overlay/overlayHost';
import {FavrtTips, type Rectangle} from './panels/FavrtTips';
import {UpdateCard} from './panels/UpdateCard';
import type {UpdateInfo} from './panels/UpdateOffer';

// Larger panels, loaded when first opened.
const NoticePopupPnl = lazyPopup(async () => (await import('./notice/NoticePopupPnl')).NoticePopupPnl);
const FeedBackCarousePnl = lazyPopup(async () => (await import('./notice/FeedBackCarousePnl')).FeedBackCarousePnl);
const ExchangeFreeSetPnl = lazyPopup(async () => (await import('./panels/ExchangeFreeSetPnl')).ExchangeFreeSetPnl);
const SafeAuthPnl = lazyPopup(async () => (await import('./panels/SafeAuthPnl')).SafeAuthPnl);
const ShareCarouselPnl = lazyPopup(async () => (await import('./share/ShareCarouselPnl')).ShareCarouselPnl);
const UpdateOffer = lazyPopup(async () => (await import('./panels/UpdateOffer')).UpdateOffer);

/** Such a popup stays through a change of account; all others go. */
const FOR_ANYBODY = {isPersonal: false};

const never = <T,>(): Promise<T> => new Promise(() => {});

/**
 * Opens the popups of the app and tells their results. No promise rejects; one whose popup is taken away by
 * `hideAlertEx` or by a change of account stays pending, and one whose popup couldn't be loaded resolves as if it was
 * cancelled.
 */
export class AlertEx {
  private static opened: OverlayHandle[] = [];
  /** The help text that was opened last. */
  private static tip: {message: string | ReactElement; dismiss(): void} | undefined;

  /** Opens a popup that `hideAlertEx` can take away. */
  private static launch<T = void>(
    draw: (close: ClosePopup<T>) => ReactElement,
    options?: {isPersonal: boolean},
  ): Promise<T | undefined> {
    return launchPopup(draw, (overlay) => AlertEx.opened.push(overlay), options);
  }

  static hideAlertEx() {
    AlertEx.opened.forEach((overlay) => overlay.remove());
    AlertEx.opened = [];
  }

  static hideALLAlert() {
    AlertEx.hideAlertEx();
  }

  /** The answer to the back button that dialogs, help tips and wheel pickers share; the latest one counts. */
  static registerHardwareBackPress(answer: () => void) {
    registerBackAnswer(answer);
  }

  static removeHardwareBackPress() {
    removeBackAnswer();
  }

  static onBackPress = answerBackPress;

  /**
   * A help text, with a second button when `showCancel` is set. The back button, and a tap on the text, which
   * copies it, close the tip and leave the promise pending. Where it `movesMoney`, the tip waits until it could be read.
   */
  static ShowHelpTips(
    message: string | ReactElement,
    title?: string,
    confirmLabel?: string,
    showCancel = false,
    cancelLabel?: string,
    movesMoney = false,
  ): Promise<AlertResult | undefined> {
    Keyboard.dismiss();
    let tip: OverlayHandle | undefined;
    const end = () => {
      stopWatching();
      removeBackAnswer();
      if (AlertEx.tip?.dismiss === dismiss) AlertEx.tip = undefined;
    };
    const dismiss = () => {
      end();
      tip?.remove();
    };
    // Asked for again, a text takes the place of its older self.
    AlertEx.hideTip(message);
    AlertEx.tip = {message, dismiss};
    // It may name the account's money, or ask whether to pay.
    const stopWatching = onAccountChange(dismiss);
    const result = launchPopup<AlertResult>(
      (close) => {
        const finish = (button: AlertResult) => () => {
          if (movesMoney && button === ALERT_BTN_TYPE.OK && !hasBeenRead(confirmLabel ?? '', {isQuestion: true}))
            return;
          end();
          close(button);
        };
        return (
          <HelpTip
            message={message}
            title={title}
            confirmLabel={confirmLabel}
            cancelLabel={showCancel ? cancelLabel || LANAGER_STR('common_cancel') : undefined}
            onConfirm={finish(ALERT_BTN_TYPE.OK)}
            onCancel={finish(ALERT_BTN_TYPE.CANCEL)}
            onPressText={() => {
              dismiss();
              void copyText(message as string);
            }}
          />
        );
      },
      (overlay) => {
        tip = overlay;
        AlertEx.opened.push(overlay);
      },
      FOR_ANYBODY,
    );
    registerBackAnswer(dismiss);
    return result;
  }

  /** Takes the help text away, if it was opened last and is still there. */
  static hideTip(message: string | ReactElement) {
    if (AlertEx.tip?.message === message) AlertEx.tip.dismiss();
  }

  /** The download of the whole app. Never settles. */
  static AppUpdateShow(info: UpdateInfo): Promise<never> {
    void AlertEx.launch((close) => <UpdateCard info={info} onPress={() => close()} />, FOR_ANYBODY);
    return never();
  }

  /** A notice as formatted or plain text; true once it was read. With `autoClose` dismissing it ends the app. */
  static ShowNoticePopupPnl(
    htmlContent: string,
    showTitle = LANAGER_STR('home_notice_new'),
    {
      isPersonal = false,
      ...look
    }: {isNormalText?: boolean; autoClose?: boolean; btnName?: string; isPersonal?: boolean} = {},
  ): Promise<true | undefined> {
    return AlertEx.launch<true>(
      (close) => (
        <NoticePopupPnl {...{htmlContent, showTitle, ...look}} onPress={() => close(true)} onNotLoaded={close} />
      ),
      {isPersonal},
    );
  }

  /** The pictures of a feedback ticket on the full screen. Never settles. */
  static ShowFeedBackPicPnl(images: ImageURISource[], selectIndex = 0): Promise<never> {
    void AlertEx.launch((close) => (
      <FeedBackCarousePnl {...{images, selectIndex}} onPress={() => close()} onNotLoaded={close} />
    ));
    return never();
  }

  /** The invitation poster. Never settles. */
  static ShowCarousePnl(imageName?: string): Promise<never> {
    void AlertEx.launch((close) => (
      <ShareCarouselPnl imageName={imageName} onPress={() => close()} onNotLoaded={close} />
    ));
    return never();
  }

  /** The offer of a newer version. Resolves when the offer is off the screen, however it was closed. */
  static ShowAlertUpdatePnl(info: UpdateInfo): Promise<void> {
    return AlertEx.launch(
      (close) => <UpdateOffer info={info} onPress={() => close()} onNotLoaded={close} />,
      FOR_ANYBODY,
    );
  }

  /** The bubble over a pressed price row that offers to add or remove the favourite. */
  static ShowAddFavrtTips({rectangle, isCollection}: {rectangle?: Rectangle; isCollection?: boolean}) {
    return AlertEx.launch<AlertResult>((close) => (
      <FavrtTips layoutRectangle={rectangle} isCollection={isCollection} onPress={close} />
    ));
  }

  /** Resolves with the new rate in percent, or with nothing. */
  static showExchangeFreeSetPnl(spot: number, value?: number, onUnanswered?: () => void) {
    return AlertEx.launch<number>((close) => (
      <ExchangeFreeSetPnl {...{spot, value, onUnanswered}} onPress={close} onNotLoaded={close} />
    ));
  }

  /** Resolves with the verification code entered, or with nothing. */
  static AlertSafeAuth(userAccount?: string) {
    return AlertEx.launch<string>((close) => (
      <SafeAuthPnl userAccount={userAccount} onPress={close} onNotLoaded={close} />
    ));
  }

  /** Edits one of the bot record's lists in place and resolves with the record. */
  static async ShowCustomParamsPnl<T>(
    info: T,
    paramsType: string,
    currNewPrice?: unknown,
    limits?: object,
    priceUnit?: unknown,
    isBatch?: boolean,
  ): Promise<T> {
    await AlertEx.launch((close) => (
      <FeaturePanel
        name="CustomParamsPnlPnl"
        {...{info, paramsType, currNewPrice, limits, priceUnit, isBatch}}
        onPress={() => close()}
        onNotLoaded={close}
      />
    ));
    return info;
  }

  /** Resolves with the service's reply to a changed position, or with nothing. */
  static ShowOverUnderWeightPnl(info: unknown) {
    return AlertEx.launch<any>((close) => (
      <FeaturePanel name="OverUnderWeightPnl" info={info} onPress={close} onNotLoaded={close} />
    ));
  }

  /** Resolves with the amount, negative to lower it, or with nothing. */
  static ShowRiskControlPnl(info: unknown) {
    return AlertEx.launch<number>((close) => (
      <FeaturePanel name="RiskControlPnl" info={info} onPress={close} onNotLoaded={close} />
    ));
  }

  static showVideoNewsPnl(itemInfo: unknown, videoMeta?: unknown) {
    return AlertEx.launch((close) => (
      <FeaturePanel
        name="YoutubeVideoPopupPnl"
        {...{itemInfo, videoMeta}}
        setModal={() => close()}
        onNotLoaded={close}
      />
    ));
  }
}
