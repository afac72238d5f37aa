import {NIM_COMMONMANAGER} from '../core/registry';
import type {BotFormRoute} from '../core/routeParams';
import {StrategyType} from '../core/tables/enums';
import {VOBase} from './VOBase';

/** One entry of the strategy catalogue. */
export class VOBotStrategy extends VOBase {
  id = -1;
  kind: number = StrategyType.StrategyMartin;
  /** 1 spot, 2 futures. */
  type = 0;
  /** 1 marks an AI strategy. */
  smart = 0;
  /** The order in the catalogue, highest first. */
  sort = 0;
  my_robot_num = 0;
  sys_robot_num = 0;
  /** The yearly yield as a fraction. */
  apy = 0;
  name = '';
  /** The labels that are set, by `STRATEGY_DIRECTION_TYPE`. */
  flags: boolean[] = [];
  /** The route of the page that creates such a bot. */
  pageName: BotFormRoute | '' = '';
  /** Shown in the place of an entry that hasn't been loaded. */
  isMock = false;

  constructor() {
    super();
    this.setClassName('VOBotStrategy');
  }

  get icon(): string {
    return 'strategy_icon_' + (this.id > 0 ? Number(this.id) : 1);
  }

  get guideURL() {
    return NIM_COMMONMANAGER.getStrategyGuideURL(this.id);
  }
}
