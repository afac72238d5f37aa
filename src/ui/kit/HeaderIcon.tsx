import type {ReactElement} from 'react';
import {StyleSheet} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {dimsAtOnce} from '../browserInput';
import {SvgImg} from '../images/SvgImg';
import {Touchable} from './Touchable';

interface HeaderIconProps {
  /** The name of a vector picture, or a ready-made view. */
  icon: string | ReactElement;
  label: TextKey;
  onPress: () => unknown;
}

/** A button at the end of a screen's header. */
export const HeaderIcon = ({icon, label, onPress}: HeaderIconProps) => (
  <Touchable {...dimsAtOnce} aria-label={LANAGER_STR(label)} onPress={() => void onPress()} style={styles.button}>
    {typeof icon === 'string' ? <SvgImg source={icon} style={styles.picture} /> : icon}
  </Touchable>
);

const styles = StyleSheet.create({
  button: {width: 40, height: 44, alignItems: 'center', justifyContent: 'center'},
  picture: {width: 21, height: 21},
});
