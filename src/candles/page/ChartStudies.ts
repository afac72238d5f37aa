import {registerIndicator, type Chart} from 'klinecharts';

import type {StudyLevel, StudyReport} from '../protocol/messages';
import {STUDIES} from '../studies/catalogue';
import {indicatorOf} from './indicators';
import type {Palette} from './styles';

const CANDLE_PANE = 'candle_pane';
const STUDY_PANE = 'study_pane';
const STUDY_PANE_SHARE = 0.25;
const VOLUME_AXIS = 'volume_axis';
/** The volume's bars fill the lowest fifth of the candles' pane. */
const VOLUME_HEADROOM = 5;

/** The studies on the chart, one of each level at most. */
export class ChartStudies {
  private readonly shown = new Map<StudyLevel, Omit<StudyReport, 'event'>>();
  private count = 0;

  constructor(
    private readonly chart: Chart,
    palette: Palette,
    private readonly report: (report: StudyReport) => void,
  ) {
    const priceDecimals = () => chart.getSymbol()?.pricePrecision ?? 2;
    for (const [name, study] of STUDIES) registerIndicator(indicatorOf(name, study, palette, priceDecimals));
  }

  /** Whether a study reaches beyond the newest candle. */
  get looksAhead(): boolean {
    return [...this.shown.values()].some(({name}) => STUDIES.get(name)?.cloud);
  }

  /** `lv` only returns in the report: the name decides where the study is drawn. An unknown name is ignored. */
  add(name: string, lv?: StudyLevel): void {
    const level = STUDIES.get(name)?.level;
    if (!level) return;
    this.remove(this.shown.get(level)?.id);
    const id = `study_${++this.count}`;
    const paneId = level === 'advanced' ? STUDY_PANE : CANDLE_PANE;
    if (level === 'volume') this.addVolumeAxis();
    this.chart.createIndicator({id, name, paneId, ...(level === 'volume' && {yAxisId: VOLUME_AXIS})}, true);
    if (level === 'advanced') this.chart.overrideYAxis({paneId, gap: {top: 22, bottom: 6}});
    this.fitPane();
    const study = {id, name, lv: lv ?? level};
    this.shown.set(level, study);
    this.report({...study, event: 'add'});
  }

  remove(id?: string): void {
    for (const [level, study] of this.shown) {
      if (study.id !== id) continue;
      this.chart.removeIndicator({id});
      this.shown.delete(level);
      this.report({...study, event: 'remove'});
    }
  }

  /** By the size that the library has taken: a share of another one could leave the candles no room. */
  fitPane(): void {
    this.chart.setPaneOptions({id: STUDY_PANE, height: Math.round(this.chart.getSize()!.height * STUDY_PANE_SHARE)});
  }

  private addVolumeAxis(): void {
    this.chart.createYAxis({
      id: VOLUME_AXIS,
      paneId: CANDLE_PANE,
      needWidget: false,
      gap: {top: 0, bottom: 0},
      createRange({defaultRange}) {
        const top = defaultRange.realTo * VOLUME_HEADROOM;
        return {...defaultRange, realFrom: 0, realTo: top, realRange: top};
      },
    });
  }
}
