/*
 * Lists the exchanges and opens the site of the one pressed. The list is fixed when the module
 * loads, while each site address is asked for at render and again at the press. An exchange
 * without an address stays in the list, greyed out, and a press on it brings a message instead of
 * a page.
 */
import {StyleSheet, View} from 'react-native';

import {NIM_APPMODEL} from '../core/registry';
import {PlatformApi} from '../core/tables/platformApi';
import {LANAGER_STR, textOr} from '../i18n/lookup';
import {exchangeName} from '../i18n/names';
import {openURL} from '../platform/linking';
import {SvgImg} from '../ui/images/SvgImg';
import {Layout} from '../ui/kit/Layout';
import {ScrollView} from '../ui/kit/ScrollView';
import {Touchable} from '../ui/kit/Touchable';
import {Text} from '../ui/Text';
import {useColours} from '../ui/theme/useColours';
import {Toast} from '../ui/Toast';
import {ExchangeLogo} from '../ui/images/ExchangeLogo';

/**
 * Rows appear in the order in which `PlatformApi` declares its values.
 */
const exchanges = Object.values(PlatformApi).filter((id) => id !== PlatformApi.EMPTY);
const siteOf = (exchange: string): string => NIM_APPMODEL.CommonState.getExchangeUrl(exchange);

/**
 * Without a site the first test already holds, so `openURL` isn't called and the message appears
 * at once. With a site, the message appears only if `openURL` reports that it couldn't open it.
 */
async function openSite(exchange: string): Promise<void> {
  const site = siteOf(exchange);
  if (!site || !(await openURL(site))) Toast.show(LANAGER_STR('common_noopen'));
}

/** The supported exchanges, each with a way to its own site, where accounts are opened. */
export default function MyApiPlatformPage() {
  return (
    <Layout>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.rows}>
        {exchanges.map((exchange) => (
          <PlatformRow key={exchange} exchange={exchange} />
        ))}
      </ScrollView>
    </Layout>
  );
}

/**
 * One row of the list. `siteOf` gives an empty string for an exchange that can't be opened, and
 * this greys name, description, caption and arrow together. The row remains pressable on purpose
 * of `openSite`, which then explains with a message why nothing opens.
 */
function PlatformRow({exchange}: {exchange: string}) {
  const colours = useColours();
  const isOpen = siteOf(exchange) !== '';
  const color = isOpen ? colours.lv1_title : colours.lv4_title;
  return (
    <Touchable onPress={() => void openSite(exchange)} style={[styles.row, {backgroundColor: colours.block}]}>
      <ExchangeLogo exchange={exchange} isOpen={isOpen} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, {color}]}>
          {exchangeName(exchange)}
        </Text>
        <Text numberOfLines={2} style={[styles.detail, {color}]}>
          {textOr(`my_${exchange}_platform_desc`, '')}
        </Text>
      </View>
      <Text style={[styles.action, {color}]}>{` ${LANAGER_STR('my_api_platform_open')} `}</Text>
      <SvgImg source="me_icon_right" svgStyle={isOpen ? undefined : {fill: '#E6E6E6'}} style={styles.arrow} />
    </Touchable>
  );
}

/**
 * `flex: 1` gives the texts the width left between logo and caption, so a long description wraps
 * within its two lines and doesn't push the arrow out of the row.
 */
const styles = StyleSheet.create({
  rows: {padding: 15, gap: 15, paddingBottom: 40},
  row: {height: 75, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 15, borderRadius: 8},
  texts: {flex: 1, marginHorizontal: 12, gap: 5},
  name: {fontSize: 16, fontWeight: 'bold'},
  detail: {fontSize: 12},
  action: {fontSize: 14},
  arrow: {width: 14, height: 14},
});
