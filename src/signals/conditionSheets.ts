/** The sheets on which a joiner of a condition tree is chosen. */
import {LANAGER_STR} from '../i18n/lookup';
import {ActionSheet} from '../ui/ActionSheet';
import type {JoinerChoice, JoinerDescription} from './conditionEdits';
import {
  REVER_ROW_PERMISSION_RELATION_TEXT,
  ROW_PERMISSION_RELATION,
  ROW_PERMISSION_RELATION_TEXT,
} from './conditionTree';

const RELATIONS = [
  ROW_PERMISSION_RELATION_TEXT[ROW_PERMISSION_RELATION.AND]!,
  ROW_PERMISSION_RELATION_TEXT[ROW_PERMISSION_RELATION.OR]!,
];
const PRIORITY = RELATIONS.length;

const relationAt = (index: number) => REVER_ROW_PERMISSION_RELATION_TEXT[RELATIONS[index] ?? ''];

/** Asks for the relation of a joiner; tells it only when the other one was picked. */
export function showConditionOp(
  type: ROW_PERMISSION_RELATION,
  onChange: (type: ROW_PERMISSION_RELATION) => void,
): void {
  ActionSheet.showActionSheetWithOptions(
    {
      options: [...RELATIONS, LANAGER_STR('common_cancel')],
      cancelButtonIndex: RELATIONS.length,
      selectButtonIndex: RELATIONS.indexOf(ROW_PERMISSION_RELATION_TEXT[type]!),
    },
    (index: unknown) => {
      const picked = typeof index === 'number' ? relationAt(index) : undefined;
      if (picked && picked !== type) onChange(picked);
    },
  );
}

/** Keeps only the newer one when both relations are chosen; the priority entry stays as it was. */
function withOneRelation(selection: number[], previous: number[]): number[] | false {
  const relations = selection.filter((index) => index !== PRIORITY);
  if (relations.length < 2) return false;
  const picked = relations.find((index) => !previous.includes(index)) ?? relations.at(-1)!;
  return previous.includes(PRIORITY) ? [PRIORITY, picked] : [picked];
}

/** Asks for the relation of a joiner among three rows, and whether brackets stand around its two rows. */
export function showMultiContitionOp(
  type: ROW_PERMISSION_RELATION,
  joiner: Pick<JoinerDescription, 'priority'>,
  onChange: (choice: JoinerChoice) => void,
): void {
  const current = RELATIONS.indexOf(ROW_PERMISSION_RELATION_TEXT[type]!);
  ActionSheet.showActionSheetWithOptions(
    {
      options: [...RELATIONS, LANAGER_STR('signal_priority')],
      selectButtonIndexs: joiner.priority ? [current, PRIORITY] : [current],
      minSelect: 1,
      maxSelect: 2,
      multiOkCancel: true,
      selectInvalid: withOneRelation,
    },
    (answer: unknown, selection: number[] = []) => {
      if (answer !== 'confirm' || !selection.length) return;
      const priority = selection.includes(PRIORITY);
      if (selection.includes(current) && priority === joiner.priority) return;
      const picked = selection.find((index) => index !== PRIORITY);
      onChange({op: picked === undefined ? -1 : relationAt(picked)!, priority});
    },
  );
}
