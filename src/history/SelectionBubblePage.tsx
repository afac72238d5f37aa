import {HistoryRobot} from '../model/HistoryRobot';
import {GalleryPage, Opener} from '../ui/gallery/parts';
import {showToolBars} from './HistoryToolsBarTips';

const ROW = {x: 15, y: 260, width: 360, height: 100};

function open(leverage: number) {
  const info = new HistoryRobot();
  info.strategy.leverage = leverage;
  return showToolBars({rectangle: ROW, info});
}

/** For development builds: the bubble over a stopped bot. In the list a long press selects at once, without it. */
export default function SelectionBubblePage() {
  return (
    <GalleryPage>
      <Opener label="Over a spot bot" open={() => open(0)} />
      <Opener label="Over a futures bot" open={() => open(5)} />
    </GalleryPage>
  );
}
