import {useEffect, useState} from 'react';
import {Keyboard} from 'react-native';

/** How far down the screen the keyboard begins; nothing while it is away. */
export function useKeyboardTop(): number | undefined {
  // Browsers have no such figures.
  const [top, setTop] = useState(() => Keyboard.metrics?.()?.screenY);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', (event) => setTop(event.endCoordinates.screenY)),
      Keyboard.addListener('keyboardDidHide', () => setTop(undefined)),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, []);
  return top;
}

/** Whether the keyboard covers the lower edge. */
export const useKeyboardShown = (): boolean => useKeyboardTop() !== undefined;
