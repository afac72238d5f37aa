/*
 * Holds the panel's choice in a flat form, one study name for each level, and turns it from and
 * into the nested form of the store. A press ends in `change`, which updates the state, restarts
 * the timer for applying and reports the settings for saving.
 */
import {useEffect, useRef, useState} from 'react';

import {useAppSelector} from '../../core/store/hooks';
import type {CandlestickSet} from '../../core/store/slices/candlestick';
import {CANDLESTICK_CHARTTYPE} from '../../core/tables/markets';
import type {StudyLevel} from '../protocol/messages';

/** The chart type, and the name of each level's study or the empty text. */
type Chosen = Record<StudyLevel, string> & {chartType: number};

const APPLY_DELAY = 200;

/**
 * Any part may be missing from the saved settings; that gives candles and no studies.
 */
const chosenIn = ({chartType, indicatorsCfg}: Partial<CandlestickSet>): Chosen => ({
  chartType: chartType ?? CANDLESTICK_CHARTTYPE.CANDLESTICKLINE,
  volume: indicatorsCfg?.volume?.params?.name ?? '',
  basic: indicatorsCfg?.basic?.params?.name ?? '',
  advanced: indicatorsCfg?.advanced?.params?.name ?? '',
});

/**
 * A level without a study keeps its entry, with an empty name.
 */
const settingsOf = ({chartType, volume, basic, advanced}: Chosen): CandlestickSet => ({
  chartType,
  indicatorsCfg: {
    volume: {label: volume, params: {name: volume, forceOverlay: true}},
    basic: {label: basic, params: {name: basic}},
    advanced: {label: advanced, params: {name: advanced}},
  },
});

/** Each change is reported at once to be saved, and to be applied when the changes have rested and the panel is open. */
export function useKLineSet(report: (settings: CandlestickSet, apply: boolean) => void) {
  const saved = useAppSelector(({candlestick}) => candlestick.candlestickSet);
  // Read once: later changes in the store don't touch the choice while the panel is open.
  const [chosen, setChosen] = useState(() => chosenIn(saved));
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(pending.current), []);

  function change(changes: Partial<Chosen>) {
    const next = {...chosen, ...changes};
    // Built from `next`, as `chosen` keeps its old values until the next render.
    const settings = settingsOf(next);
    setChosen(next);
    clearTimeout(pending.current);
    pending.current = setTimeout(() => report(settings, true), APPLY_DELAY);
    report(settings, false);
  }

  return {
    chosen,
    setChartType: (chartType: number) => chartType !== chosen.chartType && change({chartType}),
    // The chosen study's own name clears the level, any other replaces it, so a level never has
    // two.
    toggleStudy: (level: StudyLevel, name: string) => change({[level]: chosen[level] === name ? '' : name}),
  };
}
