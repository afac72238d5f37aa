import type {PlainRoute, RouteParams} from '../../core/routeParams';
import {FeaturePanel} from '../overlay/featurePanels';
import {launchPopup} from '../overlay/launchPopup';
import type {OverlayHandle} from '../overlay/overlayHost';

let overlay: OverlayHandle | undefined;

/**
 * Offers a visitor to sign in or up, and to go on to the route then. Resolves when a button was pressed; closed
 * in another way, or not loaded, the offer leaves the promise pending.
 */
export function showLoginRegisterPanel(
  nextRouteName?: PlainRoute,
  handleFinishFun?: () => void,
  params?: RouteParams<'Login'>,
): Promise<object> {
  const dismiss = () => overlay?.remove();
  // A second tap may come while the panel is being loaded.
  dismiss();
  return launchPopup<object>(
    (close) => (
      <FeaturePanel
        name="LoginRegisterPanel"
        params={{nextRouteName, handleFinishFun, ...params}}
        onClosed={(answered: boolean) => (answered ? close({}) : dismiss())}
        onNotLoaded={dismiss}
      />
    ),
    (handle) => (overlay = handle),
  ) as Promise<object>;
}
