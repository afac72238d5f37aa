import {VOBase} from './VOBase';

/** One entry of the energy log; `kind` 1 to 4 tells what it is, `time` is in seconds. */
export class VOEnergyLog extends VOBase {
  amount = 0;
  kind = 0;
  time = 0;
  id = 0;

  constructor() {
    super();
    this.setClassName('VOEnergyLog');
  }
}
