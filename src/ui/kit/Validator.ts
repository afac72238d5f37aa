import type {ColorValue, StyleProp, TextStyle} from 'react-native';

import {SetManager} from '../../core/SetManager';
import {themeOf} from '../theme/colours';

/** The hint under a checked input, and its colours. A new one stands for a valid value: no hint, the usual colours. */
export class Validator {
  message = '';
  textcolor: ColorValue;
  textinputStyles: StyleProp<TextStyle>;

  constructor() {
    const {colors, styles} = themeOf(SetManager.instance.currentTheme);
    this.textcolor = colors.primary;
    this.textinputStyles = styles.textinput_normal;
  }
}
