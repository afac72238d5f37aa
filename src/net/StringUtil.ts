/**
 * Compares, trims, replaces and formats text, and turns XML text into a document. The methods keep
 * no state and call one another through the class name instead of `this`, so they can be handed on
 * as plain callbacks. Removing and template filling both go through the one literal replacement.
 */
const NUMERIC = /^[+-]?\d*\.?\d+(?:[eE][+-]?\d+)?$/;

/** Static text helpers. */
export class StringUtil {
  static stringsAreEqual(a: string, b: string, caseSensitive: boolean): boolean {
    return caseSensitive ? a === b : a.toUpperCase() === b.toUpperCase();
  }

  static trim(text: string): string {
    return StringUtil.ltrim(StringUtil.rtrim(text));
  }

  static ltrim(text: string): string {
    let start = 0;
    // Codes up to 32 take in the space and the control characters; a no-break space, code 160,
    // stays.
    while (start < text.length && text.charCodeAt(start) <= 32) start++;
    return text.slice(start);
  }

  static rtrim(text: string): string {
    let end = text.length;
    while (end > 0 && text.charCodeAt(end - 1) <= 32) end--;
    return text.slice(0, end);
  }

  static beginsWith(text: string, prefix: string): boolean {
    return text.startsWith(prefix);
  }

  static endsWith(text: string, suffix: string): boolean {
    return text.endsWith(suffix);
  }

  static remove(text: string, part: string): string {
    return StringUtil.replace(text, part, '');
  }

  static replace(text: string, part: string, by: string): string {
    // Splitting at an empty part would put `by` between all the characters.
    return part === '' ? text : text.split(part).join(by);
  }

  static stringHasValue(text: string | null | undefined): boolean {
    return text !== null && text !== undefined && text.length > 0;
  }

  /** A number as text with a fixed count of decimals; a half rounds away from zero. */
  static FormatDecimal(value: number | string, decimals: number | string, thousands = false): string {
    const number = Number(value);
    if (Number.isNaN(number)) return String(value);
    if (Number.isNaN(Number(decimals))) return String(decimals);
    const count = Math.max(0, Math.trunc(Number(decimals)));
    // The sign is left out here and put back below, so -0.001 with 2 decimals gives '-0.00'.
    const [whole, fraction = ''] = Math.abs(number).toFixed(count).split('.');
    // A comma goes wherever only whole groups of three digits follow: '1234567' becomes
    // '1,234,567'. `\B` keeps one from leading '123'.
    const grouped = thousands ? whole.replace(/\B(?=(\d{3})+$)/g, ',') : whole;
    return (number < 0 ? '-' : '') + grouped + (count > 0 ? '.' + fraction : '');
  }

  static Fill(text: string, count: number): string {
    return text.repeat(Math.max(0, count));
  }

  static FillFormat(text: string, pad: string, width: number): string {
    // An empty pad would never lengthen the result, and the loop would not end. A longer one may
    // overshoot: '7' padded with 'ab' to 4 gives 'abab7'.
    if (pad === '') return text;
    let result = text;
    while (result.length < width) result = pad + result;
    return result;
  }

  static isNumeric(text: string | null | undefined): boolean {
    return text !== null && text !== undefined && NUMERIC.test(text);
  }

  /** Puts the values in place of "{0}", "{1}" and so on; a single list gives the values itself. */
  static substitute(template: string | null | undefined, ...values: unknown[]): string {
    if (template === null || template === undefined) return '';
    const given = values.length === 1 && Array.isArray(values[0]) ? values[0] : values;
    return given.reduce<string>(
      (text, value, index) => StringUtil.replace(text, `{${index}}`, String(value)),
      template,
    );
  }

  static parseXMLFromString(text: string): Document {
    // Blanks between tags would otherwise become text nodes among the elements.
    const document = new DOMParser().parseFromString(text.replace(/>\s+</g, '><'), 'text/xml');
    const first = document.firstChild;
    if (first?.textContent?.includes('This page contains the following errors')) {
      throw new Error(first.firstChild?.textContent ?? '');
    }
    return document;
  }
}
