import {CFG} from '../../core/config';
import {Logger} from '../../core/helpers/Logger';
import {Lang} from '../../core/SetManager';
import {NetManager} from '../../net/NetManager';
import {getMDContent, hasMDContent} from './MarkdownGuides';

/** The built-in guide of the language, else the English one, else the language's file on the asset host. */
export async function loadGuide(lang: string, key: string): Promise<string> {
  if (hasMDContent(lang, key)) return getMDContent(lang, key);
  if (!hasMDContent(Lang.EN, key)) {
    return NetManager.httpGet(`${CFG.ASSET_MD_URL}${lang}/${encodeURIComponent(key)}.md`);
  }
  Logger.Info(`Content not available in ${lang}, using English as fallback`);
  return getMDContent(Lang.EN, key);
}
