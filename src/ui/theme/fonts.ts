import {Platform} from 'react-native';
import type {TextInputProps, TextStyle} from 'react-native';

import {isKORVEX} from '../../core/config';

/** The font family of headers; set again once the stored settings are known. */
export const FontNames = {DEFAULT_FONT: Platform.OS === 'android' ? 'sans-serif' : 'System'};

/** What every text and input of the app starts from, beneath its own properties and style. */
export const textDefaults: {text: TextStyle; input: TextStyle; selectionColor: TextInputProps['selectionColor']} = {
  text: {},
  input: {},
  selectionColor: undefined,
};

/** Applies the start-up text defaults. Android only: elsewhere texts keep the platform's look. */
export function typography() {
  if (Platform.OS !== 'android') return;
  textDefaults.text = {fontFamily: '', color: '#fff'};
  textDefaults.input = {color: '#fff'};
  textDefaults.selectionColor = isKORVEX() ? '#6C6AEB' : '#FF5504';
}
