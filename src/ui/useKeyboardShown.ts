import {useEffect, useState} from 'react';
import {Keyboard, type KeyboardEvent} from 'react-native';

/** How far down the screen the keyboard begins; nothing while it is away. */
export function useKeyboardTop(): number | undefined {
  // Browsers have no such figures.
  const [top, setTop] = useState(() => Keyboard.metrics?.()?.screenY);
  useEffect(() => {
    const show = (event: KeyboardEvent) => setTop(event.endCoordinates.screenY);
    const hide = () => setTop(undefined);
    const subscriptions = [
      // Only iPhones tell it beforehand.
      Keyboard.addListener('keyboardWillShow', show),
      Keyboard.addListener('keyboardDidShow', show),
      Keyboard.addListener('keyboardWillHide', hide),
      Keyboard.addListener('keyboardDidHide', hide),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return top;
}

/** Whether the keyboard covers the lower edge. */
export const useKeyboardShown = (): boolean => useKeyboardTop() !== undefined;
