import type {ReactNode} from 'react';

import type {AnyRoute, OpenRoute, RouteParams} from '../core/routeParams';

/** What a screen hears about its own focus: before and after each change, and at the change itself. */
export type ScreenEvent = 'willFocus' | 'didFocus' | 'willBlur' | 'didBlur' | 'focus' | 'blur';

export interface EventSubscription {
  remove(): void;
}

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
  /** A titled bar has one unless this is false. */
  hasLine?: boolean;
}

interface Navigation<out Params> {
  addListener(event: ScreenEvent, handler: (event?: unknown) => void): EventSubscription;
  /** The route's parameter `name`, or `fallback` when it has none. */
  getParam<Name extends keyof Params>(name: Name): Params[Name];
  getParam<Name extends keyof Params>(name: Name, fallback: NonNullable<Params[Name]>): NonNullable<Params[Name]>;
  setParams(params: Partial<Params>): void;
  setOptions(options: HeaderOptions): void;
  isFocused(): boolean;
  navigate: OpenRoute;
  push: OpenRoute;
  goBack(): void;
  popToTop(): void;
}

/** Optional parameters count too, so that a screen doesn't fit a route which lacks one that it reads. */
type Named<Params> = {[Name in keyof Required<Params>]: Params[Name]};

/** The handle that every screen gets as its property `navigation`. Name the route to read its parameters. */
export type ScreenNavigation<R extends AnyRoute = never> = Navigation<Named<RouteParams<R>>>;

/** The properties that the navigators give every screen. */
export interface ScreenProps<R extends AnyRoute = never> {
  navigation: ScreenNavigation<R>;
}
