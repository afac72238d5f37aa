import type {Ref} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';

export interface PlayerFrameHandle {
  postMessage(text: string): void;
}

export interface PlayerFrameProps {
  ref?: Ref<PlayerFrameHandle>;
  /** The player's address. It must come from the settings: unlike other pages, this one keeps its site's storage. */
  uri: string;
  /** The site in whose name a phone asks for the player. Platforms refuse to play for a page that has none. */
  embeddedBy: string;
  style?: StyleProp<ViewStyle>;
  onMessage(text: string): void;
  onFullScreenChange(isFull: boolean): void;
}

export const PLAYER_RIGHTS = 'autoplay; encrypted-media; fullscreen';
