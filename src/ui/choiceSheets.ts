/** The sheets of plain texts that many screens share. */
import {Lang, SetManager} from '../core/SetManager';
import {LANAGER_STR} from '../i18n/lookup';
import {languageName} from '../i18n/names';
import {isAndroid, isIOS} from '../platform/appInfo';
import {ActionSheet} from './ActionSheet';

/** Lets the user pick one of the texts. The cancel entry is added to the given list itself. */
export function showActionSheet(options: string[], current: string | undefined, onPick: (text: string) => void): void {
  options.push(LANAGER_STR('common_cancel'));
  const cancelButtonIndex = options.length - 1;
  ActionSheet.showActionSheetWithOptions(
    {options, cancelButtonIndex, selectButtonIndex: options.indexOf(current ?? '')},
    (index: unknown) => {
      if (typeof index === 'number' && index >= 0 && index < cancelButtonIndex) onPick(options[index]!);
    },
  );
}

type SheetConfig = Parameters<typeof ActionSheet.showActionSheetWithOptions>[0];

/** The same over a list that has its own cancel entry; reports every answer with an index. */
export function showActionSheet2(
  options: string[],
  current: string | number | undefined,
  onPick: (pick: {index: number; str: string}) => void,
  cancelButtonIndex?: number,
  renderExtraContent?: SheetConfig['renderExtraContent'],
  renderSelectIcon?: SheetConfig['renderSelectIcon'],
): void {
  ActionSheet.showActionSheetWithOptions(
    {
      options,
      cancelButtonIndex,
      selectButtonIndex: options.findIndex((text) => String(text) === String(current)),
      renderExtraContent,
      renderSelectIcon,
      itemWrapperStyle: {alignSelf: 'stretch'},
    },
    (index: unknown) => {
      if (typeof index === 'number') onPick({index, str: options[index] ?? ''});
    },
  );
}

/** The languages by their own names, then the cancel entry; and their codes. */
export const GET_LANG_ACTIONSHEETS = {
  get name(): string[] {
    return [...Object.values(Lang).map(languageName), LANAGER_STR('common_cancel')];
  },
  get value(): string[] {
    return Object.values(Lang);
  },
};

export const UTILS = {
  IS_ANDROID: isAndroid,
  IS_IOS: isIOS,
  /** Where the current language stands in a list; 0 when it isn't there. */
  GET_SELECT_LANG: (codes: readonly string[]): number => Math.max(codes.indexOf(SetManager.instance.lang), 0),
};
