import {EventProtocol} from './EventProtocol';
import {Logger} from './helpers/Logger';

/** A link of a model's chain; its `exec` may end the walk by returning `BaseModel.STOP_PROPAGATION`. */
interface Executor {
  exec?(first?: unknown, second?: unknown): unknown;
}

type SwitchHandler = (this: BaseModel, ...values: any[]) => unknown;

/** Base of the central model: named handlers, and a chain of executors. */
export class BaseModel extends EventProtocol {
  static readonly STOP_PROPAGATION = 99;

  /** Names the model in warnings. */
  modulename = '';
  _excuteList: Executor[] = [];
  SWITCH: Record<string, SwitchHandler | undefined> = {};

  registerSwitchEvent(name: string, handler: SwitchHandler): void {
    this.SWITCH[name] = handler;
  }

  removeSwitchEvent(name: string): void {
    delete this.SWITCH[name];
  }

  execSwitchEvent(name: string, ...values: unknown[]): boolean {
    const handler = this.SWITCH[name];
    if (!handler) {
      Logger.Warn(`BaseModel:execSwitchEvent 事件处理遗失:${name}`);
      return false;
    }
    handler.apply(this, values);
    return true;
  }

  execSwitcFunc(handler: ((...values: any[]) => unknown) | null | undefined, values: unknown[] = []): void {
    handler?.(...values);
  }

  isExcuteExist(executor: Executor): boolean {
    return this._excuteList.includes(executor);
  }

  addExcute(executor: Executor): boolean {
    if (this.isExcuteExist(executor)) {
      Logger.Warn(`已经存在 isExcuteExist:${this.modulename}`);
      return false;
    }
    this._excuteList.push(executor);
    return true;
  }

  /** The executors that were taken out: the one given, or none. */
  removeExcute(executor: Executor): Executor[] {
    const index = this._excuteList.indexOf(executor);
    return index < 0 ? [] : this._excuteList.splice(index, 1);
  }

  /** False when the function threw; the error is logged. */
  pcall_msg(action: () => void): boolean {
    try {
      action();
      return true;
    } catch (error) {
      Logger.Error(`pcall_msg:${error}`);
      return false;
    }
  }

  /** Runs the chain in order. An executor that fails doesn't hold up the next one. */
  exec(first?: unknown, second?: unknown): true {
    for (const executor of [...this._excuteList]) {
      let outcome: unknown;
      const succeeded = this.pcall_msg(() => {
        outcome = executor?.exec?.(first, second);
      });
      if (!succeeded) Logger.Error(`BaseModel:exec()${executor},${this.modulename},${this._excuteList.length}`);
      if (outcome === BaseModel.STOP_PROPAGATION) break;
    }
    return true;
  }
}
