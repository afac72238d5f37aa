import {createContext, use, useMemo, type ReactNode} from 'react';
import {SafeAreaInsetsContext, useSafeAreaInsets, type EdgeInsets} from 'react-native-safe-area-context';

export {SafeAreaProvider, useSafeAreaInsets} from 'react-native-safe-area-context';

const WindowInsets = createContext<EdgeInsets | null>(null);

/** The unsafe edges of the whole window, for what is written in a screen but drawn above it. */
export function useWindowInsets(): EdgeInsets {
  const own = useSafeAreaInsets();
  return use(WindowInsets) ?? own;
}

/** Tells its content whether the lower edge has been kept clear for it already. */
export function LowerEdge({isKeptClear, children}: {isKeptClear: boolean; children: ReactNode}) {
  const whole = useWindowInsets();
  const left = useMemo(() => (isKeptClear ? {...whole, bottom: 0} : whole), [whole, isKeptClear]);
  return (
    <WindowInsets value={whole}>
      <SafeAreaInsetsContext value={left}>{children}</SafeAreaInsetsContext>
    </WindowInsets>
  );
}
