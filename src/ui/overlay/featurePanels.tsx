import type {ComponentType} from 'react';

import {lazyPopup, type LazyPopupProps} from './lazyPopup';

type Loader = () => Promise<{default: ComponentType<any>}>;

/** Panels that features own and that others open too, by `AlertEx` or a function of their own. */
type FeaturePanelName =
  | 'BeginnerLauncherPnl'
  | 'UpdateDialogPnl'
  | 'CustomParamsPnlPnl'
  | 'LoginRegisterPanel'
  | 'OverUnderWeightPnl'
  | 'RiskControlPnl'
  | 'YoutubeVideoPopupPnl';

const panels: Partial<Record<FeaturePanelName, ComponentType<any>>> = {};

/** Tells where the panels are; the start calls it once. They are loaded when first opened. */
export function registerFeaturePanels(loaders: Partial<Record<FeaturePanelName, Loader>>) {
  for (const [name, load] of Object.entries(loaders)) {
    panels[name as FeaturePanelName] = lazyPopup(async () => (await load()).default);
  }
}

/** Draws a feature's panel with the properties given. */
export function FeaturePanel({name, ...props}: LazyPopupProps & {name: FeaturePanelName; [property: string]: unknown}) {
  const Panel = panels[name];
  if (!Panel) throw new Error(`No panel ${name}`);
  return <Panel {...props} />;
}
