import {rootNavigate} from '../core/navigation';
import {NIM_APPMODEL} from '../core/registry';
import type {PlainRoute, RouteParams} from '../core/routeParams';
import {LANAGER_STR} from '../i18n/lookup';
import {showLoginRegisterPanel} from '../ui/panels/showLoginRegisterPanel';
import {Toast} from '../ui/Toast';

/** A button that leads to another screen. */
export interface Shortcut {
  /** The route; without one the feature isn't offered yet. */
  clickName: PlainRoute | '';
  isMustLogin?: boolean;
  /** A title, and a web page's address. */
  param: RouteParams<'WebView'>;
}

/** Opens the route. People without an account are asked to sign in first where the route needs one. */
export function __topMenuClick({clickName, isMustLogin, param}: Shortcut): void {
  if (!clickName) {
    Toast.show(LANAGER_STR('common_noopen'));
  } else if (isMustLogin && !NIM_APPMODEL.isLogin) {
    void showLoginRegisterPanel(clickName);
  } else {
    rootNavigate(clickName, param);
  }
}
