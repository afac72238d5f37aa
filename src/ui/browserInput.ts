import {Platform, type ViewStyle} from 'react-native';

const isWeb = Platform.OS === 'web';

/** Properties that run an action for each named key. Phones get none. */
export function onKeys(actions: Record<string, (() => void) | undefined>): object {
  if (!isWeb) return {};
  return {
    onKeyDown(event: KeyboardEvent) {
      const action = actions[event.key];
      if (!action) return;
      event.preventDefault();
      action();
    },
  };
}

/** For a view that follows drags: the browser keeps only the scrolling named, and a mouse marks no text. */
export const dragArea = (browserScrolls: 'none' | 'pan-y'): ViewStyle =>
  isWeb ? ({touchAction: browserScrolls, userSelect: 'none'} as ViewStyle) : {};

/** Properties by which a mouse press leaves the focus alone: a popup that loses it ends the drags inside it. */
export const keepsFocus: object = isWeb ? {onMouseDown: (event: MouseEvent) => event.preventDefault()} : {};

/** A browser reports a click at the end of a drag by mouse; whatever lies beneath would take it for a tap. */
export function dropNextClick() {
  if (!isWeb) return;
  const drop = (click: Event) => click.stopPropagation();
  addEventListener('click', drop, {capture: true, once: true});
  setTimeout(() => removeEventListener('click', drop, {capture: true}), 0);
}
