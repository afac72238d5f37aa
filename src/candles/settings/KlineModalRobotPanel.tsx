import {lazyPopup} from '../../ui/overlay/lazyPopup';

const Launcher = lazyPopup(async () => (await import('../../home/BeginnerLauncherPnl')).BeginnerLauncherPnl);

interface KlineModalRobotPanelProps {
  symbol: string;
  /** Closes the popup around the panel. */
  showModlehandle: () => void;
}

/** The strategies for the chart's pair, without the button that leads to a chart. */
export const KlineModalRobotPanel = (props: KlineModalRobotPanelProps) => (
  <Launcher {...props} isHiddenKline onNotLoaded={props.showModlehandle} />
);
