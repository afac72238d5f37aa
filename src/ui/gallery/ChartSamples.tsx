/*
 * Draws three charts from fixed data: a line with bars, a gauge and a treemap. The options hold
 * data only, with pageFunction naming a function wherever the chart library wants one. The ref
 * reaches just the first chart, and the buttons below it act through that handle, while size and
 * theme are shared by all three.
 */
import {useRef} from 'react';

import {viewportWidth} from '../../core/helpers/screen';
import {APP, type ChartHandle} from '../charts/ChartView';
import {pageFunction} from '../charts/protocol';
import {useThemeName} from '../theme/useColours';
import {Opener, Section, tell} from './parts';

/**
 * `enterable` lets a pointer move into the tooltip, which touches inside it depend on, and
 * `confine` keeps it within the chart. The second series goes below zero, so the axis shows both
 * signs.
 */
const ORDERS = {
  grid: {left: 4, right: 10, top: 20, bottom: 4, containLabel: true},
  tooltip: {trigger: 'axis', enterable: true, confine: true, formatter: pageFunction('orderTip')},
  dataZoom: [{type: 'inside', zoomOnMouseWheel: 'ctrl'}],
  xAxis: {type: 'category', data: [1, 2, 3, 4, 5]},
  yAxis: {type: 'value', axisLabel: {formatter: pageFunction('moneyAxis')}},
  series: [
    {name: 'Profit', type: 'line', smooth: true, data: [1200, 800, 2900, 4100, 3800]},
    {name: 'Drawdown', type: 'bar', data: [-300, -700, -100, 0, -450]},
  ],
};

/**
 * The scale runs from 0 to 100 by default, and each colour ends at its fraction: 68 lies in the
 * third band, from 0.5 to 0.75. Eight splits make steps of 12.5, so every second label, such as
 * 62.5, falls in the middle of a band.
 */
const MOOD = {
  series: [
    {
      type: 'gauge',
      startAngle: 180,
      endAngle: 0,
      center: ['50%', '78%'],
      radius: '120%',
      splitNumber: 8,
      axisLine: {
        lineStyle: {
          width: 8,
          color: [
            [0.25, '#F4485C'],
            [0.5, '#E5A041'],
            [0.75, '#9BC53D'],
            [1, '#2CBD82'],
          ],
        },
      },
      axisLabel: {color: '#7A8A9F', distance: -46, rotate: 'tangential', formatter: pageFunction('fearGreedBand')},
      detail: {color: '#7A8A9F', fontSize: 20, offsetCenter: [0, 24]},
      data: [{value: 68}],
    },
  ],
};
/**
 * Travels beside the option as formatterVariable, since a function named in an option can't close
 * over values from here.
 */
const BANDS = {extremeGreed: 'Extreme greed', greed: 'Greed', panic: 'Fear', extremePanic: 'Extreme fear'};

/**
 * A treemap sizes its tiles by `value`, hence the copy of dominance: 52 of 90 gives the first tile
 * about 58% of the area. A change of exactly 0 takes the second colour.
 */
const tile = (name: string, price: number, percentChange24h: number, dominance: number) => ({
  ...{name, price, percentChange24h, dominance, value: dominance, marketCapStr: '1.2T', volume24HStr: '31B'},
  itemStyle: {color: percentChange24h > 0 ? '#1F9D6B' : '#D13A4E'},
});
const HEAT = {
  tooltip: {confine: true, formatter: pageFunction('heatTileTip')},
  series: [
    {
      type: 'treemap',
      ...{left: 0, right: 0, top: 0, bottom: 0, roam: false, nodeClick: false, breadcrumb: {show: false}},
      label: {formatter: pageFunction('heatTile')},
      labelLayout: pageFunction('heatTileLayout'),
      data: [tile('BTC', 64100, 1.8, 52), tile('ETH', 3120, -0.9, 24), tile('SOL', 148, 4.2, 14)],
    },
  ],
};

export function ChartSamples() {
  const orders = useRef<ChartHandle>(null);
  const look = {width: viewportWidth - 32, height: 180, themeName: useThemeName()};
  return (
    <Section title="Charts">
      <APP {...look} ref={orders} option={ORDERS} tooltipEvent={tell} />
      <Opener label="Width" open={() => orders.current?.getInstance('getWidth')} />
      <Opener label="Clear" open={() => orders.current?.getInstance('clear')} />
      <Opener label="Reload" open={() => orders.current?.reloadWebview()} />
      <Opener label="Restore" open={() => orders.current?.dispatchAction({type: 'restore'})} />
      <APP {...look} option={MOOD} formatterVariable={BANDS} />
      <APP {...look} option={HEAT} />
    </Section>
  );
}
