/*
 * Checks, language by language, that one large amount is scaled and labelled as expected both in
 * the volume text and on the axes of two charts.
 */
import {fillAppRegistry} from '../../app/fillAppRegistry';
import {langMaps} from '../../i18n/languages';
import {ZKLocalization} from '../../i18n/ZKLocalization';
import {coloursOf} from '../../ui/theme/colours';
import {parseCapitalOption, parseInflowAsset} from '../overview/indexCharts';
import {volumeText} from './priceTexts';

test.each([
  ['en', '$37.55B', '$4.20M', 'B 37.55', 'M 37554.32'],
  ['de', '$37.55 Mrd.', '$4.20 Mio.', 'Mrd. 37.55', 'Mio. 37554.32'],
  ['es', '$37.55 mil M', '$4.20 M', 'mil M 37.55', 'M 37554.32'],
  ['ar', '$37.55 مليار', '$4.20 مليون', 'مليار 37.55', 'مليون 37554.32'],
  ['jp', '$375.54億', '$420.00万', '億 375.54', '億 375.54'],
  ['zh-Hans', '$375.54亿', '$420.00万', '亿 375.54', '亿 375.54'],
])('%s scales large amounts in its own way, on the axes too', (language, billions, millions, capital, inflow) => {
  // The registry is filled first, then the language's table is put in place before that language
  // is selected.
  fillAppRegistry();
  langMaps[language] = require(`../../i18n/tables/${language}/${language}`).default;
  ZKLocalization.getInstance().lang = language;
  const points = [{t: 86400, v: 37554321000}];
  const colours = coloursOf('dark');
  // Joins the unit in brackets in the axis name to the first plotted value: 37554321000 in English
  // gives "B 37.55" for capital, but "M 37554.32" for inflow.
  const axes = [parseCapitalOption(points, colours), parseInflowAsset({BTC: points, ETH: [], USDT: []}, colours)].map(
    ({yAxis, series}: any) => `${/\((.+)\)/.exec(yAxis.name)?.[1]} ${series[0].data[0]}`,
  );
  const shown = [...[37554321000, 4200000].map((volume) => volumeText(volume).replace(/^.*\$/, '$')), ...axes];
  // Non-breaking spaces become plain ones, so the expected texts can be typed normally.
  expect(shown.map((text) => text.replaceAll('\u00a0', ' '))).toEqual([billions, millions, capital, inflow]);
});
