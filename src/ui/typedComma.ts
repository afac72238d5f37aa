import {writesDecimalComma} from '../core/helpers/decimalComma';
import {replaceDigitalKeyboard, withPlainDigits} from '../core/helpers/decimals';
import {LANAGER_STR} from '../i18n/lookup';

const COMMA = /[,，]/;
const MARK = /[,，.]/;
/** As the app writes prices, "1,234.5", or with the Arabic sign for thousands. */
const IN_THOUSANDS = /^0*[1-9]\d*([,，٬]\d{3})+([.٫]\d*)?$/;
/** The same where a comma stands before the decimals: "1.234.567", "1.234,5". */
const IN_POINTED_THOUSANDS = /^[1-9]\d{0,2}(\.\d{3})+(\.\d{3}|[,，]\d*)$/;
/** "1.000" and "2.500". Other decimals, as in "1.125", may be meant: the app itself writes them with a point. */
const ROUND_THOUSANDS = /^-?[1-9]\d{0,2}\.\d{2}0$/;
/** The same with any decimals. They are thousands only where so large a number makes sense. */
const IN_ONE_THOUSAND = /^-?[1-9]\d{0,2}\.\d{3}$/;
/** As the app writes "4.123": whoever reads that in a field can't take "4.500" there for thousands. */
const IN_THOUSANDTHS = /^-?\d{1,3}\.\d{3}/;
/** Takes the place of the point in such a number, which then is none. The input shows it as a point. */
const THOUSANDS_POINT = '\u2024';

/** What an input shows of its owner's text. */
export const shownNumber = (text: string | undefined): string | undefined => text?.replace(THOUSANDS_POINT, '.');

/**
 * Inputs for numbers show a typed comma as a point, and cut decimals that they have no use for. Whoever types on means
 * all the same what was typed, or "1,000" would become 1.000 digit by digit. `before` is the text as it was typed,
 * `shown` what became of it, and `text` the next one.
 */
export function withTypedMark(before: string, shown: string, text: string): string {
  const [mark] = MARK.exec(before) ?? [];
  if (!mark || COMMA.test(text) || !shown.includes('.') || !isTyped(before, shown)) return text;
  if (text.startsWith(shown)) return before + text.slice(shown.length);
  const place = before.indexOf(mark);
  const rest = shown.slice(place + 1);
  if (text.startsWith(shown.slice(0, place + 1))) return `${text.slice(0, place)}${mark}${text.slice(place + 1)}`;
  return text.endsWith(`.${rest}`) ? `${text.slice(0, -rest.length - 1)}${mark}${rest}` : text;
}

const isTyped = (before: string, shown: string) => replaceDigitalKeyboard(before).startsWith(shown);

/** Follows what a person types into one input, and gives what its owner is to hear of each change. */
export class TypedMarks {
  private typed = '';
  /** The last number that the app has put there. */
  private given = '';
  private hasLeft = false;

  /** What the app shortens now is no longer meant as it was typed: a 5 behind "0,10", which reads 0.1 then, makes 0.15. */
  leave(): void {
    this.hasLeft = true;
  }

  /**
   * `value` is the owner's text, which the input shows, and `text` what has become of it. `most` is the largest number
   * that makes sense there; nothing where that isn't known.
   */
  next(value: string, text: string, isNumber: boolean, most = 0): string {
    const shown = shownNumber(value)!;
    if (this.hasLeft && replaceDigitalKeyboard(this.typed) !== shown) this.typed = '';
    this.hasLeft = false;
    // What is no number is a person's: "2.000,5" stays as it was typed.
    if (!isTyped(this.typed, shown) && !Number.isNaN(Number(value))) this.given = value;
    this.typed = withTypedMark(this.typed, shown, text);
    const {typed, given} = this;
    if (COMMA.test(typed)) return typed;
    const number = typed.trim();
    const isLikely = IN_ONE_THOUSAND.test(number) && Math.abs(Number(number)) * 1000 <= most;
    const isUnclear = isLikely || (ROUND_THOUSANDS.test(number) && !IN_THOUSANDTHS.test(given));
    return isNumber && isUnclear && writesDecimalComma() ? typed.replace('.', THOUSANDS_POINT) : text;
  }
}

/** `most` for an input of so many decimals. Thousandths look like thousands: who types them isn't asked. */
export const mostBeside = (decimals = 0, most?: number): number | undefined => (decimals < 3 ? most : undefined);

/** What an input says of a number that it doesn't take for its marks of thousands; empty for any other text. */
export function commaTip(text = ''): string {
  const typed = withPlainDigits(text).trim();
  if (typed.includes(THOUSANDS_POINT)) {
    // Typed with its point, "2.345" would only be asked about again.
    const decimals = String(Number(shownNumber(typed))).replace(/\.(?=\d{3}$)/, ',');
    return LANAGER_STR('number_which', typed.replace(THOUSANDS_POINT, ''), decimals);
  }
  if (IN_POINTED_THOUSANDS.test(typed)) {
    return LANAGER_STR('number_without_point', replaceDigitalKeyboard(typed.replaceAll('.', '')));
  }
  return IN_THOUSANDS.test(typed)
    ? LANAGER_STR('number_without_comma', replaceDigitalKeyboard(typed.replace(/[,，٬]/g, '')))
    : '';
}
