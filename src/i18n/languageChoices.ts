import {Lang, SetManager} from '../core/SetManager';

/** The app's languages, the current one first. The texts under these codes name them. */
export function languageChoices(): string[] {
  const {lang} = SetManager.instance;
  const codes: string[] = Object.values(Lang);
  return codes.includes(lang) ? [lang, ...codes.filter((code) => code !== lang)] : codes;
}
