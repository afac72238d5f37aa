import {FeaturePanel} from '../../ui/overlay/featurePanels';

interface KlineModalRobotPanelProps {
  symbol: string;
  /** Closes the popup around the panel. */
  showModlehandle: () => void;
}

/** The strategies for the chart's pair, without the button that leads to a chart. */
export const KlineModalRobotPanel = (props: KlineModalRobotPanelProps) => (
  <FeaturePanel name="BeginnerLauncherPnl" {...props} isHiddenKline onNotLoaded={props.showModlehandle} />
);
