import {add, div, mul, NO_FIGURE, round} from '../../core/helpers/decimals';
import {UtilsEx} from '../../core/helpers/UtilsEx';
import {LANAGER_STR} from '../../i18n/lookup';
import type {VOVIP} from '../../model/VOVIP';

export enum AgentLevel {
  VIP0,
  VIP1,
  VIP2,
  VIP3,
  VIP4,
  VIP5,
  VIP6,
}

/** Where the agent's team stands. */
export interface VIPVO {
  /** Members, however far down, who have reached the agent's level. */
  peer: number;
  /** Direct referrals since the last promotion. */
  children: number;
}

export type Bonus = 'team' | 'peer' | 'global';

/** What the editions see differently. */
export interface LadderRules {
  /** The level of the first card, which stands for lower levels too. Direct referrals are enough to leave it. */
  lowest: AgentLevel;
  bonusesOf(level: AgentLevel): Bonus[];
  /** On the own level the team bonus is the user's own rate, not the table's. */
  showsOwnRate: boolean;
}

export const DEFAULT_RULES: LadderRules = {
  lowest: AgentLevel.VIP1,
  bonusesOf(level) {
    if (level === AgentLevel.VIP6) return ['team', 'peer', 'global'];
    return level >= AgentLevel.VIP3 ? ['team', 'peer'] : ['team'];
  },
  showsOwnRate: false,
};

export const KORVEX_RULES: LadderRules = {
  lowest: AgentLevel.VIP0,
  bonusesOf: (level) => (level === AgentLevel.VIP0 ? [] : ['team']),
  showsOwnRate: true,
};

interface Standing {
  /** The user's level as the service names it. */
  vip: number;
  /** The user's own rate, as a fraction. */
  commision: number;
  /** The record at place n is that of level n. */
  table: readonly VOVIP[];
  /** Absent until the service has told them. */
  counts?: VIPVO;
}

export const get_vip_name = (level: number): string => `VIP${level}`;

/** The share of a goal that is reached. With a goal of 0, any count is all of it, and 0 is none. */
const share = (count: number, need: number) => (need === 0 ? Math.sign(count) : div(count, need));

/** The agent levels as one user sees them: what each needs, how far the user has come, what each earns. */
export class Ladder {
  readonly lv: AgentLevel;
  readonly levels: AgentLevel[];

  constructor(
    readonly rules: LadderRules,
    private readonly standing: Standing,
  ) {
    const {lowest} = rules;
    this.lv = Math.max(lowest, Math.min(Math.floor(standing.vip), AgentLevel.VIP6));
    this.levels = Array.from({length: AgentLevel.VIP6 - lowest + 1}, (_, place) => lowest + place);
  }

  /** What it takes to leave the level. */
  get_up_desc(level: AgentLevel): string {
    const needs = this.standing.table[level];
    if (!needs) return '';
    if (level === AgentLevel.VIP6) return LANAGER_STR('my_agent_condition_full_grades');
    const next = get_vip_name(level + 1);
    return level === this.rules.lowest
      ? LANAGER_STR('my_agent_up_desc1', next, needs.upgradeNeedChildren)
      : LANAGER_STR('my_agent_up_desc', next, needs.upgradeNeedPeer, get_vip_name(level), needs.upgradeNeedChildren);
  }

  /** What the user still lacks on the own level. */
  get_condition_desc(): string {
    const {table, counts} = this.standing;
    const needs = table[this.lv];
    if (needs && this.lv === AgentLevel.VIP6) return LANAGER_STR('my_agent_condition_full_grades');
    if (!needs || !counts) return '';
    const peers = needs.upgradeNeedPeer - counts.peer;
    const children = needs.upgradeNeedChildren - counts.children;
    const name = get_vip_name(this.lv);
    if (peers > 0 && children > 0) return LANAGER_STR('my_agent_condition_desc', peers, name, children);
    if (children > 0) return LANAGER_STR('my_agent_condition_desc1', children);
    return peers > 0 ? LANAGER_STR('my_agent_condition_desc2', peers, name) : '';
  }

  /** 0 is an empty bar; 1 and more a full one. */
  get_up_progres_percent(level: AgentLevel): number {
    const {table, counts} = this.standing;
    const needs = table[level];
    if (needs && level < this.lv) return 1;
    if (!needs || !counts || level > this.lv) return 0;
    const children = share(counts.children, needs.upgradeNeedChildren);
    if (level === this.rules.lowest) return round(children, 1);
    const peers = share(counts.peer, needs.upgradeNeedPeer);
    return round(div(add(Math.min(peers, 1), Math.min(children, 1)), 2), 1);
  }

  bonusTitle(bonus: Bonus, level: AgentLevel): string {
    if (bonus === 'global') return LANAGER_STR('my_agent_global_award');
    return LANAGER_STR(`my_agent_${bonus}_award`, this.rateText(bonus, level));
  }

  private rateText(bonus: 'team' | 'peer', level: AgentLevel): string {
    const {table, commision} = this.standing;
    if (bonus === 'team' && level === this.lv && this.rules.showsOwnRate) return `${mul(commision, 100)}%`;
    // The service's configuration hasn't arrived yet.
    if (table.length === 0) return NO_FIGURE;
    const rate = table[level]?.[bonus === 'team' ? 'commission' : 'peerCommission'] ?? 0;
    return `${UtilsEx.converToFixed(mul(rate, 100), 0)}%`;
  }
}
