/*
 * Draws one exchange in the list of keys, either with its bound key or with an invitation to
 * import one. `isBound` decides the detail text, the edit icon, the caption and whether the card
 * can be swiped. Whether the exchange is open changes only the look. Presses and deletions are
 * handed to the caller, and nothing is stored here.
 */
import {StyleSheet, View} from 'react-native';

import {LANAGER_STR, textOr} from '../i18n/lookup';
import {exchangeName} from '../i18n/names';
import {MyModelState} from '../model/MyModelState';
import type {API} from '../model/VOApiKey';
import {getImgByName, getImgThemeName} from '../ui/images/getImgByName';
import {Picture} from '../ui/images/Picture';
import {Button} from '../ui/kit/Button';
import {Text} from '../ui/Text';
import {useColours, useThemeName} from '../ui/theme/useColours';
import {ExchangeLogo} from '../ui/images/ExchangeLogo';
import {isBound, shortKey} from './keyRows';
import {SwipeRow, type OpenRow} from './SwipeRow';

interface KeyRowProps {
  row: API;
  /**
   * Passed on to `SwipeRow` untouched, so it matters for bound rows only.
   */
  openRow: OpenRow;
  onPress: () => void;
  /**
   * Reachable only through `SwipeRow`; an unbound row never calls it.
   */
  onDelete: () => void;
}

/** A bound key, or the offer to bind one. */
export function KeyRow({row, openRow, onPress, onDelete}: KeyRowProps) {
  const colours = useColours();
  const theme = useThemeName();
  const {api, apikey} = row;
  // Dims the name, the caption and the logo. The card stays pressable either way, so `onPress` has
  // to cope with an exchange that isn't open.
  const isOpen = MyModelState.exchaneIsOpen(api);
  // The picture comes first so that everything after it is drawn on top. A row with an empty `api`
  // falls back to `background_binance`. An unbound row shows its description, or an empty line
  // when there is no text for that exchange.
  const card = (
    // A press ends as soon as the finger moves, as that begins a swipe.
    <Button onPress={onPress} activeOpacity={0.8} style={[styles.row, {backgroundColor: colours.block}]}>
      <Picture source={getImgThemeName(`background_${api || 'binance'}`, theme)} style={StyleSheet.absoluteFill} />
      <ExchangeLogo exchange={api} isOpen={isOpen} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, {color: isOpen ? colours.lv1_title : colours.lv4_title}]}>
          {exchangeName(api)}
        </Text>
        <Text numberOfLines={2} style={[styles.detail, {color: colours.lv1_title}]}>
          {isBound(row) ? shortKey(apikey) : textOr(`my_${api}_desc`, '')}
        </Text>
      </View>
      {isBound(row) && (
        <Picture source={getImgByName('apikey_icon_edit')} tintColor={colours.lv1_title} style={styles.edit} />
      )}
      <Text style={[styles.action, {color: isOpen ? colours.lv1_title : colours.lv4_title}]}>
        {LANAGER_STR(isBound(row) ? 'my_replace' : 'my_api_import')}
      </Text>
    </Button>
  );
  // Only a bound key can be deleted, so only that card gets the swipe. Binding or deleting changes
  // the outer element, and React then mounts the card anew.
  return isBound(row) ? (
    <SwipeRow openRow={openRow} onDelete={onDelete}>
      {card}
    </SwipeRow>
  ) : (
    card
  );
}

/**
 * `overflow: 'hidden'` clips the background picture, which fills the whole row, to the rounded
 * corners.
 */
const styles = StyleSheet.create({
  row: {
    height: 75,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 15,
    borderRadius: 8,
    overflow: 'hidden',
  },
  texts: {flex: 1, marginHorizontal: 12, gap: 5},
  name: {fontSize: 16, fontWeight: 'bold'},
  detail: {fontSize: 12, opacity: 0.7},
  edit: {width: 16, height: 16, marginEnd: 5},
  action: {fontSize: 14, fontWeight: 'bold'},
});
