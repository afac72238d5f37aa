import {initialWindowMetrics} from 'react-native-safe-area-context';

/** What the status bar and a phone's camera take of the upright window, where the system tells it. */
export const windowTop: number | undefined = initialWindowMetrics?.insets.top;
