import {fillRegistry} from '../core/registry';
import {Toast} from './Toast';

/** For tests: nothing is drawn, and `show` hears every plain message. Gives the spies. */
export function catchToasts(show: (text: string) => unknown = () => {}) {
  fillRegistry({Toast, ToastTip: Toast});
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
