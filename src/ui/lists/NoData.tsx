import {LANAGER_STR} from '../../i18n/lookup';
import {ListEmptyComponent} from './ListEmptyComponent';

/** The empty state of a list or a chart: the open box with "No data". */
export const NoData = ({marginTop}: {marginTop?: number}) => (
  <ListEmptyComponent isImage marginTop={marginTop} msgTip={LANAGER_STR('common_nodata_more')} />
);
