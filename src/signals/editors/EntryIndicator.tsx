/*
 * Turns the fields of an entry condition into the common inputs of an indicator editor, draws that
 * editor and hands its parent a handle to it. Edits live in the editor, not in `info`, so a parent
 * such as `EditorPair` reads the present condition and parameters through the handle.
 */
import {createRef, useImperativeHandle, useMemo, type Ref} from 'react';
import type {ScrollView} from 'react-native';

import type {TRADE_TYPE} from '../../core/tables/enums';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {OpenCloseType, type ConditionTree} from '../conditionTree';
import type {DetailMap} from '../conditionWriter';
import {ConditionSection, EditorHandle, useIndicatorMulti} from './ConditionSection';
import type {EditorInfo, EditorInputs, EditorProps} from './editorInputs';

export class EntryIndicatorHandle extends EditorHandle {
  /** The row of chips. */
  readonly entryScrowviewRef = createRef<ScrollView>();

  /**
   * Reads the editor when called, so a result taken before an edit has to be fetched again.
   */
  getInfo = (): {enterParams: ParamsMap; enterExpr: string} => ({
    enterParams: this.editor.params,
    enterExpr: this.editor.expression,
  });

  get entryFactorIds(): NonNullable<ConditionTree> {
    return this.editor.condition.tree;
  }

  get entryFactorIdsDetail(): DetailMap {
    return this.editor.condition.details;
  }
}

export interface EntryIndicatorProps extends EditorProps {
  ref?: Ref<EntryIndicatorHandle>;
  info: EditorInfo & {
    entryFactorIds: ConditionTree;
    entryFactorIdsDetail?: DetailMap;
    selectedEntryTabIndex?: number;
    saveEntryParams?: ParamsMap;
    isRead?: boolean;
  };
  symbolKind?: TRADE_TYPE;
  /** The condition of a global strategy, which has one indicator. */
  isGlobal?: boolean;
  /** Told after each change, and once after opening. */
  callFunction?: () => void;
}

/** Edits the condition on which a position is opened. */
export function EntryIndicator({ref, info, callFunction, isGlobal, ...props}: EntryIndicatorProps) {
  // Later keys win: a field of `info` replaces a prop of the same name, even with undefined, and
  // the keys written out here replace both.
  const inputs: EditorInputs = {
    ...props,
    ...info,
    scene: isGlobal ? OpenCloseType.GLOBAL : OpenCloseType.OPEN,
    tree: info.entryFactorIds,
    details: info.entryFactorIdsDetail,
    selected: info.selectedEntryTabIndex,
    remembered: info.saveEntryParams,
    onChange: callFunction,
  };
  const editor = useIndicatorMulti(inputs);
  // Stays the same object while the editor does, which also keeps the chips' ref attached between
  // renders.
  const handle = useMemo(() => new EntryIndicatorHandle(editor), [editor]);
  // The parent's ref is null until this has mounted and again after it unmounts.
  useImperativeHandle(ref, () => handle, [handle]);
  return <ConditionSection editor={editor} inputs={inputs} chipsRef={handle.entryScrowviewRef} />;
}
