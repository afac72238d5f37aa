/*
 * Brings together the user's level and rate, the table of levels and the team's counts in a new
 * Ladder on each render, and remembers which level is chosen. The counts come from the service and
 * are undefined at first; the Ladder copes with that, and a later render passes them in.
 */
import {useState} from 'react';

import {Common} from '../../core/helpers/Common';
import {NIM_APPMODEL} from '../../core/registry';
import {useAppSelector} from '../../core/store/hooks';
import {getUserInfo} from '../../core/store/slices/user';
import {shapedLike} from '../../model/fitting';
import type {Reply} from '../../net/NetManager';
import {openPost} from '../../net/post';
import type {ScreenNavigation} from '../../ui/navigationTypes';
import {useShown} from '../../ui/screenState';
import {useReading} from '../../ui/useReading';
import {Ladder, type LadderRules, type VIPVO} from './Ladder';

const teamCounts = {
  ask: () => openPost('v1/vip', {}),
  read: (reply: Reply): VIPVO => shapedLike({peer: 0, children: 0}, reply),
};

/** What both forms of the levels page show. */
export function useLadder(rules: LadderRules, navigation: ScreenNavigation) {
  const {AuthState, CommonState} = NIM_APPMODEL;
  // Read once, on mounting: lv can't move away from the chosen level and the pager's first card
  // while the page is open.
  const [{vip, avatar}] = useState(() => ({vip: AuthState.userInfo.vip, avatar: Common.updateAvatar()}));
  // Matters only under rules with showsOwnRate, where it becomes the team bonus of the user's own
  // level.
  const commision = useAppSelector(getUserInfo)?.commision ?? 0;
  const counts = useReading(teamCounts, undefined, useShown(navigation));
  const ladder = new Ladder(rules, {vip, commision, table: CommonState.allVIP, counts: counts.value});
  /** The level whose privileges are shown. */
  const [selectLV, select] = useState(ladder.lv);
  return {ladder, counts, avatar, selectLV, select};
}

export type LadderView = ReturnType<typeof useLadder>;
