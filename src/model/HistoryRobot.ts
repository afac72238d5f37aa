/*
 * Holds a stopped bot as the service reports it. The base class's `clone` takes the plain fields
 * and the strategy, and the override adds the two lists of holdings, which the base leaves out.
 * `cloneTo` sends a record down the same path into a new instance.
 */
import {PlatformApi} from '../core/tables/platformApi';
import {CheckedVO} from './CheckedVO';
import {isRecord} from './fitting';
import {holdingsOf, type Holding} from './VORobots';
import {VOStrategy} from './VOStrategy';

/** One stopped bot; the fields mean what they mean in `VORobots`. */
export class HistoryRobot extends CheckedVO {
  id = -1;
  strategyKind = 0;
  minUsdt = 0;
  symbol = '';
  strategy = new VOStrategy();
  volume = 0;
  gains = 0;
  count = 0;
  usdtTotal = 0;
  createTime = 0;
  stopTime = 0;
  /** The `RobotsStopKind` that ended it. */
  state = 0;
  exchange: string = PlatformApi.EMPTY;
  i = 0;
  m = 0;
  c = 0;
  _isSelected = false;
  positions: Holding[] = [];
  firstPositions: Holding[] = [];

  constructor() {
    super();
    // `CheckedVO.clone` finds the fields it may take under this name.
    this.setClassName('HistoryRobot');
  }

  get isSelected(): boolean {
    return this._isSelected;
  }

  set isSelected(selected: boolean) {
    this._isSelected = selected;
  }

  clone(src: unknown) {
    if (!isRecord(src)) return;
    super.clone(src);
    // A source without the list leaves the present holdings alone.
    if (src.positions) this.positions = holdingsOf(src.positions);
    if (src.firstPositions) this.firstPositions = holdingsOf(src.firstPositions);
  }

  cloneTo(): HistoryRobot {
    const copy = new HistoryRobot();
    copy.clone(this);
    return copy;
  }
}
