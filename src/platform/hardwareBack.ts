import {BackHandler, Platform} from 'react-native';

/** Answers one press of the back button: true when something took it. */
export type BackPress = () => boolean;

/** Feeds every press of Android's back button to `press`, ahead of whoever listened before. */
export function listenToHardwareBack(press: BackPress): () => void {
  if (Platform.OS === 'web') {
    return listenToBackKey(press);
  }
  const subscription = BackHandler.addEventListener('hardwareBackPress', press);
  return () => subscription.remove();
}

/**
 * In the browser Escape stands for the back button, and scripts press a development build's by `__pressBack()`. The
 * key is caught on its way down: text fields let none out.
 */
function listenToBackKey(press: BackPress): () => void {
  const onKey = (event: KeyboardEvent) => {
    if (event.key === 'Escape' && !event.isComposing && press()) {
      event.preventDefault();
    }
  };
  if (__DEV__) Object.assign(globalThis, {__pressBack: press});
  globalThis.document?.addEventListener('keydown', onKey, true);
  return () => globalThis.document?.removeEventListener('keydown', onKey, true);
}
