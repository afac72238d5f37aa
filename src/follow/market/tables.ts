/** The words and numbers of shared bots, as the service and the texts name them. */
import type {TextKey} from '../../i18n/textKey';
import {defaultSearchDays} from '../../core/store/slices/followMarket';

export {defaultSearchDays};

/** Whether a published bot is followed, or its parameters are copied. */
export enum E_FOLLOW_MARKET_KIND {
  MARKET_KIND = 0,
  COPY_KIND = 1,
}

/** What a link offers, as its `type` and `share_kind` say: bots to follow, or a package of parameters. */
export const LINK_KIND = {FOLLOW: 0, PACKAGE: 1} as const;

/** The periods that people can choose, in days. */
export const filterSearchDaysArr = [1, 3, 7, 15, 30, 90];

/** The number of a side in the text keys. */
export const follow_market_side_map = {long: 0, short: 1} as const;
export type FollowSide = keyof typeof follow_market_side_map;
export const BOTH_SIDES = 'both';

export const follow_market_list_item_height = 150;

/** What a bot's owner can do with it, by its `showMarket`. */
export const showMarketLangMap = {0: 'share_public', 1: 'off_shelf'} as const satisfies Record<number, TextKey>;

/** All bots, stopped ones, running ones. */
export const runKindArr = [0, 1, 2] as const;
