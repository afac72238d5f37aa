/*
 * Draws a small icon whose press goes straight to the input's owner, which holds the text.
 */
import {LANAGER_STR} from '../../i18n/lookup';
import {useColours} from '../theme/useColours';
import {IconButton} from './IconButton';

export interface ClearProp {
  isShowClear?: boolean;
  onClearPress?: () => void;
}

/** Empties an input, when its owner asks for the button. */
export function ClearButton({clearProp}: {clearProp?: ClearProp}) {
  const colours = useColours();
  // No `clearProp` at all also means no button, so inputs pass theirs on unchecked.
  if (!clearProp?.isShowClear) return null;
  return (
    <IconButton
      icon="close-circle"
      iconColor={colours.lv4_title}
      aria-label={LANAGER_STR('common_del')}
      onPress={clearProp.onClearPress}
    />
  );
}
