import {StyleSheet, View, type ColorValue} from 'react-native';

import {viewportHeight} from '../../core/helpers/screen';
import {SvgImg} from '../images/SvgImg';
import {Text} from '../Text';
import {NimQSizes} from '../theme/NimQColors';
import {useColours} from '../theme/useColours';

interface ListEmptyProps {
  msgTip?: string;
  /** Shows the picture. */
  isImage?: boolean;
  /** The opacity of picture and text. */
  alpha?: number;
  fontColor?: ColorValue;
  fontSize?: number;
  marginTop?: number;
  paddingTop?: number;
}

const HEIGHT = 150;

/** Centres a placeholder of this height below the top of its list, which lies at `offset`. */
export const centredBelow =
  (height: number) =>
  (offset = 0) =>
    (viewportHeight - height - offset) / 2 - 10;

/** Stands where a list has nothing to show. */
export function ListEmptyComponent({
  msgTip = '',
  isImage = false,
  alpha = 1,
  fontColor,
  fontSize = NimQSizes.FONTSIZE_MIDDLE_XL,
  marginTop,
  paddingTop,
}: ListEmptyProps) {
  const colours = useColours();
  return (
    <View style={[styles.box, {marginTop, paddingTop}]}>
      {isImage && <SvgImg source="dataEmty" style={[styles.picture, {opacity: alpha}]} />}
      <Text
        style={[styles.text, {color: fontColor ?? colours.lv2_title, fontSize, opacity: alpha}]}>{` ${msgTip} `}</Text>
    </View>
  );
}

ListEmptyComponent.EmptyHeight = HEIGHT;
ListEmptyComponent.marginEmptyOffsetY = centredBelow(HEIGHT);

const styles = StyleSheet.create({
  box: {height: HEIGHT, width: '100%', alignItems: 'center', justifyContent: 'center'},
  picture: {width: 86, height: 86},
  text: {textAlign: 'center'},
});
