export interface StackFrame {
  methodName: string;
  file: string;
  lineNumber: number;
  column: number;
}

const FRAME = /^\s*at (?:(.*?) \()?([^()\s]+?):(\d+):(\d+)\)?$/;

/** The frames of an error's stack, in the form that the phone's engine and most browsers write them. */
export function stackFrames(error: unknown): StackFrame[] {
  const stack = error instanceof Error ? (error.stack ?? '') : '';
  return stack.split('\n').flatMap((line) => {
    const frame = FRAME.exec(line);
    if (!frame) return [];
    const [, methodName = '<anonymous>', file = '', lineNumber, column] = frame;
    return [{methodName, file, lineNumber: Number(lineNumber), column: Number(column)}];
  });
}
