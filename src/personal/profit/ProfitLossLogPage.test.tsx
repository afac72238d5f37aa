/*
 * Opens the profit page with requests answered by hand. The first test follows one answer into the
 * rows, the chart's line and the model; the second lets requests overtake each other and fail.
 */
import {screen} from '@testing-library/react-native';

import {press, sentTo, testPages} from '../../auth/testing';
import {NIM_APPMODEL} from '../../core/registry';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {answer, chooseRow} from '../testing';
import ProfitLossLogPage from './ProfitLossLogPage';

jest.mock('../../platform/webview', () => ({PlatformWebView: () => null}));

const pages = testPages();
const PATH = 'v1/profit';
/**
 * Oldest first, the reverse of the rows. The line runs 0.1 + 0.2 = 0.3, then 0.3 - 1.505 = -1.205,
 * written as -1.21.
 */
const MONTH = {
  data: [
    {time: 1700000000, spot: 0.1, future: 0.2},
    {time: 1700086400, spot: 0, future: -1.505},
  ],
  total: {spot: 0.1, future: -1.305},
};

async function choose(span: string) {
  await press(/\d+days/);
  await chooseRow(span);
}

test('lists the days newest first under their running sum, and leaves the Trades tab its total and request', async () => {
  await pages.open(ProfitLossLogPage);
  await answer(PATH, MONTH);
  const cells = screen.getAllByText(/^([+-][\d.]+|.*2023)$/).map(({props}) => props.children);
  expect(cells.join(' ')).toBe('15/11/2023 +0.00 -1.51 -1.51 14/11/2023 +0.10 +0.20 +0.30');
  expect(NIM_APPMODEL.HomeState.profitLineOption).toEqual({
    xAxisData: ['14/11', '15/11'],
    seriesData: ['0.30', '-1.21'],
    totalGains: -1.205,
  });
  // The page shares its line with the model but must leave `totalProfit` alone.
  expect(NIM_APPMODEL.HomeState.totalProfit.spot).toBe(0);

  await choose('7 days');
  void WebInterfaceManager.getProfit();
  screen.unmount();
  // The first request was answered, the second goes down with the page, and the third, sent by
  // getProfit, must survive the unmounting.
  expect(sentTo(PATH).map(({isAborted}) => isAborted)).toEqual([false, true, false]);
});

test('only the newest span counts; when it fails the label goes back, and the footer loads again', async () => {
  await pages.open(ProfitLossLogPage);
  await answer(PATH, MONTH);
  await choose('7 days');
  await choose('90 days');
  // Answers the 7 days after the 90 have been asked for, so this empty list must not replace the
  // rows.
  sentTo(PATH)[1].reply({code: 0, data: []});
  await answer(PATH, {code: 7});
  screen.getByText('30days');
  screen.getByText('15/11/2023');
  await press('Click to reload');
  // The spans 30, 7 and 90, and the reload from the footer.
  expect(sentTo(PATH)).toHaveLength(4);
});
