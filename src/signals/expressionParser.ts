/**
 * A parser for the condition and rule texts of the service: comparisons joined by "&&" and "||", with
 * brackets. "&&" binds more tightly than "||", comparisons more tightly than both, and equal joiners
 * group from the left.
 */

interface CallNode {
  kind: 'call';
  name: string;
  argument: string;
}
interface NameNode {
  kind: 'name';
  name: string;
}
interface LiteralNode {
  kind: 'literal';
  value: string;
}
export type OperandNode = CallNode | NameNode | LiteralNode;

interface ComparisonNode {
  kind: 'comparison';
  operator: string;
  left: OperandNode;
  right: OperandNode;
}

interface LogicalNode {
  kind: 'logical';
  operator: '&&' | '||';
  left: ExpressionNode;
  right: ExpressionNode;
  /** The text had brackets around this expression. */
  parenthesized?: boolean;
}

export type ExpressionNode = ComparisonNode | LogicalNode;

export interface Token {
  type: 'word' | 'text' | 'joiner' | 'comparison' | 'mark';
  value: string;
}

const TOKEN =
  /\s*(?:(?<word>-?[\w$.]+)|"(?<double>[^"]*)"|'(?<single>[^']*)'|(?<joiner>&&|\|\|)|(?<comparison>[=!]==?|[<>]=?)|(?<mark>[()[\]]))\s*/y;

/** The tokens of a text. Raises an error at anything that the grammar doesn't know. */
export function tokenise(text: string): Token[] {
  const tokens: Token[] = [];
  TOKEN.lastIndex = 0;
  for (let position = 0; position < text.length; position = TOKEN.lastIndex) {
    const groups = TOKEN.exec(text)?.groups;
    if (!groups) throw new SyntaxError(`Unexpected "${text[position]}" at ${position}`);
    const {word, double, single, joiner, comparison, mark} = groups;
    if (word !== undefined) tokens.push({type: 'word', value: word});
    else if (joiner !== undefined) tokens.push({type: 'joiner', value: joiner});
    else if (comparison !== undefined) tokens.push({type: 'comparison', value: comparison});
    else if (mark !== undefined) tokens.push({type: 'mark', value: mark});
    else tokens.push({type: 'text', value: double ?? single ?? ''});
  }
  return tokens;
}

/** Reads tokens as one expression. Raises an error at a text outside the grammar. */
export function parseTokens(tokens: readonly Token[]): ExpressionNode {
  let position = 0;

  const isNext = (value: string, type: Token['type'] = 'mark') =>
    tokens[position]?.type === type && tokens[position]?.value === value;

  function take(type: Token['type'], value?: string): string {
    const token = tokens[position];
    if (token?.type !== type || (value !== undefined && token.value !== value)) {
      throw new SyntaxError(`Expected ${value ?? type}, found ${token?.value ?? 'the end'}`);
    }
    position += 1;
    return token.value;
  }

  function joined(operator: '&&' | '||', part: () => ExpressionNode): ExpressionNode {
    let left = part();
    while (isNext(operator, 'joiner')) {
      position += 1;
      left = {kind: 'logical', operator, left, right: part()};
    }
    return left;
  }

  const either = (): ExpressionNode => joined('||', () => joined('&&', term));

  function term(): ExpressionNode {
    if (!isNext('(')) return comparison();
    position += 1;
    const inner = either();
    take('mark', ')');
    return inner.kind === 'logical' ? {...inner, parenthesized: true} : inner;
  }

  function comparison(): ComparisonNode {
    const left = operand();
    const operator = take('comparison');
    return {kind: 'comparison', operator, left, right: operand()};
  }

  function operand(): OperandNode {
    if (tokens[position]?.type === 'text') return {kind: 'literal', value: take('text')};
    const name = take('word');
    if (!isNext('(')) return {kind: 'name', name};
    position += 1;
    const argument = take('word');
    take('mark', ')');
    return {kind: 'call', name, argument};
  }

  const expression = either();
  if (position < tokens.length) throw new SyntaxError(`Unexpected ${tokens[position]!.value}`);
  return expression;
}

/** The expression of a text; nothing for a text outside the grammar. */
export function parseExpression(text: string): ExpressionNode | undefined {
  try {
    return parseTokens(tokenise(text));
  } catch {
    return undefined;
  }
}
