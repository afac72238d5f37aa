import type {PageFunctionName} from './page/functions';

/** Stands in a chart option where the chart library takes a function: the chart page puts its own one there. */
interface PageFunction {
  pageFunction: PageFunctionName;
}

/**
 * A function of the chart page by its name, for formatters and layouts. Options travel as data, so text that came
 * from the service can never run. The functions are in `page/functions.ts`.
 */
export const pageFunction = (name: PageFunctionName): PageFunction => ({pageFunction: name});

/** A chart described in the chart library's option format: axes, series, tooltip and so on. */
export type ChartOption = Record<string, unknown>;

/** Values that the page's functions read: units, colours and words of the current language. */
export type ChartVariables = Record<string, unknown>;

export type ToPage =
  | {
      type: 'option';
      option: ChartOption;
      settings?: Record<string, unknown>;
      variables: ChartVariables;
      themeName?: string;
      backgroundColor?: string;
    }
  | {type: 'action'; action: Record<string, unknown>}
  | {type: 'call'; id: number; name: string; args: unknown[]};

export type FromPage =
  | {type: 'ready'}
  | {type: 'result'; id: number; value: unknown}
  /** A touch inside a tooltip. */
  | {type: 'event'; data: unknown};
