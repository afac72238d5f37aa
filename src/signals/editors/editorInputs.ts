import type {StrategyWindowType, TRADE_TYPE} from '../../core/tables/enums';
import type {ParamsMap} from '../../model/signals/signalRecords';
import type {ConditionTree, OpenCloseType, SignalValueId} from '../conditionTree';
import type {DetailMap} from '../conditionWriter';
import type {Position} from '../params/paramTexts';
import type {OwnParams} from './ParameterSets';

export type HookName = 'enterParams' | 'exitParams';

/** The service's suggestions for both conditions. */
export type Suggestions = Partial<Record<HookName, ParamsMap>>;

/** What a screen gives either editor. */
export interface EditorProps {
  windowType?: StrategyWindowType;
  /** A copy of someone's robot: rows can be looked at, and nothing can be changed. */
  isFollow?: boolean;
  isHideParams?: boolean;
  /** Asks for suggestions, of which the editor takes those that it wants. Gives `false` when the service refuses any. */
  aiParameters?: (onData: (data: Suggestions) => void) => Promise<unknown> | void;
  /** Asks for suggestions for these rows with these sets, and hands them in. Without it there is no reset button. */
  resetParameters?: (hookName: HookName, sets: ParamsMap, done: () => void) => void;
}

/** What the `info` of either editor holds. */
export interface EditorInfo {
  /** Parameter sets by row. Each one that changes replaces the editor's own. */
  currIndicatorSignal?: ParamsMap;
  /** These rows are removed, one after the other. */
  delistedIndIds?: readonly SignalValueId[];
  /** Read at the start: the parameters that people have set earlier, which no suggestion changes. */
  own?: OwnParams;
  /** The pairs that the condition is for. A fixed price is emptied when they change, and allowed for one pair only. */
  symbols?: readonly string[];
  /** Read at the start: the pairs that the sets were made for, where they may have been others. */
  pricedFor?: string;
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
