import {createRef, useImperativeHandle, useMemo, type Ref, type RefObject} from 'react';
import type {ScrollView} from 'react-native';

import type {ParamsMap} from '../../model/signals/signalRecords';
import {OpenCloseType, type ConditionTree} from '../conditionTree';
import type {DetailMap} from '../conditionWriter';
import type {Position} from '../params/paramTexts';
import {ConditionSection, EditorHandle, useIndicatorMulti} from './ConditionSection';
import type {EditorInfo, EditorInputs, EditorProps} from './editorInputs';

export class ExitIndicatorHandle extends EditorHandle {
  /** The row of chips. */
  readonly exitTabRef = createRef<ScrollView>();

  getInfo = (): {exitParams: ParamsMap; exitExpr: string} => ({
    exitParams: this.editor.params,
    exitExpr: this.editor.expression,
  });

  get exitFactorIds(): NonNullable<ConditionTree> {
    return this.editor.condition.tree;
  }

  get exitFactorIdsDetail(): DetailMap {
    return this.editor.condition.details;
  }
}

export interface ExitIndicatorProps extends EditorProps {
  ref?: Ref<ExitIndicatorHandle>;
  info: EditorInfo & {
    exitFactorIds: ConditionTree;
    exitFactorIdsDetail?: DetailMap;
    selectedExitTabIndex?: number;
    saveExitParams?: ParamsMap;
    /** The running robot, for target prices. */
    robots?: Position;
  };
  isRead?: boolean;
  /** The screen's scroll view, at whose end the editor stands. */
  scrollViewRef?: RefObject<Pick<ScrollView, 'scrollToEnd'> | null>;
  /** Told after each change, and once after opening. */
  callBack?: () => void;
}

/** Edits the condition on which a position is closed. */
export function ExitIndicator({ref, info, callBack, scrollViewRef, ...props}: ExitIndicatorProps) {
  const inputs: EditorInputs = {
    ...props,
    ...info,
    scene: OpenCloseType.CLOSE,
    tree: info.exitFactorIds,
    details: info.exitFactorIdsDetail,
    selected: info.selectedExitTabIndex,
    remembered: info.saveExitParams,
    onChange: callBack,
    // Waits until the row's parameters are drawn, as they change the page's height.
    onSelect: () => setTimeout(() => scrollViewRef?.current?.scrollToEnd(), 50),
  };
  const editor = useIndicatorMulti(inputs);
  const handle = useMemo(() => new ExitIndicatorHandle(editor), [editor]);
  useImperativeHandle(ref, () => handle, [handle]);
  return <ConditionSection editor={editor} inputs={inputs} chipsRef={handle.exitTabRef} />;
}
