import {useSelector} from 'react-redux';

import type {RootState} from './store';

/** `useSelector` that knows the app's state. */
export const useAppSelector = useSelector.withTypes<RootState>();
