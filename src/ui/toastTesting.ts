import {fillRegistry} from '../core/registry';
import {Alert, ALERT_BTN_TYPE, type AlertOptions, type AlertResult} from './Alert';
import {Toast} from './Toast';

/** For tests: nothing is drawn, and `show` hears every plain message. Gives the spies. */
export function catchToasts(show: (text: string) => unknown = () => {}) {
  fillRegistry({Toast});
  return {
    show: jest
      .spyOn(Toast, 'show')
      .mockReset()
      .mockImplementation((text) => void show(text)),
    showLoading: jest
      .spyOn(Toast, 'showLoading')
      .mockReset()
      .mockReturnValue(new Promise(() => {})),
    hidden: jest
      .spyOn(Toast, 'hidden')
      .mockReset()
      .mockImplementation(() => {}),
  };
}

/** The same for dialogs, which get `answer`. */
export function catchDialogs(show: (dialog: AlertOptions) => unknown, answer: AlertResult = ALERT_BTN_TYPE.CANCEL) {
  fillRegistry({Alert});
  jest.spyOn(Alert, 'alert').mockImplementation(async (dialog = {}) => {
    show(dialog);
    return answer;
  });
}
