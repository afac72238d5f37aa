import {ExStorage} from '../core/ExStorage';
import {tellLostPart} from '../core/helpers/loadOrTell';
import {Logger} from '../core/helpers/Logger';
import {SetManager} from '../core/SetManager';
import {setPageLanguage} from '../platform/pageLanguage';
import {langMaps, loadLanguage} from './languages';
import {languageTag} from './languageTag';
import {defaultLang, ZKLocalization} from './ZKLocalization';

const TAG = {TAG: 'Language'};

/**
 * Decides the language and loads its table. The root component loads after it, because some modules
 * look texts up while they load. A table that can't be fetched gives way to English; rejects without that too.
 */
export async function prepareLanguage(): Promise<void> {
  await ExStorage.instance.initInTime();
  const engine = ZKLocalization.getInstance();
  const code = engine.getCurrlang();
  engine.lang = (await load(code)) ? code : defaultLang;
  await loadLanguage(engine.lang);
  setPageLanguage(languageTag(engine.lang));
}

let latest = '';

/**
 * Changes the language once its table is there; true when it changed. The picker then tells the app
 * by `Localization_Change`. Of two choices in a row the later one counts.
 */
export async function switchLanguage(code: string): Promise<boolean> {
  latest = code;
  const ready = await load(code);
  if (latest !== code) return false;
  if (!ready) tellNotLoaded();
  if (!ready || !SetManager.instance.setlang(code)) return false;
  setPageLanguage(languageTag(code));
  return true;
}

/** For the start, as soon as a toast can be shown: says so when English stands in for the person's language. */
export function tellOfMissingLanguage(): void {
  const engine = ZKLocalization.getInstance();
  if (!langMaps[engine.getCurrlang()]) tellNotLoaded();
}

const tellNotLoaded = (): void => void tellLostPart('common_language_not_loaded');

async function load(code: string): Promise<boolean> {
  try {
    await loadLanguage(code);
    return true;
  } catch (error) {
    Logger.Error(`The texts of "${code}" can't be loaded: ${error}`, TAG);
    return false;
  }
}
