/*
 * Lets the user pick a chain network from a list that drops down from a field. The parent owns the
 * channels and the choice, and this component holds just whether the list is open. Opening it asks
 * for the channels anew, and a usable one that is tapped goes back through `setLink`. A problem
 * with the present choice stands in words under the field.
 */
import {useRef, useState} from 'react';
import {Keyboard, StyleSheet, View} from 'react-native';

import {CHANNELSTATE} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {PayChannel} from '../../model/payChannel';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import {FieldMenu, MenuItem} from '../../ui/overlay/FieldMenu';
import {useBackPress} from '../../ui/overlay/useBackPress';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {Toast} from '../../ui/Toast';
import {Field, FieldBox} from './fields';
import {isUsable, networkProblem, renewChannels} from './payChannels';

interface ChainNetworkSelectProps {
  /**
   * May hold aborted networks: the list leaves them out, but `networkProblem` gets them.
   */
  channels: PayChannel[];
  selectLikn: PayChannel | undefined;
  setLink: (channel: PayChannel) => void;
  /** The open list lies above all screens, so it closes when its own is covered. */
  isFocused: boolean;
}

/**
 * A paused network stays in the list, marked by this note.
 */
const nameOf = ({label, status}: PayChannel): string =>
  status === CHANNELSTATE.CHANNELPAUSE ? `${label} (${LANAGER_STR('trade_stop_history_kind_115')})` : label;

/** The chosen network, and the list of all that drops down from it. */
export function ChainNetworkSelect({channels, selectLikn, setLink, isFocused}: ChainNetworkSelectProps) {
  const colours = useColours();
  const anchor = useRef<View>(null);
  const [isOpen, setOpen] = useState(false);
  // Set while rendering, not in an effect, so React starts over at once and no covered screen is
  // drawn with an open list. The check of `isOpen` ends the repetition.
  if (isOpen && !isFocused) setOpen(false);
  const close = () => setOpen(false);
  useBackPress(close, isOpen);

  const toggle = () => {
    Keyboard.dismiss();
    // Not waited for: the list opens with the channels at hand and is drawn again when the parent
    // passes others.
    if (!isOpen) renewChannels();
    setOpen(!isOpen);
  };
  const choose = (channel: PayChannel) => {
    // The list stays open after the toast, so another network can be tapped right away.
    if (!isUsable(channel)) return Toast.show(LANAGER_STR('polygon_not_available', channel.label));
    close();
    setLink(channel);
  };
  const colourOf = (channel: PayChannel) => {
    // Compared by `network` and not by object, as a renewed list may hold another object for the
    // same network. The chosen one keeps this colour even when it can't be used.
    if (channel.network === selectLikn?.network) return colours.primary;
    return isUsable(channel) ? colours.lv1_title : colours.lv4_title;
  };
  // Empty before a choice, which is why the spoken label is trimmed.
  const label = selectLikn ? nameOf(selectLikn) : '';
  const problem = networkProblem(selectLikn, channels);
  return (
    <Field label="common_link_ame">
      <Touchable
        ref={anchor}
        aria-label={`${LANAGER_STR('common_link_ame')} ${label}`.trim()}
        aria-expanded={isOpen}
        onPress={toggle}>
        <FieldBox>
          <Text style={[styles.label, {color: colours.lv1_title}]}>{label}</Text>
          <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />
        </FieldBox>
      </Touchable>
      {problem !== '' && <Text style={[styles.problem, {color: colours.fail_color}]}>{problem}</Text>}
      {isOpen && (
        <FieldMenu anchor={anchor} onClose={close}>
          {channels
            .filter(({status}) => status !== CHANNELSTATE.CHANNELABORT)
            .map((channel, place) => (
              <MenuItem key={place} onPress={() => choose(channel)}>
                <Text style={[styles.label, {color: colourOf(channel)}]}>{nameOf(channel)}</Text>
              </MenuItem>
            ))}
        </FieldMenu>
      )}
    </Field>
  );
}

const styles = StyleSheet.create({
  label: {flex: 1, fontSize: 15},
  problem: {fontSize: 13, lineHeight: 19},
  arrow: {width: 16, height: 16},
});
