/** The records and small tables of what the service tells the user outside trading. */
import {VOBase} from './VOBase';
import {MyFactorConf} from './signals/signalRecords';

/** The tabs of a back-test result. */
export const BackTestType = {Overview: 'Overview', Order: 'Order'} as const;

/** What an energy record is about. */
export enum ShopPropType {
  ENERGY = 0,
  STRATEGIES = 1,
}

/** What a market warning watches. */
export enum WarningType {
  Interval = 1,
  Shape = 2,
  UpDow = 3,
  Price = 4,
}

export class VONotice extends VOBase {
  id = 0;
  time = 0;
  kind = 0;
  title = '';
  /** HTML. */
  content = '';
  view_count = 0;
  /** Above 0: pops up at the start. */
  warn = 0;

  constructor() {
    super();
    this.setClassName('VONotice');
  }
}

export class VOMessage extends VOBase {
  id = 0;
  time = 0;
  player_id = -1;
  title = '';
  /** HTML. */
  content = '';
  /** 1: read. */
  readed = 0;
  private _isSelected = false;

  constructor() {
    super();
    this.setClassName('VOMessage');
  }

  /** Chosen in the list's selection mode; never sent. */
  get isSelected(): boolean {
    return this._isSelected;
  }
  set isSelected(selected: boolean) {
    this._isSelected = selected;
  }
}

/** A record of the trade log or of the energy-fee log. */
export class VVUziriraLog extends VOBase {
  id = 0;
  symbol = '';
  /** Text key: "tradeing_log_kind" and the number. */
  kind = 0;
  time = 0;
  price = 0;
  exchange = '';
  gains = 0;
  quantity = 0;
  fee = 0;
  /** Text key: "tradeing_log_direction" and the number. */
  direction = 0;
  leverage = 0;
  /** The bot. */
  strategy = 0;
  strategy_kind_id = 0;
  /** The members of a record that covers several pairs. */
  list: VVUziriraLog[] = [];
  exchange_fee = 0;
  signal_id?: number = undefined;
  high = 0;
  low = 0;
  factors = new MyFactorConf();
  org_quantity = 0;
  org_price = 0;

  constructor() {
    super();
    this.setClassName('VVUziriraLog');
  }
}

export class VONews extends VOBase {
  id = 0;
  time = 0;
  title = '';
  content = '';
  importance = false;
  type = 0;
  market = '';
  sourceUrl = '';
  /** The content as HTML. */
  formatContent = '';

  constructor() {
    super();
    this.setClassName('VONews');
  }
}

/** A market warning that the user asked for. */
export class VOSubscribeWarning extends VOBase {
  symbol = '';
  /** The indicator or pattern. */
  name = '';
  period = '';
  /** A `WarningType`. */
  type = 0;
  atr = 0;
  switch = 0;

  constructor() {
    super();
    this.setClassName('VOSubscribeWarning');
  }
}

/** A warning that went off. */
export class VOWarnings extends VOBase {
  id = 0;
  type = 0;
  ind = '';
  symbol = '';
  exchange = 0;
  interval = '';
  side = '';
  ind_params = '';
  price = 0;
  price24 = 0;
  change = 0;
  change24 = 0;
  changePrice = 0;
  touchPrice = 0;
  time = 0;

  constructor() {
    super();
    this.setClassName('VOWarnings');
  }
}

/** A row of the warning log, with the service's one-letter keys. */
export class VOLogWarnings extends VOBase {
  s = '';
  n = '';
  p = '';
  m = '';
  t = 0;
  a = 0;
  c = 0;
  e = 0;
  i = 0;

  constructor() {
    super();
    this.setClassName('VOLogWarnings');
  }
}

/** A video of the guide or news list. */
export class VOVideo extends VOBase {
  /** Highest first; also names the row of the list. */
  sort = 0;
  /** By which other screens open the video. */
  key = '';
  title = '';
  time = 0;
  videoUrl = '';
  poserUrl = '';
  coverUrl = '';
  /** 1: portrait, without a full-screen button. */
  portrait = 0;

  constructor() {
    super();
    this.setClassName('VOVideo');
  }
}

/** What the video platform tells of a video. */
export interface VideoMeta {
  /** Only "video" is kept. */
  type: string;
  title?: string;
  thumbnail_url?: string;
  thumbnail_width?: number;
  thumbnail_height?: number;
}
