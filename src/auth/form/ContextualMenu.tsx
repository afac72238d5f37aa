/*
 * Two lists that hang below an address field: one completes the typed name with a mail domain, the
 * other offers saved accounts. Neither keeps state or decides when to appear. `MailInput` mounts
 * the first for a text without an at sign and the second for an empty one, and gets the choice
 * back through the callbacks.
 */
import type {RefObject} from 'react';
import {StyleSheet, type View} from 'react-native';

import type {HistoryUser} from '../../core/store/slices/user';
import {LANAGER_STR} from '../../i18n/lookup';
import {VectorIcon} from '../../ui/images/VectorIcon';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {FieldMenu, MenuItem} from '../../ui/overlay/FieldMenu';

/** Public mail providers: the international ones first, then those of mainland China. */
const MAIL_DOMAINS = [
  'gmail.com',
  'outlook.com',
  'hotmail.com',
  'yahoo.com',
  'icloud.com',
  'protonmail.com',
  'qq.com',
  '163.com',
  '126.com',
  'sina.com',
  'foxmail.com',
  'aliyun.com',
];

interface ContextualMenuProps {
  anchor: RefObject<View | null>;
  typed: string;
  onPress: (address: string) => void;
}

/** Offers to finish an address with each of the common domains. */
export function ContextualMenu({anchor, typed, onPress}: ContextualMenuProps) {
  const colours = useColours();
  // A long name is cut at its head, so the domain, the part that differs between the items, stays
  // readable.
  return (
    <FieldMenu anchor={anchor}>
      {MAIL_DOMAINS.map((domain) => (
        <MenuItem key={domain} onPress={() => onPress(`${typed}@${domain}`)}>
          <Text numberOfLines={1} ellipsizeMode="head" style={[styles.text, {color: colours.lv2_title}]}>
            {typed}
            <Text style={{color: colours.lv1_title}}>{`@${domain}`}</Text>
          </Text>
        </MenuItem>
      ))}
    </FieldMenu>
  );
}

/**
 * What the owner of the form supplies; `MailInput` adds the anchor and the closing. With no
 * entries it doesn't show the list, and so not the link to `onManage` either.
 */
export interface SavedOffer {
  entries: HistoryUser[];
  onPick: (entry: HistoryUser) => void;
  onManage: () => void;
}

interface HistoryProps extends SavedOffer {
  anchor: RefObject<View | null>;
  onClose: () => void;
}

/** Offers the accounts whose passwords are saved, and the page that manages them. */
export function ContextualMenuHistory({anchor, entries, onPick, onManage, onClose}: HistoryProps) {
  const colours = useColours();
  // Wraps an item's action so that the list closes first, whatever the action does to the text or
  // the page.
  const closing = (action: () => void) => () => {
    onClose();
    action();
  };
  return (
    <FieldMenu anchor={anchor}>
      {entries.map((entry) => (
        <MenuItem key={entry.id} onPress={closing(() => onPick(entry))}>
          <Text numberOfLines={1} style={[styles.text, {color: colours.lv1_title}]}>
            {entry.username}
          </Text>
        </MenuItem>
      ))}
      <MenuItem onPress={closing(onManage)}>
        <VectorIcon iconProp={{source: 'key', size: 18, color: colours.lv2_title}} />
        <Text style={[styles.text, {color: colours.lv2_title}]}>{LANAGER_STR('auth_manager_password')}</Text>
      </MenuItem>
    </FieldMenu>
  );
}

const styles = StyleSheet.create({
  text: {fontSize: 14, flexShrink: 1},
});
