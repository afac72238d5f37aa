import {registerFeaturePanels} from '../ui/overlay/featurePanels';

/** Where the popups lie that features own and shared code opens. */
export function registerPanels(): void {
  registerFeaturePanels({
    BeginnerLauncherPnl: async () => ({default: (await import('../home/BeginnerLauncherPnl')).BeginnerLauncherPnl}),
    CustomParamsPnlPnl: () => import('../bots/custom/CustomParamsPnlPnl'),
    LoginRegisterPanel: () => import('../auth/signIn/LoginRegisterPanel'),
    OverUnderWeightPnl: () => import('../bots/position/OverUnderWeightPnl'),
    RiskControlPnl: () => import('../bots/rebalancing/RiskControlPnl'),
    // Spelt out here, so that a package for Google's shop doesn't even contain it.
    ...(process.env.EXPO_PUBLIC_CHANNEL !== 'google' && {UpdateDialogPnl: () => import('./UpdateDialogPnl')}),
    YoutubeVideoPopupPnl: () => import('../inbox/videos/YoutubeVideoPopupPnl'),
  });
}
