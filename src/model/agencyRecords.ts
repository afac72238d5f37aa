import {VOBase} from './VOBase';

export class VOUnderstrapper extends VOBase {
  id = 0;
  time = 0;
  activated = 0;

  constructor() {
    super();
    this.setClassName('VOUnderstrapper');
  }
}

export class VOUnderProfit extends VOBase {
  id = 0;
  money = 0;
  status = 0;

  constructor() {
    super();
    this.setClassName('VOUnderProfit');
  }
}

/** One member with the reward earned through him. */
export class VOTopProfit extends VOBase {
  id = 0;
  vip = 0;
  own_invite = '';
  is_invite = false;
  money = 0;
  energy = 0;
  nick = '';
  total_money = 0;
  /** The commission rate as a fraction. */
  commision = 0;
  /** 6 marks an agent of the same level. */
  kind = 3;
  is_new = false;

  constructor() {
    super();
    this.setClassName('VOTopProfit');
  }
}

export class VOTopProfitDetail extends VOBase {
  id = 0;
  money = 0;
  commission = 0;
  time = 0;
  draw_time = 0;
  kind = 3;

  constructor() {
    super();
    this.setClassName('VOTopProfitDetail');
  }
}
