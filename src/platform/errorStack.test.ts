/*
 * Puts one line at a time into a made-up stack and compares the fields that `stackFrames` reads
 * from it. Rows that expect an empty text are lines that must give no frame: native calls, the
 * engine's own file, skipped frames and the message.
 */
import {stackFrames} from './errorStack';

/**
 * The blank in this path matters: a pattern that ended the file name at a blank would lose these
 * frames.
 */
const FILES = '/var/mobile/Library/Application Support/.expo-internal';

test.each([
  ['    at onPress (address at index.android.bundle:1:190)', 'onPress index.android.bundle 1 190'],
  [`    at anonymous (address at ${FILES}/5f.bundle:1:7)`, `anonymous ${FILES}/5f.bundle 1 7`],
  [
    '    at async save (http://10.0.2.2:8081/index.bundle?platform=android:12:3)',
    'async save http://10.0.2.2:8081/index.bundle?platform=android 12 3',
  ],
  ['    at https://app.test/main.js:4:5', '<anonymous> https://app.test/main.js 4 5'],
  ['    at forEach (native)', ''],
  ['    at apply (address at InternalBytecode.js:1:1296)', ''],
  ['    ... skipping 12 frames', ''],
  ['TypeError: undefined is not a function', ''],
])('reads the line %j of a stack', (line, frame) => {
  const error = Object.assign(new Error('x'), {stack: `Error: x\n${line}`});
  const read = stackFrames(error).map(({methodName, file, lineNumber, column}) => [
    methodName,
    file,
    lineNumber,
    column,
  ]);
  // No frames join to an empty text, so a dropped line and a read one are compared the same way.
  expect(read.flat().join(' ')).toBe(frame);
});
