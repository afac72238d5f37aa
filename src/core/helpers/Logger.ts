import {UtilTime} from './UtilTime';

type Owner = object | undefined;

/** Levelled lines on the console, with the time and the writer's tag. */
export class Logger {
  static readonly LEVEL_ALL = 0;
  static readonly LEVEL_DEBUG = 1;
  static readonly LEVEL_INFO = 2;
  static readonly LEVEL_WARN = 3;
  static readonly LEVEL_ERROR = 4;
  /** Messages below this level aren't written. */
  static logLevel = Logger.LEVEL_ALL;

  static Error(message: unknown, owner?: Owner): void {
    Logger.write(Logger.LEVEL_ERROR, '[ERROR]', message, owner);
  }

  static Warn(message: unknown, owner?: Owner): void {
    Logger.write(Logger.LEVEL_WARN, '[WARN]', message, owner);
  }

  static Info(message: unknown, owner?: Owner): void {
    Logger.write(Logger.LEVEL_INFO, '[INFO]', message, owner);
  }

  static Debug(message: unknown, owner?: Owner): void {
    Logger.write(Logger.LEVEL_DEBUG, '[DEBUG]', message, owner);
  }

  static get logTime(): string {
    return UtilTime.getTimeFullStrByTimeNum(Date.now());
  }

  static log(...values: unknown[]): void {
    console.log(values);
  }

  static println(...values: unknown[]): void {
    console.log(Logger.arrToString(values));
  }

  /** The values in one text. Objects would be unreadable in it: they get lines of their own. */
  static arrToString(values: unknown[]): unknown {
    if (values.length === 1) return values[0];
    let text = '';
    for (const value of values) {
      if (typeof value === 'object') console.log(value);
      else text += ` ${String(value)}`;
    }
    return text;
  }

  static trace = console.log;

  private static write(level: number, prefix: string, message: unknown, owner: Owner): void {
    if (Logger.logLevel > level) return;
    const tag = owner && Object.hasOwn(owner, 'TAG') ? `${(owner as {TAG?: unknown}).TAG} ` : '';
    console.log(`${prefix} ${Logger.logTime} ${tag}${String(message)}`);
  }
}
