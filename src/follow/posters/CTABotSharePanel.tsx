/*
 * Lets the user choose a period and shows the picture that the service draws of a bot's result
 * over it. The first period depends on whether the bot has stopped. Each choice builds a new
 * request body, which ServicePicture receives together with the path.
 */
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {NIM_APPMODEL} from '../../core/registry';
import type {RouteParams} from '../../core/routeParams';
import {SetManager} from '../../core/SetManager';
import {SHARE_BOT_TIME} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {global} from '../../net/routes';
import {DaysButton} from '../../ui/filter/filterParts';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {ServicePicture} from './ServicePicture';
import {useBackWithout} from '../../ui/useBackWithout';

/**
 * Object.values of a numeric enum gives the member names as well as the numbers, so the names are
 * filtered out.
 */
const PERIODS = Object.values(SHARE_BOT_TIME).filter((days) => typeof days === 'number');

/** So many days ago by the server's clock, in seconds. */
const calculateStartTimestamp = (days: number): number => NIM_APPMODEL.AuthState.userInfo.timestamp - days * 86400;

const bodyOf = (id: number, days: number) => ({
  id,
  lang: SetManager.instance.lang,
  from_time: calculateStartTimestamp(days),
});

/** A stopped bot may have traded last long ago, so its first picture reaches back to its launch. */
function firstPeriod(info: RouteParams<'CTABotSharePanel'>['info'] | undefined): number {
  // The presence of the key decides, not its value: a bot without stopTime starts with one day.
  if (!info || !('stopTime' in info)) return SHARE_BOT_TIME.DAYS_1;
  // Takes the first listed period that starts at or before the launch. For a bot launched 5 days
  // ago, a period of 1 day starts too late and is passed over. If none reaches back far enough,
  // DAYS_90 is used.
  return PERIODS.find((days) => calculateStartTimestamp(days) <= info.createTime) ?? SHARE_BOT_TIME.DAYS_90;
}

/** A bot's result over a period, as the service draws it. */
export default function CTABotSharePanel({navigation}: ScreenProps<'CTABotSharePanel'>) {
  const colours = useColours();
  const info = navigation.getParam('info');
  useBackWithout(info, navigation);
  const id = info?.id ?? 0;
  // Days and body change together, so the button can't show another period than the one requested.
  // The body is kept in state because building it on each render would move from_time along with
  // the server's clock.
  const [{days, body}, setPeriod] = useState(() => {
    const first = firstPeriod(info);
    return {days: first, body: bodyOf(id, first)};
  });
  if (!info) return null;
  return (
    <ServicePicture path={global.v2_robot_shared} body={body} goBack={() => navigation.goBack()}>
      <View style={styles.row}>
        <Text style={{color: colours.lv1_title}}>{`${LANAGER_STR('share_profit_time')} : `}</Text>
        <DaysButton
          choices={PERIODS}
          days={days}
          onDays={(chosen) => setPeriod({days: chosen, body: bodyOf(id, chosen)})}
        />
      </View>
    </ServicePicture>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8},
});
