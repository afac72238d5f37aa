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

/** Properties by which Space presses a control, and doesn't scroll the page. */
export const pressBySpace: object = isWeb
  ? {
      onKeyDown(event: KeyboardEvent) {
        if (event.key !== ' ' || event.target !== event.currentTarget) return;
        event.preventDefault();
        if (!event.repeat) (event.target as HTMLElement).click();
      },
    }
  : {};

/** For a view that follows drags: the browser keeps only the scrolling named, and a mouse marks no text. */
export const dragArea = (browserScrolls: 'none' | 'pan-y'): ViewStyle =>
  isWeb ? ({touchAction: browserScrolls, userSelect: 'none'} as ViewStyle) : {};

/** Properties of a page that a sideways swipe turns: public/index.html keeps the browser from taking such a swipe. */
export const turnsBySwipe: object = isWeb ? {dataSet: {turnsBySwipe: ''}} : {};

/** Properties by which a mouse press leaves the focus alone: a popup that loses it ends the drags inside it. */
export const keepsFocus: object = isWeb ? {onMouseDown: (event: MouseEvent) => event.preventDefault()} : {};

/** A browser reports a click at the end of a drag by mouse; whatever lies beneath would take it for a tap. */
export function dropNextClick() {
  if (!isWeb) return;
  const drop = (click: Event) => click.stopPropagation();
  addEventListener('click', drop, {capture: true, once: true});
  setTimeout(() => removeEventListener('click', drop, {capture: true}), 0);
}

/** Properties that put a view beyond the keyboard's reach. On phones the navigators do that themselves. */
export const inertWhen = (isInert: boolean): object => (isWeb && isInert ? {inert: true} : {});

/** Properties of a button that stays chosen. A browser knows "selected" only of tabs and options. */
export const chosenState = (isChosen: boolean | undefined): object =>
  isWeb ? {'aria-pressed': isChosen} : {'aria-selected': isChosen};

/** Cuts off what lies outside a view. With "hidden" a browser would scroll there to show a control that got the focus. */
export const clipped = {overflow: isWeb ? 'clip' : 'hidden'} as ViewStyle;

/** For a text field of several lines: it is as high as its text, as on a phone. */
export const growsWithText = (isWeb ? {fieldSizing: 'content'} : {}) as ViewStyle;

/** Properties that report a turn of the mouse wheel, with the place of the pointer in the window. */
export const onWheel = (turn: (event: WheelEvent) => void): object => (isWeb ? {onWheel: turn} : {});

let isTabbing = false;
if (isWeb) {
  addEventListener('keydown', ({key}) => (isTabbing ||= key === 'Tab'), true);
  addEventListener('pointerdown', () => (isTabbing = false), true);
}

/** Whether the person moves from control to control by the tab key, and so must see where the focus is. */
export const isUsingTabKey = (): boolean => isTabbing;
