import type {ReactElement, Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

/** What a web view shows: an address, a text of HTML, or a page shipped with the app. */
export type WebSource =
  | {uri: string; headers?: Record<string, string>}
  | {html: string; baseUrl?: string}
  /** The module that `require('…/page.html')` gives, and what follows the "?" of its address. */
  | {page: number; query?: string};

/** An address may have a query of its own, as those of a development server do. */
export const withQuery = (address: string, query?: string): string =>
  query ? `${address}${address.includes('?') ? '&' : '?'}${query}` : address;

/** An address without its query and fragment. */
export const baseOf = (address: string): string => address.replace(/[?#].*/s, '');

/** Web pages only: scripts, files and apps that an address could name have no place in a web view. */
export const isWebPage = (url: string): boolean => /^(https?:\/\/|about:(blank|srcdoc)$)/i.test(url);

export interface WebNavigation {
  url: string;
  title: string;
  canGoBack: boolean;
  loading: boolean;
}

export interface WebViewHandle {
  /** Sends a text to the page, which gets it as a "message" event. */
  postMessage(text: string): void;
  /** Runs a script in the page. A browser's frame can't. */
  injectJavaScript?(script: string): void;
  goBack(): void;
}

export interface PlatformWebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebSource;
  style?: StyleProp<ViewStyle>;
  /** A script that runs in each loaded page; in the browser not in pages given by their address. */
  injectedJavaScript?: string;
  /** A text that the page sent: `ReactNativeWebView.postMessage(text)` on phones, `parent.postMessage(text, '*')` in the browser. */
  onMessage?: (text: string) => void;
  /** From 0 to 1. */
  onLoadProgress?: (progress: number) => void;
  onLoadEnd?: () => void;
  onNavigationStateChange?: (state: WebNavigation) => void;
  /** The page couldn't be loaded, or its process was ended. In the second case a new view loads it again by itself. */
  onError?: () => void;
  /** Stands over a page that couldn't be loaded. Where the address was refused, there is nothing to try again. */
  renderError?: (retry?: () => void) => ReactElement;
  /** Whether the view may go to an address, the first one too. Only web addresses are ever asked about. */
  onShouldStartLoadWithRequest?: (url: string) => boolean;
  scrollEnabled?: boolean;
  showsVerticalScrollIndicator?: boolean;
  androidLayerType?: 'none' | 'software' | 'hardware';
  /** Covers the view while its page loads, when `startInLoadingState` is set. */
  renderLoading?: () => ReactElement;
  startInLoadingState?: boolean;
}
