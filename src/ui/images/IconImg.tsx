import {memo} from 'react';
import type {ColorValue} from 'react-native';

import {getImgByName} from './getImgByName';
import {Picture} from './Picture';
import {SvgImg} from './SvgImg';

interface IconImgProps {
  name: string;
  size: number;
  focused?: boolean;
  /** Whether the name gets the ending of its state, "_selector" or "_normal". */
  isSuffix?: boolean;
  /** Accepted, not used: the pictures carry their colours. */
  color?: ColorValue;
}

const stateName = ({name, focused, isSuffix = true}: IconImgProps) =>
  isSuffix ? `${name}${focused ? '_selector' : '_normal'}` : name;

/** A registered bitmap in its focused or unfocused form, in a square. */
export const IconImg = memo(function IconImg(props: IconImgProps) {
  return (
    <Picture
      source={getImgByName(stateName(props))}
      style={{width: props.size, height: props.size}}
      resizeMode="contain"
    />
  );
});

/** The same for the vector set, in the current theme: the icons of the bottom tabs. */
export const IconSvgImg = memo(function IconSvgImg(props: IconImgProps) {
  return <SvgImg source={stateName(props)} style={{width: props.size, height: props.size}} />;
});

export default IconImg;
