export interface StackFrame {
  methodName: string;
  file: string;
  lineNumber: number;
  column: number;
}

/** Released phone code tells addresses in place of columns, and its files may lie in folders with blanks. */
const FRAME = /^\s*at (?:(.*?) \()?(?:address at )?(\S.*?):(\d+):(\d+)\)?$/;

/** The engine's own code, which says nothing about the app's. */
const ENGINE = 'InternalBytecode.js';

/** The frames of an error's stack, in the forms that the phones' engine and most browsers write them. */
export function stackFrames(error: unknown): StackFrame[] {
  const stack = error instanceof Error ? (error.stack ?? '') : '';
  return stack.split('\n').flatMap((line) => {
    const frame = FRAME.exec(line);
    if (!frame || frame[2] === ENGINE) return [];
    const [, methodName = '<anonymous>', file = '', lineNumber, column] = frame;
    return [{methodName, file, lineNumber: Number(lineNumber), column: Number(column)}];
  });
}
