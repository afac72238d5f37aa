/** Expression texts of the service, read back as condition trees. Nothing here raises an error. */
import {Logger} from '../core/helpers/Logger';
import {StringUtil} from '../net/StringUtil';
import {
  INIT_VALUE,
  newNodeKey,
  parseSignalID,
  parseValueChildId,
  parseValueType,
  ROW_PERMISSION_RELATION,
  RuleSideReverValue,
  ValueConst,
  type ConditionNode,
  type ConditionRowValues,
  type ConditionValue,
} from './conditionTree';
import {
  parseExpression,
  parseTokens,
  tokenise,
  type ExpressionNode,
  type OperandNode,
  type Token,
} from './expressionParser';

interface ParsedConditions {
  master?: ConditionNode;
  /** The further comparisons of the rows that stood in groups. */
  detail?: ConditionNode;
}

/** Joins main and detail text in the form that the service may write. */
const SERVER_JOINER = 'AND';

export function parseEnterExitExpressionEx(text?: string | null): ParsedConditions {
  if (!text || typeof text !== 'string') return {};
  if (text.includes(SERVER_JOINER)) {
    const [main, detail, more] = text.split(SERVER_JOINER);
    if (more === undefined) return {master: readPart(() => tokenise(main!)), detail: readPart(() => tokenise(detail!))};
    Logger.Error('A condition text has more than one detail part');
    return {};
  }
  try {
    const {main, details} = takeDetails(tokenise(text));
    return {master: readPart(() => main), detail: readPart(() => details)};
  } catch (error) {
    Logger.Error(`A condition text can't be read: ${error}`);
    return {};
  }
}

export const parseEnterExitExpression = (text?: string | null): ConditionNode | undefined =>
  parseEnterExitExpressionEx(text).master;

function readPart(tokens: () => Token[]): ConditionNode | undefined {
  try {
    const part = tokens();
    return part.length ? toNode(parseTokens(part)) : undefined;
  } catch (error) {
    Logger.Error(`A condition text can't be read: ${error}`);
    return undefined;
  }
}

const isMark = (token: Token, value: string) => token.type === 'mark' && token.value === value;

/**
 * Leaves the row of each group "[ row && detail row ]" in the text and collects the detail rows, joined as in
 * their groups. A group of another form stays, which puts the text outside the grammar.
 */
function takeDetails(tokens: Token[]): {main: Token[]; details: Token[]} {
  const main: Token[] = [];
  const details: Token[] = [];
  let joiner: Token | undefined;
  for (let start = 0; start < tokens.length; start += 1) {
    const end = isMark(tokens[start]!, '[') ? tokens.findIndex((token, at) => at > start && isMark(token, ']')) : -1;
    const group = end < 0 ? undefined : splitGroup(tokens.slice(start + 1, end));
    if (!group) {
      main.push(tokens[start]!);
      continue;
    }
    main.push(...group.row);
    details.push(...(joiner ? [joiner] : []), ...group.detail);
    joiner = group.joiner;
    start = end;
  }
  return {main, details};
}

function splitGroup(inside: Token[]): {row: Token[]; joiner: Token; detail: Token[]} | undefined {
  const joiners = inside.filter(({type}) => type === 'joiner');
  const at = inside.indexOf(joiners[0]!);
  if (joiners.length === 1 && at > 0 && at < inside.length - 1) {
    return {row: inside.slice(0, at), joiner: joiners[0]!, detail: inside.slice(at + 1)};
  }
  Logger.Error('A condition group must hold one row and one detail row');
  return undefined;
}

function toNode(expression: ExpressionNode): ConditionNode {
  if (expression.kind === 'comparison') {
    const rowValues = toRowValues(operandText(expression.left), operandText(expression.right), expression.operator);
    return {key: newNodeKey(), level: 0, disabled: false, rowValues};
  }
  const {operator, left, right, parenthesized} = expression;
  return {
    key: newNodeKey(),
    ...(parenthesized ? {extra: {parenthesized}} : {}),
    level: 0,
    type: operator === '&&' ? ROW_PERMISSION_RELATION.AND : ROW_PERMISSION_RELATION.OR,
    children: [toNode(left), toNode(right)],
  };
}

function operandText(operand: OperandNode): string {
  if (operand.kind === 'call') return operand.argument;
  // Any other text could be read, but not written again.
  if (operand.kind === 'literal' && /^\w*$/.test(operand.value)) return operand.value;
  throw new SyntaxError('An operand is a side or an indicator');
}

function toRowValues(left: string, right: string, op: string): ConditionRowValues {
  if (op !== '==' && op !== '!=') throw new SyntaxError(`No comparison of conditions: ${op}`);
  const rightValue = toValue(right);
  const namesIndicator = rightValue.type === ValueConst.INDICATORID_TYPE;
  return {
    leftValue: {...toValue(left), childId: parseValueChildId(left)},
    rightValue: {...rightValue, parentId: namesIndicator ? rightValue.id : ''},
    op,
  };
}

function toValue(text: string): ConditionValue {
  const side = Object.hasOwn(RuleSideReverValue, text) ? String(RuleSideReverValue[text]) : undefined;
  return side === undefined
    ? {...INIT_VALUE, type: parseValueType(text), value: String(parseSignalID(text)), id: text}
    : {...INIT_VALUE, type: ValueConst.FUTURESIDE_TYPE, value: side, id: side};
}

/** A rule over two parameters, such as "fastLength < slowLength"; empty names for any other text. */
export function parseRulerRegStr(rule?: string | null): {leftVal: string; rightVal: string; operator: string} {
  const expression = rule ? parseExpression(rule) : undefined;
  if (expression?.kind !== 'comparison' || expression.left.kind !== 'name' || expression.right.kind !== 'name') {
    return {leftVal: '', rightVal: '', operator: ''};
  }
  return {leftVal: expression.left.name, rightVal: expression.right.name, operator: expression.operator};
}

type Literal = string | number | boolean;

function literalOf(operand: OperandNode): Literal | undefined {
  if (operand.kind !== 'name') return operand.kind === 'literal' ? operand.value : undefined;
  if (operand.name === 'true' || operand.name === 'false') return operand.name === 'true';
  return StringUtil.isNumeric(operand.name) ? Number(operand.name) : undefined;
}

/** A rule such as `mode == 2`, which says when a parameter is shown or fixed; an empty name for any other text. */
export function parseRulerVisibleReadStr(rule: string): {leftVal: string; rightVal?: Literal; operator: string} {
  const expression = parseExpression(rule);
  if (expression?.kind !== 'comparison' || expression.left.kind !== 'name') return {leftVal: '', operator: ''};
  return {leftVal: expression.left.name, rightVal: literalOf(expression.right), operator: expression.operator};
}
