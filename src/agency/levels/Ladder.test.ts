/*
 * Checks the ladder of agent levels under both editions' rules, on one small table of seven
 * levels. The cases cover the range of cards, the descriptions, the bonus titles, and the progress
 * with what is still lacking.
 */
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {toRecords} from '../../model/parsing';
import {VOVIP} from '../../model/VOVIP';
import {DEFAULT_RULES, KORVEX_RULES, Ladder, type LadderRules, type VIPVO} from './Ladder';

beforeAll(fillAppRegistry);

/**
 * The index is the level, and its row holds what it takes to leave it: level 3 needs 2 peers and 5
 * children. The commissions test rounding, as 0.29 * 100 is slightly below 29 in floating point,
 * yet 29% is expected.
 */
const table = toRecords(
  [0, 0, 2, 2, 2, 2, 0].map((upgradeNeedPeer, level) => ({
    upgradeNeedPeer,
    upgradeNeedChildren: [3, 3, 5, 5, 5, 5, 0][level],
    commission: level === 4 ? 0.575 : 0.29,
  })),
  VOVIP,
);
/**
 * `vip` is the level as given, which the ladder fits to its cards: 0 becomes 1 under the default
 * rules, and 9 becomes 6.
 */
const ladder = (rules: LadderRules, vip: number, counts?: VIPVO) =>
  new Ladder(rules, {vip, commision: 0.075, table, counts});

test('the editions differ in their first card, their descriptions and their bonuses', () => {
  const [usual, korvex] = [ladder(DEFAULT_RULES, 0), ladder(KORVEX_RULES, 0)];
  expect([usual.lv, usual.levels.length, korvex.lv, korvex.levels.length]).toEqual([1, 6, 0, 7]);
  expect(ladder(KORVEX_RULES, 9).lv).toBe(6);
  expect(usual.get_up_desc(1)).toBe('To upgrade to VIP2, you need 3 direct referrals');
  expect(korvex.get_up_desc(1)).toBe('To upgrade to VIP2, you need 0 VIP1 referrals and 3 direct referrals');
  expect(korvex.get_up_desc(6)).toBe('Max level');
  expect(usual.levels.map((level) => DEFAULT_RULES.bonusesOf(level).length)).toEqual([1, 1, 2, 2, 2, 3]);
  expect([1, 4].map((level) => usual.bonusTitle('team', level))).toEqual(['Team bonus 29%', 'Team bonus 57%']);
  expect(ladder(KORVEX_RULES, 4).bonusTitle('team', 4)).toBe('Team bonus 7.5%');
});

// The expected progress fits the mean of both shares, each at most 1, to one decimal: 1 of 2 peers
// and 2 of 5 children give 0.45, so 0.5. Surplus peers don't make up for missing children. Without
// counts there is no progress and no text.
test.each([
  [{peer: 1, children: 2}, 0.5, 'You also need 1 VIP3 referrals and 3 direct referrals'],
  [{peer: 3, children: 5}, 1, ''],
  [{peer: 2, children: 1}, 0.6, 'You still need 4 direct referrals'],
  [{peer: 0, children: 5}, 0.5, '2 VIP3 members are still needed'],
  [undefined, 0, ''],
])('on level 3 the counts %j', (counts, progress, lacking) => {
  const third = ladder(DEFAULT_RULES, 3, counts);
  expect([2, 3, 4].map((level) => third.get_up_progres_percent(level))).toEqual([1, progress, 0]);
  expect(third.get_condition_desc()).toBe(lacking);
});

// Two of 3 children give 0.7 on a first card. On Korvex level 1 the peers' share counts as well
// and is 0 here, which halves it to 0.3.
test.each([
  [DEFAULT_RULES, 1, 0.7],
  [KORVEX_RULES, 0, 0.7],
  [KORVEX_RULES, 1, 0.3],
  [KORVEX_RULES, 6, 0.5],
])('only the first card counts direct referrals alone (%#)', (rules, vip, progress) => {
  expect(ladder(rules, vip, {peer: 0, children: 2}).get_up_progres_percent(vip)).toBe(progress);
});
