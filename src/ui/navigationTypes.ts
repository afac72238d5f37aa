import type {ReactNode} from 'react';

/** What a screen hears about its own focus: before and after each change, and at the change itself. */
export type ScreenEvent = 'willFocus' | 'didFocus' | 'willBlur' | 'didBlur' | 'focus' | 'blur';

export interface EventSubscription {
  remove(): void;
}

export type RouteParams = Record<string, any>;

/** What a screen may set of its header; what it leaves out comes from the route table. */
export interface HeaderOptions {
  title?: string;
  /** An element in place of the title text. */
  titleElement?: ReactNode;
  /** `null` removes the way back. */
  headerLeft?: ReactNode;
  headerRight?: ReactNode;
  headerShown?: boolean;
  headerTransparent?: boolean;
  backgroundColor?: string;
}

/** The navigation handle that every screen gets as its property `navigation`. */
export interface ScreenNavigation {
  addListener(event: ScreenEvent, handler: (event?: unknown) => void): EventSubscription;
  /** The route's parameter `name`, or `fallback` when it has none. */
  getParam<T = any>(name: string, fallback?: T): T;
  setParams(params: RouteParams): void;
  setOptions(options: HeaderOptions): void;
  isFocused(): boolean;
  navigate(routeName: string, params?: RouteParams): void;
  push(routeName: string, params?: RouteParams): void;
  goBack(): void;
  popToTop(): void;
}

/** The properties that the navigators give every screen. */
export interface ScreenProps {
  navigation: ScreenNavigation;
}
