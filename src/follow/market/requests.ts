/** The requests by which people list their bots for others, and see what that brings in. */
import {forThisAccount} from '../../core/accountGuard';
import {ErrorCode} from '../../core/tables/errorCodes';
import {Common} from '../../core/helpers/Common';
import {LANAGER_STR} from '../../i18n/lookup';
import type {Reply} from '../../net/NetManager';
import {post} from '../../net/post';
import {resultOfWrite, tellFailure, type RespWrite} from '../../net/writes';
import {Alert, ALERT_BTN_TYPE} from '../../ui/Alert';
import {E_FOLLOW_MARKET_KIND} from './tables';

export const followMarket = {
  v1_follow_publish: 'v1/follow/publish',
  v1_follow_market: 'v1/follow/market',
  v1_follow_community_market: 'v1/follow/community/market',
  v1_follow_unPublish: 'v1/follow/unPublish',
  v1_follow_profit: 'v1/follow/profit',
} as const;

/** Which earnings are asked for: a page of them, over so many days. */
export interface EarningsQuery {
  /** Left out when no market is wanted, empty for both. */
  assetKind?: '' | 'spot' | 'futures';
  duration: number;
  pageNum: number;
  quantity: number;
  /** One of `runKindArr`. */
  runKind: number;
  strategyKinds: number[];
}

const request =
  <Body extends object>(path: string) =>
  (body: Body): Promise<Reply> =>
    post(path, {body});

export const v1_follow_publish = request<{market_kind: E_FOLLOW_MARKET_KIND; robotIDs: number[]}>(
  followMarket.v1_follow_publish,
);
export const v1_follow_unPublish = request<{ids: number[]}>(followMarket.v1_follow_unPublish);
export const v1_follow_profit = request<EarningsQuery>(followMarket.v1_follow_profit);
export const v1_follow_market = request(followMarket.v1_follow_market);
export const v1_follow_community_market = request(followMarket.v1_follow_community_market);

/** Gives the result of a success, and tells anything else. */
async function onlySuccess(request: Promise<Reply>): Promise<RespWrite | undefined> {
  const result = await resultOfWrite('setting', request);
  if (result.code === ErrorCode.OK) return result;
  void tellFailure(result);
  return undefined;
}

/**
 * Lists bots on the follow market. Gives nothing when that failed, which has been told then; without
 * `showErrorToast` it gives a refusal back instead.
 */
export async function onPublish(
  robotIDs: number[],
  market_kind = E_FOLLOW_MARKET_KIND.MARKET_KIND,
  showErrorToast = true,
): Promise<RespWrite | undefined> {
  const publishing = v1_follow_publish({market_kind, robotIDs});
  if (showErrorToast) return onlySuccess(publishing);
  return resultOfWrite('setting', publishing);
}

/** Takes shared bots off the market, if the user confirms it. Gives nothing unless that was done. */
export async function onOffLine(ids: number[]): Promise<RespWrite | undefined> {
  const pressed = await forThisAccount(
    Alert.alert({
      title: LANAGER_STR('common_title_label'),
      message: Common.format(LANAGER_STR('confirm_delete_follow')),
      confirmText: LANAGER_STR('common_ok'),
    }),
  );
  return pressed === ALERT_BTN_TYPE.OK ? onlySuccess(v1_follow_unPublish({ids})) : undefined;
}
