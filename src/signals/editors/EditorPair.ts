import {createRef} from 'react';
import {Keyboard} from 'react-native';

import {OpenCloseType, parseIndicatorArr, type ConditionTree} from '../conditionTree';
import type {Answer, OpenQuestion} from '../OpenQuestion';
import {keepsRules} from '../parameterRules';
import type {HookName} from './editorInputs';
import type {EntryIndicatorHandle} from './EntryIndicator';
import type {ExitIndicatorHandle} from './ExitIndicator';

export const nextTurn = () => new Promise<void>((resolve) => setTimeout(resolve, 0));

/** The entry and the exit editor of a form. A part of a condition is named as in `changedParts`. */
export class EditorPair {
  readonly entry = createRef<EntryIndicatorHandle>();
  readonly exit = createRef<ExitIndicatorHandle>();

  getInfo() {
    return {...this.entry.current!.getInfo(), ...this.exit.current!.getInfo()};
  }

  /** The person has changed something here since the form was opened. */
  get isEdited(): boolean {
    return Boolean(this.entry.current?.isEdited || this.exit.current?.isEdited);
  }

  /** Whether both keep the rules between two parameters of an indicator. A broken one is told. */
  checkEntryExitValid(): boolean {
    const [entry, exit] = [this.entry.current!, this.exit.current!];
    const isEntryKept = keepsRules(entry, entry.entryFactorIds, OpenCloseType.OPEN);
    return keepsRules(exit, exit.exitFactorIds, OpenCloseType.CLOSE) && isEntryKept;
  }

  /** Ends the edit in progress. An input tells its end a turn later, and the editor hears of it in the one after. */
  async endEdit(): Promise<void> {
    Keyboard.dismiss();
    await nextTurn();
    await nextTurn();
  }

  /**
   * Waits for the answers to these questions and to those of the editors: what the service works out of an edit is outdated
   * until then. `during` covers the screen.
   */
  async answered(
    during: (answers: () => Promise<Answer[]>) => Promise<Answer[] | void>,
    ...others: OpenQuestion[]
  ): Promise<Answer> {
    const asked = [this.entry, this.exit].flatMap(({current}) => current?.endEdit() ?? []);
    const open = [...asked, ...others].filter(({isOpen}) => isOpen);
    if (open.length === 0) return true;
    const answers = await during(() => Promise.all(open.map((question) => question.answered())));
    // The editors take over what they are handed once they are drawn.
    await nextTurn();
    if (!answers || answers.includes(undefined)) return undefined;
    return answers.every(Boolean);
  }

  private get editors() {
    const [entry, exit] = [this.entry.current!, this.exit.current!];
    const partsOf = (name: HookName, tree: ConditionTree) =>
      parseIndicatorArr(tree).map(({leftValue}) => `${name}.${leftValue.id}`);
    return [
      {editor: entry, parts: partsOf('enterParams', entry.entryFactorIds)},
      {editor: exit, parts: partsOf('exitParams', exit.exitFactorIds)},
    ];
  }

  /** Call this and the next one as those of `Unread`. */
  setCovered(isCovered: boolean): void {
    for (const {current} of [this.entry, this.exit]) current?.unread.setCovered(isCovered);
  }

  tapped(): void {
    for (const {current} of [this.entry, this.exit]) current?.unread.tapped();
  }

  forget(): void {
    for (const {current} of [this.entry, this.exit]) current?.unread.forget();
  }

  /** The parts that nobody can have read, as they have changed out of sight. */
  get unseen(): string[] {
    const [entry, exit] = [this.entry.current!, this.exit.current!];
    return [...entry.unseen.map((id) => `enterParams.${id}`), ...exit.unseen.map((id) => `exitParams.${id}`)];
  }

  /**
   * Brings the first indicator of each editor forward that is among these parts. One that is in front already stays there:
   * it may have changed a moment ago. The others come forward at the next tap.
   */
  select(wanted: string[]): void {
    for (const {editor, parts} of this.editors) {
      if (wanted.includes(parts[editor.selectedIndex] ?? '')) continue;
      const row = parts.findIndex((part) => wanted.includes(part));
      if (row >= 0) editor.SetSelectedIndex(row);
    }
  }
}
