import {useCallback, useLayoutEffect, useState, type Ref} from 'react';
import {StyleSheet, View, type ScrollView} from 'react-native';

import {useAppSelector} from '../../core/store/hooks';
import {getDefaultParams} from '../../core/store/slices/indicatorFactor';
import {TRADE_TYPE} from '../../core/tables/enums';
import {LANAGER_STR} from '../../i18n/lookup';
import type {ParamsMap} from '../../model/signals/signalRecords';
import {SvgImg} from '../../ui/images/SvgImg';
import {IconButton} from '../../ui/kit/IconButton';
import {Touchable} from '../../ui/kit/Touchable';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {useWatched} from '../../ui/Watched';
import type {ConditionRow, SignalValueId} from '../conditionTree';
import {getCurrIndRightColor, getIndicatorNameById} from '../indicatorNames';
import type {OpenQuestion} from '../OpenQuestion';
import type {ParamSet} from '../params/descriptors';
import {MultiIndicatorParams, type ParamsHandle} from '../params/MultiIndicatorParams';
import {Footnote, LabelledRow, ValueBox} from '../params/rowParts';
import {comparisonOf} from './comparison';
import {ConditionChips} from './ConditionChips';
import {ConditionEditor} from './ConditionEditor';
import type {EditorInputs} from './editorInputs';
import type {OwnParams} from './ParameterSets';

/** The editor of a screen's condition, which follows the screen's inputs and the catalogue. */
export function useIndicatorMulti(inputs: EditorInputs): ConditionEditor {
  const defaults = useAppSelector(getDefaultParams);
  const [editor] = useState(() => new ConditionEditor(inputs, defaults));
  useLayoutEffect(() => editor.open(), [editor]);
  useLayoutEffect(() => editor.follow(inputs, defaults));
  return editor;
}

/** What both editors offer their screen. The getters give the present values. */
export class EditorHandle {
  constructor(protected readonly editor: ConditionEditor) {}

  /** True when the condition must not be sent; the person has been told why. */
  inValid = (): boolean => this.editor.inValid();
  /**
   * Lets the next new tree and details among the inputs replace the editor's own. What that changes out of sight is
   * `unseen`, unless the form is only opening.
   */
  resetEntryFactorIds = (isOpening?: boolean): void => this.editor.resetEntryFactorIds(isOpening);
  /** What the reset button does. */
  handleParameters = (done?: () => void): void => this.editor.handleParameters(done);
  SetSelectedIndex = (index: number): void => this.editor.SetSelectedIndex(index);
  /**
   * For suggestions that the screen hands in itself: call it as the request leaves, and pass the reply's sets through
   * what it gives. That puts back what people have set, but for the rows that they reset.
   */
  guardEdits = (resets?: readonly SignalValueId[]): ((suggested: ParamsMap) => ParamsMap) =>
    this.editor.guardEdits(resets);
  /** What people have set, for the next form that starts with these parameters. */
  get own(): OwnParams {
    return this.editor.own;
  }

  get currIndicatorSignal(): ParamsMap {
    return this.editor.sets.map;
  }

  hasOwnSet = (id: SignalValueId): boolean => this.editor.hasOwnSet(id);

  /** Whether people have changed anything since the editor was opened. */
  get isEdited(): boolean {
    return this.editor.isEdited;
  }

  /** The pair or the timeframe has changed: asks anew for the percentages that the service works out. */
  askForPercentages = (): void => this.editor.askForPercentages();
  /** Has a finished edit ask at once. Gives the question for suggestions, which may be open then. */
  endEdit = (): OpenQuestion => this.editor.endEdit();
  /** What has changed out of sight. */
  get unread(): Pick<ConditionEditor['unread'], 'setCovered' | 'tapped' | 'forget'> {
    return this.editor.unread;
  }

  /** The rows with parameters that nobody can have read. */
  get unseen(): SignalValueId[] {
    return this.editor.unseen;
  }

  get selectedIndex(): number {
    return this.editor.selectedIndex;
  }

  /** The inputs of the selected row by parameter key. */
  get textInputRef(): ParamsHandle['textInputRef'] {
    return this.editor.view?.textInputRef ?? {};
  }
}

interface SectionProps {
  editor: ConditionEditor;
  inputs: EditorInputs;
}

/** A condition's title, its chips, and the comparison and the parameters of the selected row. */
export function ConditionSection({editor, inputs, chipsRef}: SectionProps & {chipsRef: Ref<ScrollView>}) {
  const colours = useColours();
  const {tree} = useWatched(editor, () => editor.condition);
  const selectedIndex = useWatched(editor, () => editor.selectedIndex);
  const row = editor.rows[selectedIndex];
  const title = LANAGER_STR(editor.scene.title);
  return (
    <View role="group" aria-label={title} style={styles.section}>
      <LabelledRow label={title} help={helpOf(editor)} style={styles.title}>
        {inputs.resetParameters && row && (
          <IconButton
            icon="restore"
            size={22}
            iconColor={colours.primary}
            aria-label={LANAGER_STR('signal_reset_parameters')}
            onPress={() => editor.mayEdit() && editor.handleParameters()}
            style={styles.reset}
          />
        )}
      </LabelledRow>
      <ConditionChips
        ref={chipsRef}
        {...{tree, selectedIndex}}
        onSelect={editor.select}
        onJoiner={editor.changeJoiner}
        onDelete={editor.isGlobal ? undefined : editor.deleteSelected}
        end={
          <Touchable aria-label={LANAGER_STR('signal_add', title)} onPress={editor.add} style={styles.add}>
            <SvgImg source="my_plus2" style={styles.plus} />
          </Touchable>
        }
      />
      {row && !editor.isGlobal && <ComparisonRow {...{editor, inputs, row}} />}
      {row && (
        <View>
          <RowParameters key={row.leftValue.id} {...{editor, inputs, row}} />
          {editor.isGlobal && inputs.isRead && <OffCover editor={editor} />}
        </View>
      )}
    </View>
  );
}

function helpOf({scene}: ConditionEditor): string | undefined {
  return scene.title === 'backtest_order_letter' ? undefined : LANAGER_STR(`${scene.title}_desc`);
}

/** Takes the taps on the parameters of a condition that is off, and says why. */
const OffCover = ({editor}: {editor: ConditionEditor}) => (
  <Touchable aria-label={LANAGER_STR('signal_none')} onPress={editor.mayEdit} style={StyleSheet.absoluteFill}>
    <View />
  </Touchable>
);

function ComparisonRow({editor, inputs, row}: SectionProps & {row: ConditionRow}) {
  const colours = useColours();
  const {scene, symbolKind, isFollow, isHideParams} = inputs;
  const comparison = comparisonOf(row, scene, isHideParams, editor.condition.details[row.leftValue.id]);
  if (!comparison) return null;
  const label = LANAGER_STR('signal_custom_andor');
  const help = symbolKind === TRADE_TYPE.FUTURES ? 'signal_custom_andor_help' : 'signal_custom_andor_help_spot';
  const canChange = editor.canCompare(inputs);
  return (
    <>
      <LabelledRow label={label} help={LANAGER_STR(help)}>
        <Text style={[styles.sign, {color: colours.lv1_title}]}>{comparison.sign}</Text>
        <ValueBox
          label={label}
          value={comparison.text}
          color={isHideParams ? undefined : getCurrIndRightColor(row.rightValue, editor.rows)}
          isShaded={isFollow}
          hasArrow={canChange}
          onPress={canChange || isFollow ? editor.changeComparison : undefined}
        />
      </LabelledRow>
      {comparison.all && <Footnote>{comparison.all}</Footnote>}
    </>
  );
}

function RowParameters({editor, inputs, row}: SectionProps & {row: ConditionRow}) {
  const {windowType, isFollow, isHideParams, period, robots, selectedSymbolInfo} = inputs;
  // The parameters of a global condition can be reset even while it is off.
  const isRead = inputs.isRead && !editor.isGlobal;
  const {id, value} = row.leftValue;
  const defaultParams = useAppSelector(getDefaultParams);
  const info = useWatched(editor, () => editor.shownSet);
  const edit = useCallback((set: ParamSet, name?: string) => editor.edit(id, set, name), [editor, id]);
  const suggest = useCallback(() => editor.__aiParameters(id), [editor, id]);
  const hold = useCallback((view: ParamsHandle | null) => editor.holdView(id, view), [editor, id]);
  const indicatorName = getIndicatorNameById(value);
  if (!indicatorName) return null;
  return (
    <MultiIndicatorParams
      ref={hold}
      {...{indicatorName, defaultParams, info, period, robots, selectedSymbolInfo}}
      {...{windowType, isFollow, isHideParams, isRead}}
      indicatorID={Number(value)}
      refusedTexts={editor.refusedTextsOf(id)}
      openClose={editor.paramsScene}
      triggerStatus={editor.isGlobal ? 1 : undefined}
      isRefresh
      refreshCall={edit}
      aiParameters={inputs.aiParameters && suggest}
      resetParameters={editor.__resetParameters}
    />
  );
}

const styles = StyleSheet.create({
  section: {paddingHorizontal: 16, paddingBottom: 8},
  title: {fontSize: 16, fontWeight: 'bold'},
  reset: {marginEnd: -10},
  add: {width: 36, height: 32, alignItems: 'center', justifyContent: 'center'},
  plus: {width: 26, height: 26},
  sign: {fontSize: 16, fontWeight: 'bold'},
});
