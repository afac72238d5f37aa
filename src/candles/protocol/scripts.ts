/**
 * The four scripts that the app sends to the charting page. A remote copy of the page may run them; ours runs no
 * text, and reads the values back out of them.
 */
export const FONT_SIZE = 'scalesProperties.fontSize';

type ChartAction = 'chartReset' | 'timeScaleReset';

const onChart = (method: string, ...values: unknown[]) =>
  `tvWidget.activeChart().${method}(${values.map((value) => JSON.stringify(value) ?? 'undefined').join(',')})`;

export const removeStudyScript = (id: string) => onChart('removeEntity', id);
export const actionScript = (action: ChartAction) => onChart('executeActionById', action);
export const fontSizeScript = (size: number) => `tvWidget.applyOverrides(${JSON.stringify({[FONT_SIZE]: size})})`;

/** The settings give a study no lock, inputs, overrides or options. */
export const createStudyScript = (name: string, forceOverlay?: boolean) =>
  onChart('createStudy', name, forceOverlay, undefined, undefined, undefined, undefined);

/** The page's global `tvWidget`. */
export interface Widget {
  onChartReady(callback: () => void): void;
  applyOverrides(overrides: Record<string, unknown>): void;
  activeChart(): {
    createStudy(name: string, forceOverlay?: boolean): void;
    removeEntity(id: string): void;
    executeActionById(action: string): void;
  };
}

const QUOTED = String.raw`"(?:[^"\\\x00-\x1f]|\\["\\/bfnrt]|\\u[\da-f]{4})*"`;
const chartCall = (call: string) => new RegExp(String.raw`^tvWidget\.activeChart\(\)\.${call}$`);

const WITH_TEXT = chartCall(String.raw`(removeEntity|executeActionById)\((${QUOTED})\)`);
const CREATION = chartCall(String.raw`createStudy\((${QUOTED}),(true|false|undefined)(?:,undefined){4}\)`);
const OVERRIDE = /^tvWidget\.applyOverrides\(\{"scalesProperties\.fontSize":(\d{1,2})\}\)$/;

/** Does what one of the four scripts says, and nothing for any other text. */
export function followScript(script: string, widget: Widget): void {
  const [, method, text] = WITH_TEXT.exec(script) ?? [];
  const [, name, forceOverlay] = CREATION.exec(script) ?? [];
  const [, size] = OVERRIDE.exec(script) ?? [];
  if (method === 'removeEntity' || method === 'executeActionById') widget.activeChart()[method](JSON.parse(text));
  else if (name) widget.activeChart().createStudy(JSON.parse(name), forceOverlay === 'true');
  else if (size) widget.applyOverrides({[FONT_SIZE]: Number(size)});
}
