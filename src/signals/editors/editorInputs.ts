import type {StrategyWindowType, TRADE_TYPE} from '../../core/tables/enums';
import type {ParamsMap} from '../../model/signals/signalRecords';
import type {ConditionTree, OpenCloseType, SignalValueId} from '../conditionTree';
import type {DetailMap} from '../conditionWriter';
import type {Position} from '../params/paramTexts';

export type HookName = 'enterParams' | 'exitParams';

/** The service's suggestions for both conditions. */
export type Suggestions = Partial<Record<HookName, ParamsMap>>;

/** What a screen gives either editor. */
export interface EditorProps {
  windowType?: StrategyWindowType;
  /** A copy of someone's robot: rows can be looked at, and nothing can be changed. */
  isFollow?: boolean;
  isHideParams?: boolean;
  /** Asks for suggestions. With `onData` the editor applies them; with `apply` the screen hands them in. */
  aiParameters?: (onData?: (data: Suggestions) => void, apply?: boolean) => Promise<unknown> | void;
  /** Asks for suggestions for these sets, and hands them in. Without it there is no reset button. */
  resetParameters?: (hookName: HookName, sets: ParamsMap, done: () => void) => void;
}

/** What the `info` of either editor holds. */
export interface EditorInfo {
  /** Parameter sets by row. Each one that changes replaces the editor's own. */
  currIndicatorSignal?: ParamsMap;
  /** These rows are removed, one after the other. */
  delistedIndIds?: readonly SignalValueId[];
  period?: string;
  selectedSymbolInfo?: {c: number};
}

/** The same under the names that both editors share. */
export interface EditorInputs extends EditorProps, EditorInfo {
  /** A global condition is an entry condition of one indicator; `isRead` keeps it from being edited while it is off. */
  scene: OpenCloseType;
  /** Tree, details and selection are read at the start; the first two again after `resetEntryFactorIds`. */
  tree: ConditionTree;
  details?: DetailMap;
  selected?: number;
  /** The sets last used, by indicator name. */
  remembered?: ParamsMap;
  isRead?: boolean;
  symbolKind?: TRADE_TYPE;
  robots?: Position;
  onChange?: () => void;
  /** A tap chose another row. */
  onSelect?: () => void;
}
