import {LANAGER_STR} from '../../i18n/lookup';
import {ALERT_BTN_TYPE, type AlertResult} from '../overlay/alertButtons';
import {ActionBubble, type Rectangle} from './ActionBubble';

export type {Rectangle};

interface FavrtTipsProps {
  /** The text that was pressed. */
  layoutRectangle?: Rectangle;
  isCollection?: boolean;
  onPress?: (result: AlertResult) => void;
}

/** The bubble that offers to add a symbol to the favourites or to remove it. */
export const FavrtTips = ({layoutRectangle, isCollection = false, onPress}: FavrtTipsProps) => (
  <ActionBubble
    layoutRectangle={layoutRectangle}
    label={LANAGER_STR(isCollection ? 'home_cancel_favorite' : 'home_add_favorite')}
    onPress={() => onPress?.(ALERT_BTN_TYPE.OK)}
    onCancel={() => onPress?.(ALERT_BTN_TYPE.CANCEL)}
  />
);
