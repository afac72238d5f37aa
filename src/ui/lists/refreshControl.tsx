import type {ReactElement} from 'react';
import {RefreshControl, type RefreshControlProps} from 'react-native';

import type {Colours} from '../theme/colours';

/** The pull to refresh of a list or page, in the theme's colours. */
export const refreshControl = (
  {primary, refresh_bgcolor}: Colours,
  props: Pick<RefreshControlProps, 'refreshing' | 'onRefresh' | 'progressViewOffset'>,
): ReactElement<RefreshControlProps> => (
  <RefreshControl {...props} colors={[primary]} tintColor={primary} progressBackgroundColor={refresh_bgcolor} />
);
