import type {ReactNode} from 'react';
import type {ColorValue, StyleProp, ViewStyle} from 'react-native';

import {hasBeenRead} from './hasBeenRead';
import {ActionSheetView} from './overlay/ActionSheetView';
import {showOverlay, type OverlayHandle} from './overlay/overlayHost';

/**
 * What ended the sheet: a row's index, -1 for a selected row that was cleared, or "cancel" and "confirm" for the
 * pair of buttons. Callers that report live changes to the same handler add "change" themselves.
 */
export type SheetResult = number | 'cancel' | 'confirm' | 'change';

/** Called without a result, it closes the sheet silently. */
export type CloseSheet = (result?: SheetResult, selection?: number[]) => void;

/** Looks at a changed selection: gives another one in its place, or a false value to let it be. */
export type CheckSelection = (selection: number[], previous: number[]) => unknown;

export interface ActionSheetConfig {
  /** The rows, top to bottom. */
  options: string[];
  /** This row stands apart at the bottom; a tap beside the sheet and the back button report it. */
  cancelButtonIndex?: number;
  title?: string;
  message?: string;
  /** Its rows move money, and wait until they could be read. */
  movesMoney?: boolean;
  /** The row shown as selected. */
  selectButtonIndex?: number;
  /** Lets several rows be selected; the sheet then stays open at a tap. */
  selectButtonIndexs?: number[];
  /** The fewest rows that stay selected (1). With a single selection, 0 lets a tap clear it. */
  minSelect?: number;
  /** The most rows selected at once (2); the one selected first gives way. */
  maxSelect?: number;
  /** Called after a row was added to the selection. */
  selectInvalid?: CheckSelection;
  /** Called after a row was taken off the selection. */
  cancelInvalid?: CheckSelection;
  changeData?: (selection: number[]) => void;
  /** Adds a pair of buttons, cancel and OK. */
  multiOkCancel?: boolean;
  /** Text colours of the rows that aren't selected. */
  colorsValues?: (string | undefined)[];
  selectTextColor?: ColorValue;
  destructiveButtonIndex?: number;
  /** Tabs above the rows. */
  menuGroup?: string[];
  /** The rows of a tab. */
  getMenuOptionsData?: (tab: number) => string[] | null | undefined;
  itemWrapperStyle?: StyleProp<ViewStyle>;
  /** Something inside every row but the cancel row. */
  renderExtraContent?: (index: number, close: CloseSheet) => ReactNode;
  /** Takes the place of the check mark. */
  renderSelectIcon?: (index: number, selected: boolean) => ReactNode;
}

export type ActionSheetCallback = (result: any, selection?: number[]) => void;

let open: OverlayHandle | undefined;

/** The sheet of text rows that slides up from the lower edge. One at a time: a call while one is open is dropped. */
export const ActionSheet = {
  showActionSheetWithOptions(config: ActionSheetConfig, callback?: ActionSheetCallback) {
    if (open) return;
    const close: CloseSheet = (result, selection) => {
      if (open !== sheet) return;
      const chosen = typeof result === 'number' && result !== config.cancelButtonIndex && config.options[result];
      if (config.movesMoney && chosen && !hasBeenRead(chosen, {isQuestion: true})) return;
      open = undefined;
      sheet.update(<ActionSheetView config={config} callback={close} closing onClosed={sheet.remove} />);
      // Later, so that the callback may open the next sheet or picker.
      if (result !== undefined) setTimeout(() => callback?.(result, selection), 0);
    };
    const sheet = showOverlay(<ActionSheetView config={config} callback={close} />, {isSheet: true});
    open = sheet;
  },

  /** Takes the open sheet away at once, without an answer. */
  hide() {
    open?.remove();
    open = undefined;
  },

  Container: ActionSheetView,
};
