/*
 * Drives a Team over a fake transport and checks which requests go out and what the answers do to
 * the list, the rules and the shared sums. Setup empties the model's state, opens a new page and
 * starts its list, so one request is already waiting when a test begins. The tests then call the
 * page's methods, answer the latest request by hand and compare what was sent or stored.
 */
import {settled, sentTo, testPages} from '../../auth/testing';
import {NIM_APPMODEL} from '../../core/registry';
import {VOTopProfit} from '../../model/agencyRecords';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {Alert} from '../../ui/Alert';
import {enumAgencySort as Sort, showRateInTeam, Team} from './Team';

testPages();

let team: Team;
let close: () => void;

beforeEach(() => {
  NIM_APPMODEL.MyModelState.dispose();
  team = new Team();
  close = team.open();
  team.list.renew();
});

function answer(fields: object = {}) {
  // The id is the count of requests sent so far, so it differs from page to page. `fields` is
  // spread last and can override the code, as `{code: 7}` does for a failure.
  FakeHttp.last.reply({code: 0, data: [{id: FakeHttp.sent.length}], ...fields});
  return settled();
}

test('a column sorts down, up and not at all, always from the first page; a search has no further pages', async () => {
  await answer();
  team.loadMore();
  await answer();
  const joined = {down: Sort.IDDown, up: Sort.IDUp};
  // From `IDDown` the three taps on one column give up, unsorted and down; the other column then
  // starts with its own `down`.
  for (const column of [joined, joined, joined, {down: Sort.TotalDown, up: Sort.TotalUp}]) team.sortBy(column);
  team.setSearch('AB12');
  team.search();
  await answer();
  // Sends nothing: a search that hasn't failed has no next page.
  team.loadMore();
  team.show();
  team.setSearch('CD3');
  team.show();
  team.setSearch('');
  // An absent `ownInvite` leaves no part, so two parts mean the whole team and three a search.
  expect(FakeHttp.sent.map(({json}) => Object.values(json).join('|'))).toEqual([
    '0|regist_time desc',
    '1|regist_time desc',
    '0|regist_time asc',
    '0|',
    '0|regist_time desc',
    '0|total_money desc',
    '0|AB12|total_money desc',
    // Who comes back sees the same search, also with another code half typed.
    '0|AB12|total_money desc',
    '0|AB12|total_money desc',
    '0|total_money desc',
  ]);
});

test("a member's page puts the rate that it has read into the row", async () => {
  team.list.setRows([Object.assign(new VOTopProfit(), {id: 7, commision: 0.1, nick: 'Ann'}), new VOTopProfit()]);
  showRateInTeam(7, 0.2);
  expect(team.list.rows).toMatchObject([{commision: 0.2, nick: 'Ann'}, {commision: 0}]);
});

test('only the first page of the whole team can bring the pending reward down to 0', async () => {
  await answer({money: 5});
  team.loadMore();
  await answer({money: 0});
  team.setSearch('AB12');
  team.search();
  await answer({money: 0});
  expect(team.figure('topProfitmoney')).toBe(5);
  team.setSearch('');
  // Emptying the field has already asked for the first page again, so this 0 counts.
  await answer({money: 0});
  expect(team.figure('topProfitmoney')).toBe(0);
});

test('the sums are unknown before the first answer, and after a failed one', async () => {
  expect(team.figure('topProfitmoney')).toBeUndefined();
  await answer({code: 7});
  expect(team.figure('topProfitmoney')).toBeUndefined();
});

test("the peer's paragraph is added once, and the service's rate is no markup", async () => {
  await answer({isPeer: true, peer_commision: '<b>10'});
  team.list.refresh();
  await answer({isPeer: true, peer_commision: 20});
  expect(team.rules().match(/ratio is [^,]*/g)).toEqual([expect.stringMatching(/^ratio is &[^<]+10%$/)]);
});

test('a collection goes out once; without an answer the list is asked again, but not for a closed page', async () => {
  const alert = jest.spyOn(Alert, 'alert').mockReturnValue(new Promise(() => {}));
  await answer({money: 5});
  void team.collect();
  FakeHttp.last.loseConnection();
  await settled();
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({message: expect.stringContaining('may have been made')}));
  await answer({money: 5});
  void team.collect();
  // Dropped, as the first call is still collecting. The two requests counted below are the lost
  // one and the one before this line.
  void team.collect();
  close();
  await answer();
  expect(sentTo('v1/settleTopProfit')).toHaveLength(2);
  expect([sentTo('v1/topProfit').length, NIM_APPMODEL.MyModelState.topProfitmoney]).toEqual([2, 0]);
});
