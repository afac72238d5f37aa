/*
 * Draws three groups of buttons, each button opening one popup with fixed sample arguments. The
 * popups are called as plain functions of `Alert`, `AlertEx` and `Toast`, so the component holds
 * no state or refs. Each call sits in an arrow function, which keeps it from running while the
 * page is drawn, and returns its result to `Opener`.
 */
import {getSymbolImgURL} from '../../core/helpers/utils';
import {Alert} from '../Alert';
import {AlertEx} from '../AlertEx';
import {Toast} from '../Toast';
import {Opener, Section} from './parts';

/**
 * One sentence is 92 characters with its closing blank, so the whole has 1288. `slice(0, 91)`
 * below gives exactly one sentence without that blank, and `slice(0, 60)` a title that breaks off
 * inside "much". Changing the sentence shifts both cuts.
 */
const LONG = 'The bot buys more each time the price has fallen by this much, until its funds are used up. '.repeat(14);
const LONG_LABELS = {cancelText: 'Keep the robot running', confirmText: 'Stop it and sell every position'};
/**
 * The forced sample spreads this and replaces only `code` and `descMsg`, so a change to the
 * address or version shows in both.
 */
const UPDATE = {
  code: 0,
  updatetype: 0,
  url: 'https://example.com',
  ver: '3.3.0',
  descMsg: 'Faster lists.\nNew signals.',
};
/**
 * Fixed numbers, not measured from the pressed button, so the place handed over is the same
 * wherever that button stands.
 */
const PRESSED_TEXT = {x: 150, y: 300, width: 80, height: 20};
/**
 * `as const` keeps 'absolute' a literal type; as a plain string it wouldn't fit a style's
 * `position`.
 */
const CLOSE_BUTTON = {showHidden: true, hiddenStyle: {position: 'absolute', left: 16, top: 25}} as const;

/**
 * A function, so the picture's address is asked for at each press and not once when the module
 * loads.
 */
const notice = () => `
  <h3>New bots</h3>
  <p>A <b>new</b> bot is <i>here</i>, <span style="color:#2CBD82">for everyone</span>.
    <a href="https://example.com">Read more</a></p>
  <ul><li>Spot grids</li><li>Futures grids, long and short, with a leverage of your own choice</li></ul>
  <img src="${getSymbolImgURL('BTC')}" alt="BTC">
  <table><tr><th>Pair</th><th>Yield</th></tr><tr><td>BTC/USDT</td><td>4.2 %</td></tr></table>
  <blockquote>${LONG}</blockquote>`;

const pictures = () => ['BTC', 'ETH', 'LTC'].map((coin) => ({uri: getSymbolImgURL(coin)}));

export function PopupSamples() {
  return (
    <>
      <Section title="Dialogs">
        <Opener label="Alert" open={() => Alert.alert({message: 'Delete this bot and its history?'})} />
        <Opener label="One button" open={() => Alert.alert({message: 'The key is bound.', cancelShown: false})} />
        <Opener
          label="Long alert"
          open={() => Alert.alert({title: LONG.slice(0, 60), message: LONG, ...LONG_LABELS})}
        />
        <Opener label="Help tip" open={() => AlertEx.ShowHelpTips(LONG.slice(0, 91))} />
        <Opener label="Long tip" open={() => AlertEx.ShowHelpTips(LONG, 'Price steps', 'Adjust', true)} />
      </Section>
      <Section title="Panels">
        <Opener label="Update" open={() => AlertEx.ShowAlertUpdatePnl(UPDATE)} />
        <Opener label="Forced update" open={() => AlertEx.ShowAlertUpdatePnl({...UPDATE, code: 1, descMsg: LONG})} />
        <Opener label="Fee rate" open={() => AlertEx.showExchangeFreeSetPnl(1, 0.05)} />
        <Opener label="Code" open={() => AlertEx.AlertSafeAuth()} />
        <Opener label="Favourite" open={() => AlertEx.ShowAddFavrtTips({rectangle: PRESSED_TEXT})} />
        <Opener label="Notice" open={() => AlertEx.ShowNoticePopupPnl(notice())} />
        <Opener
          label="Plain notice"
          open={() => AlertEx.ShowNoticePopupPnl('One line\nand <b>another</b>', '', {isNormalText: true})}
        />
        <Opener label="Pictures" open={() => AlertEx.ShowFeedBackPicPnl(pictures(), 2)} />
        <Opener label="Poster" open={() => AlertEx.ShowCarousePnl()} />
      </Section>
      <Section title="Toasts">
        <Opener label="Toast" open={() => Toast.show('Copy completed')} />
        <Opener label="Success" open={() => Toast.showSuccess('Saved')} />
        <Opener label="Failure" open={() => Toast.showFail('The service refused the change')} />
        <Opener label="Loading" open={() => Toast.showLoading('Loading...', 3000)} />
        <Opener label="Closable" open={() => Toast.showLoading('Drawing...', 0, null, CLOSE_BUTTON, 'row')} />
      </Section>
    </>
  );
}
