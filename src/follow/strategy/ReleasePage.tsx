/*
 * Shows a listed strategy with one action, copying or following, according to the market it is
 * listed in. If the signed-in user owns it, the header gets a button that takes it off the market.
 * The record is converted once from the route's parameter, and the effect that sets the header
 * uses it for the owner check and for the request.
 */
import {useEffect, useState} from 'react';

import {store} from '../../core/registry';
import {LANAGER_STR} from '../../i18n/lookup';
import {Rule} from '../../ui/kit/Rule';
import {KitButton} from '../../ui/kit/KitButton';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Toast} from '../../ui/Toast';
import {HIDDEN, sharedBotOf} from '../market/records';
import {onOffLine} from '../market/requests';
import {E_FOLLOW_MARKET_KIND} from '../market/tables';
import {useBackWithout} from '../../ui/useBackWithout';
import type {Purpose} from './openStrategyForm';
import {StrategyDetails} from './StrategyDetails';
import {LaunchTimeRow, SharerRow, StrategyFrame, TradeInfo} from './StrategyParts';

/** A listed strategy as its owner sees it, who can take it off the market here. */
export default function FollowSharePage({navigation}: ScreenProps<'ReleasePage'>) {
  const given = navigation.getParam('info');
  const isCopyInfo = navigation.getParam('market_kind') === E_FOLLOW_MARKET_KIND.COPY_KIND;
  const [info] = useState(() => sharedBotOf(given));
  useEffect(() => {
    const {playerID} = info.strategy;
    // The test for a positive id matters: a user id of null would become 0 and match a strategy
    // whose `playerID` is 0. Without user data the id is NaN and matches nothing.
    const isOwner = playerID > 0 && Number(store.getState().user.userInfo?.id) === playerID;
    // After a refusal nothing changes here. After success the page goes back only if it still has
    // the focus, since the user may have left during the request; the caller's list is reloaded in
    // both cases.
    const onDelete = async () => {
      if (!(await onOffLine([info.shareStrategyID]))) return;
      Toast.show(LANAGER_STR('my_api_del_succ'));
      if (navigation.isFocused()) navigation.goBack();
      navigation.getParam('reloadCallBack')?.();
    };
    navigation.setOptions({
      title: LANAGER_STR(isCopyInfo ? 'community_follow_market' : 'follow_share_strategy'),
      headerRight: isOwner && <KitButton onPress={() => void onDelete()}>{LANAGER_STR('off_shelf')}</KitButton>,
    });
  }, [navigation, isCopyInfo, info]);
  useBackWithout(given, navigation);
  if (!given) return null;

  const follow: [string, Purpose] = isCopyInfo
    ? [LANAGER_STR('copy_params'), 'copy']
    : [LANAGER_STR('follow_name'), 'follow'];
  // Whoever hides the parameters lets nobody copy them.
  const isHidden = isCopyInfo && info.strategy.display === HIDDEN;
  // Hidden parameters empty the actions in the copy market alone. In the follow market the same
  // strategy can still be followed.
  return (
    <StrategyFrame info={info} actions={isHidden ? [] : [follow]}>
      <TradeInfo info={info} isCopyInfo={isCopyInfo} hasSharer={false} />
      <StrategyDetails info={info} />
      <Rule />
      {!isCopyInfo && <SharerRow email={info.email} />}
      <LaunchTimeRow createTime={info.createTime} />
    </StrategyFrame>
  );
}
