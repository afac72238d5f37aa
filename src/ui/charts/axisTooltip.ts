import type {Colours} from '../theme/colours';

/** The box that shows a chart's figures at the touched place, with a line through it. */
export const axisTooltip = (colours: Colours, background = colours.mode_bgcolor): object => ({
  trigger: 'axis',
  axisPointer: {type: 'line', lineStyle: {color: colours.lv2_title}},
  borderWidth: 1,
  padding: [5, 10],
  textStyle: {color: colours.secondary, fontSize: 10},
  backgroundColor: background,
  borderColor: background,
  orient: 'vertical',
});
