import {VOBase} from './VOBase';

/** One entry of the energy log; `kind` 0 to 4 tells what it is, `time` is in seconds. */
export class VOEnergyLog extends VOBase {
  amount = 0;
  kind = 0;
  time = 0;
  id = 0;
  /** A `ShopPropType`. */
  prop_kind = 0;
  /** What was paid, in dollars. */
  money = 0;
  /** Not empty for an item without energy, which `prop_name` names. */
  strategies = '';
  prop_name = '';

  constructor() {
    super();
    this.setClassName('VOEnergyLog');
  }
}
