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

/** In the browser Escape stands for the back button, and tests press it by `globalThis.__pressBack()`. */
function listenToBackKey(press: BackPress): () => void {
  const onKey = (event: KeyboardEvent) => {
    if (event.key === 'Escape' && !event.isComposing && press()) {
      event.preventDefault();
    }
  };
  const scope = globalThis as {__pressBack?: BackPress};
  scope.__pressBack = press;
  globalThis.document?.addEventListener('keydown', onKey);
  return () => {
    globalThis.document?.removeEventListener('keydown', onKey);
    if (scope.__pressBack === press) {
      delete scope.__pressBack;
    }
  };
}
