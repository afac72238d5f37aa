/*
 * Checks that paged lists count their pages independently of each other.
 */
import {fillRegistry} from '../../core/registry';
import {FakeHttp} from '../../net/testing/fakeHttp';
import {orderLogList, withDrawalLogList} from './recordLists';

const settle = () => new Promise((resolve) => setTimeout(resolve, 0));

test('each list keeps its own page', async () => {
  fillRegistry({NIM_APPMODEL: {apiUrl: 'https://service.test/'} as never});
  FakeHttp.install();
  // Each answer repeats the requested page number as its first amount, so the rows tell which page
  // they came from.
  FakeHttp.answer = ({json}) => ({code: 0, data: [{amount: json.pageNum, status: 'Success'}, {amount: 9}]});
  const deposits = withDrawalLogList('Deposit');
  deposits.refresh();
  await settle();
  deposits.loadMore();
  orderLogList().refresh();
  await settle();
  // Pages count from 0, giving 0, 9 and then 1, 9; the refresh of the other list in between
  // changes nothing here.
  expect(deposits.rows.map(({amount}) => amount)).toEqual([0, 9, 1, 9]);
  expect(deposits.rows[0]).toHaveProperty('status', 'Success');
});
