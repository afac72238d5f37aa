import {useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {calculateStartTimestamp} from '../../core/helpers/hintTexts';
import {SetManager} from '../../core/SetManager';
import {SHARE_BOT_TIME} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import {global} from '../../net/routes';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {offerChoice} from '../../ui/offerChoice';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {ServicePicture} from './ServicePicture';
import {useBackWithout} from '../../ui/useBackWithout';

const PERIODS = Object.values(SHARE_BOT_TIME).filter((days) => typeof days === 'number');

const bodyOf = (id: number, days: number) => ({
  id,
  lang: SetManager.instance.lang,
  from_time: calculateStartTimestamp(days),
});

/** A bot's result over a period, as the service draws it. */
export default function CTABotSharePanel({navigation}: ScreenProps<'CTABotSharePanel'>) {
  const colours = useColours();
  const info = navigation.getParam('info');
  useBackWithout(info, navigation);
  const id = info?.id ?? 0;
  const [{days, body}, setPeriod] = useState(() => ({
    days: SHARE_BOT_TIME.DAYS_1,
    body: bodyOf(id, SHARE_BOT_TIME.DAYS_1),
  }));
  if (!info) return null;
  const choosePeriod = () =>
    offerChoice({
      choices: PERIODS,
      selected: days,
      textOf: (each) => `${each}${LANAGER_STR('date_day2')}`,
      onChoose: (chosen) => setPeriod({days: chosen, body: bodyOf(id, chosen)}),
    });
  const ink = {color: colours.lv1_title};
  return (
    <ServicePicture path={global.v2_robot_shared} body={body} goBack={() => navigation.goBack()}>
      <View style={styles.row}>
        <Text style={ink}>{`${LANAGER_STR('share_profit_time')} : `}</Text>
        <Touchable onPress={choosePeriod} style={[styles.period, {backgroundColor: colours.block}]}>
          <Text style={ink}>{`${days} ${LANAGER_STR('date_day2')}`}</Text>
          <Picture source={getImgByName('icon_message_down')} style={styles.arrow} />
        </Touchable>
      </View>
    </ServicePicture>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8},
  period: {flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 16, borderRadius: 8},
  arrow: {width: 14, height: 14},
});
