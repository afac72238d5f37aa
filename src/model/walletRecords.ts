import {VOBase} from './VOBase';

/** One entry of the wallet statement. */
export class VOOrderLog extends VOBase {
  id = 0;
  time = 0;
  kind = 0;
  money = 0;

  constructor() {
    super();
    this.setClassName('VOOrderLog');
  }
}

/** A deposit or a withdrawal. */
export class withDrawalRecord extends VOBase {
  id = 0;
  /** "Deposit" or "Withdraw". */
  action = '';
  address = '';
  amount = 0;
  confirms = '';
  time = 0;
  txhash = '';
  /** A `CHAIN_NETWORK_TYPE`. */
  type = '';
  /** "Success" once it is complete. */
  status = '';
  fee = 0;

  constructor() {
    super();
    this.setClassName('withDrawalRecord');
  }
}
