/** The rows that the deposit and the withdrawal page share. */
import type {ReactNode} from 'react';
import {StyleSheet, View, type ViewProps} from 'react-native';

import {LANAGER_STR} from '../../i18n/lookup';
import type {TextKey} from '../../i18n/textKey';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';

/**
 * The label is a text key that is looked up at each render, so callers pass the key and not the
 * finished text. The children stack below it with a gap of 8.
 */
export function Field({label, children}: {label: TextKey; children: ReactNode}) {
  const {lv2_title} = useColours();
  return (
    <View style={styles.field}>
      <Text style={[styles.label, {color: lv2_title}]}>{LANAGER_STR(label)}</Text>
      {children}
    </View>
  );
}

/**
 * The props are spread before style, so a style from the caller gives way to the box's own.
 * Children, handlers and accessibility props go through to the View.
 */
export function FieldBox(props: ViewProps) {
  const {block} = useColours();
  return <View {...props} style={[styles.box, {backgroundColor: block}]} />;
}

export const UsdtLogo = ({size}: {size: number}) => (
  <Picture source={getImgByName('deposit_img_usdt_normal')} style={{width: size, height: size}} />
);

/** The one coin that the wallet holds. */
export function TokenRow() {
  const colours = useColours();
  return (
    <FieldBox>
      <UsdtLogo size={24} />
      <Text style={[styles.token, {color: colours.lv1_title}]}>USDT(Tether)</Text>
      <Text style={[styles.label, {color: colours.lv2_title}]}>{LANAGER_STR('common_token_name')}</Text>
    </FieldBox>
  );
}

/**
 * The box has a least height and no fixed one, so taller content makes it grow. In its row, token
 * takes the spare width and pushes what follows to the far edge.
 */
const styles = StyleSheet.create({
  field: {gap: 8},
  label: {fontSize: 13},
  box: {minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, borderRadius: 8},
  token: {flex: 1, fontSize: 15, fontWeight: 'bold'},
});
