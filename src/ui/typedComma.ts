import {useRef} from 'react';

import {replaceDigitalKeyboard, withPlainDigits} from '../core/helpers/decimals';
import {LANAGER_STR} from '../i18n/lookup';

const COMMA = /[,，]/;
/** As the app writes prices, "1,234.5", or with the Arabic sign for thousands. */
const IN_THOUSANDS = /^0*[1-9]\d*([,，٬]\d{3})+([.٫]\d*)?$/;

/**
 * Inputs for numbers show a typed comma as a point. Whoever types on means a comma all the same, or "1,000" would become
 * 1.000 digit by digit. `before` is the text as it was typed, `shown` what became of it, and `text` the next one.
 */
export function withTypedComma(before: string, shown: string, text: string): string {
  const place = before.search(COMMA);
  if (place < 0 || COMMA.test(text) || !shown.includes('.')) return text;
  // An input cuts the decimals that it has no use for.
  if (!replaceDigitalKeyboard(before).startsWith(shown)) return text;
  if (text.startsWith(shown)) return before + text.slice(shown.length);
  const rest = shown.slice(place + 1);
  if (text.startsWith(shown.slice(0, place + 1))) return `${text.slice(0, place)},${text.slice(place + 1)}`;
  return text.endsWith(`.${rest}`) ? `${text.slice(0, -rest.length - 1)},${rest}` : text;
}

/** The change handler of an input that shows `shown`. */
export function useTypedComma(shown: string | undefined, onChangeText: ((text: string) => void) | undefined) {
  const before = useRef('');
  return (text: string) => {
    before.current = withTypedComma(before.current, shown ?? '', text);
    onChangeText?.(before.current);
  };
}

/** What an input says of a number that it doesn't take for its commas; empty for any other text. */
export function commaTip(text = ''): string {
  const typed = withPlainDigits(text).trim();
  return IN_THOUSANDS.test(typed)
    ? LANAGER_STR('number_without_comma', replaceDigitalKeyboard(typed.replace(/[,，٬]/g, '')))
    : '';
}
