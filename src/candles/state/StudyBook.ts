import type {CandlestickSet, IndicatorSlot} from '../../core/store/slices/candlestick';
import {STUDY_LEVELS, type StudyLevel, type StudyReport} from '../protocol/messages';

type Slots = CandlestickSet['indicatorsCfg'];

/** The levels whose slots name a study, in the order in which those are created. */
export const namedLevels = (slots?: Partial<Slots>): StudyLevel[] =>
  STUDY_LEVELS.filter((level) => slots?.[level]?.params?.name);

/**
 * The studies that the page has reported. Those that the app asked for are only counted; what changes after the last of
 * them was done on the chart itself, and is saved.
 */
export class StudyBook {
  private readonly studyMap = new Map<string, {ind: IndicatorSlot; lv: StudyLevel}>();
  private isStudySaving = false;
  private pendingStudyCount = 0;

  constructor(private readonly save: (slots: Slots) => void) {}

  /** A page that was loaded anew has none of the old one's studies. */
  forget(): void {
    this.studyMap.clear();
  }

  expect(slots?: Slots): void {
    this.isStudySaving = false;
    this.pendingStudyCount = namedLevels(slots).length;
  }

  readonly stopExpecting = (): void => {
    this.isStudySaving = true;
    this.pendingStudyCount = 0;
  };

  take({id, event, name, lv}: StudyReport): void {
    if (event === 'add') this.studyMap.set(id, {ind: {label: name, params: {name, forceOverlay: lv === 'volume'}}, lv});
    if (event === 'remove') this.studyMap.delete(id);
    if (this.isStudySaving && (event === 'add' || event === 'remove')) this.save(this.syncIndicatorData());
    if (event === 'add') this.pendingStudyCount--;
    this.isStudySaving = this.pendingStudyCount === 0;
  }

  private syncIndicatorData(): Slots {
    const studies = [...this.studyMap.values()].reverse();
    const slot = (level: StudyLevel) => studies.find(({lv}) => lv === level)?.ind ?? {label: '', params: {name: ''}};
    return {volume: slot('volume'), basic: slot('basic'), advanced: slot('advanced')};
  }
}
