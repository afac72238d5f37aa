/** For tests: what a phone refuses to draw though a browser takes it. */
import {processColor, StyleSheet} from 'react-native';

/**
 * The table is loaded by its path inside React Native and serves only for its keys: `styleFault`
 * asks whether a style name is among them.
 */
const STYLE_KEYS: object = require('react-native/Libraries/Components/View/ReactNativeStyleAttributes').default;

type Node = string | {type: string; props: Record<string, unknown>; children: Node[] | null};

const TEXTS = new Set(['Text', 'TextInput', 'RNSVGTSpan']);
/**
 * `margin` and `padding` match with any ending, such as `marginTop`.
 */
const LENGTH =
  /^(width|height|m(in|ax)(Width|Height)|top|left|right|bottom|start|end|flexBasis|(margin|padding)(\w*))$/;

/** The faults of a drawn tree, each with the elements that lead to it. */
export function nativeFaults(root: Node | Node[] | null): string[] {
  const faults: string[] = [];
  const look = (node: Node, path: string[]) => {
    const place = path.slice(-6).join(' > ');
    if (typeof node === 'string') {
      // Only the direct parent counts, so a string in a view inside a text is a fault too. A
      // string at the root has no parent and is reported as well.
      if (!TEXTS.has(path.at(-1) ?? '')) faults.push(`"${node}" stands outside a text: ${place}`);
      return;
    }
    const {type, props, children} = node;
    // Flattening lets later entries of a style list win, so an overridden bad value isn't
    // reported.
    const style = (StyleSheet.flatten(props.style as object) ?? {}) as Record<string, unknown>;
    for (const [key, value] of Object.entries(style)) {
      const fault = styleFault(key, value);
      if (fault) faults.push(`${fault}: ${place} > ${type}`);
    }
    // Android ends the app over a state that is no boolean.
    for (const [key, value] of Object.entries(props.accessibilityState ?? {})) {
      if (![undefined, true, false, 'mixed'].includes(value)) faults.push(`${key} is ${value}: ${place} > ${type}`);
    }
    // Each level gets a new path, so siblings never see each other's elements.
    children?.forEach((child) => look(child, [...path, type]));
  };
  for (const node of Array.isArray(root) ? root : root ? [root] : []) look(node, []);
  return faults;
}

function styleFault(key: string, value: unknown): string | undefined {
  // An unset style passes even under an unknown name, so this check has to come first.
  if (value === undefined || value === null) return undefined;
  if (!(key in STYLE_KEYS)) return `No phone knows the style "${key}"`;
  if (typeof value === 'number' && !Number.isFinite(value)) return `${key} is ${value}`;
  if (key === 'fontSize' && Number(value) <= 0) return `fontSize is ${value}`;
  if (/color$/i.test(key) && typeof value === 'string' && processColor(value) === undefined)
    return `${key} is no colour: ${value}`;
  // `50%` and `auto` pass, while `12px` is a fault; plain numbers were checked above.
  if (LENGTH.test(key) && typeof value === 'string' && !/^(auto|-?[\d.]+%)$/.test(value))
    return `${key} is no length: ${value}`;
  return undefined;
}
