import {PlatformApi} from '../core/tables/platformApi';
import {VOBase} from './VOBase';
import type {ServerObject} from './VOBase';
import type {VOPosition} from './VORobots';
import {VOStrategy} from './VOStrategy';

/** One stopped bot; the fields mean what they mean in `VORobots`. */
export class HistoryRobot extends VOBase {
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
  positions: VOPosition[] = [];
  firstPositions: VOPosition[] = [];

  constructor() {
    super();
    this.setClassName('HistoryRobot');
  }

  get isSelected(): boolean {
    return this._isSelected;
  }

  set isSelected(selected: boolean) {
    this._isSelected = selected;
  }

  clone(src: unknown) {
    super.clone(src);
    if (typeof src !== 'object' || src === null) return;
    const {positions, firstPositions} = src as ServerObject;
    if (Array.isArray(positions)) this.positions = [...positions];
    if (Array.isArray(firstPositions)) this.firstPositions = [...firstPositions];
  }

  cloneTo(): HistoryRobot {
    const copy = new HistoryRobot();
    copy.clone(this);
    return copy;
  }
}
