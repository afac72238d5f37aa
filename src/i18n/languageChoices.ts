import {Lang, SetManager} from '../core/SetManager';
import {hasTable} from './languages';

/** The languages that can be shown, the current one first. The texts under these codes name them. */
export function languageChoices(): string[] {
  const {lang} = SetManager.instance;
  const codes: string[] = Object.values(Lang).filter(hasTable);
  return codes.includes(lang) ? [lang, ...codes.filter((code) => code !== lang)] : codes;
}
