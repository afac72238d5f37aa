import {useEffect, useState} from 'react';

import {add} from '../core/helpers/decimals';
import {store} from '../core/registry';
import {LANAGER_STR} from '../i18n/lookup';
import {selectTimeArr} from '../model/signals/indicatorTables';
import {ActionSheet} from '../ui/ActionSheet';

type Timer = ReturnType<typeof setTimeout>;

/** Holds one delayed action: a new one takes the place of the waiting one. */
export class DelaySlot {
  private timer: Timer | undefined = undefined;
  private action = () => {};

  run(action: () => void, delay: number): void {
    this.clear();
    this.action = action;
    this.timer = setTimeout(() => this.flush(), delay);
  }

  /** Runs what waits at once. */
  flush(): void {
    if (!this.isWaiting) return;
    this.clear();
    this.action();
  }

  get isWaiting(): boolean {
    return this.timer !== undefined;
  }

  clear(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }
}

/** What a signal form needs besides its state; each screen has its own. */
export class SignalTools {
  private readonly data = new DelaySlot();
  private readonly state = new DelaySlot();

  debounceUpdateData = (action: () => void, delay = 1000): void => this.data.run(action, delay);
  clearUpdateData = (): void => this.data.clear();
  debounceUpdateStore = (action: () => void): void => this.state.run(action, 500);

  /** Sets a flag until the delay has passed since the last call; the caller owns the slot. */
  debounce = (setFlag: (flag: boolean) => void, slot: DelaySlot, delay = 2000): void => {
    setFlag(true);
    slot.run(() => setFlag(false), delay);
  };

  /** One step further, within the limits. */
  getRestrictVal = (value: number | string, step: number, max: number, min: number): number =>
    Math.max(Math.min(add(Number(value), step), max), min);

  /** Asks for the length of a back-test in days. */
  showTimeSelector = (onPick: (days: string) => void): void => {
    const label = (days: (typeof selectTimeArr)[number]) => LANAGER_STR(`backtest_${days}day`);
    const chosen = selectTimeArr.findIndex((days) => days === store.getState().signalRobot.backTestDays);
    ActionSheet.showActionSheetWithOptions(
      {
        options: [...selectTimeArr.map(label), LANAGER_STR('common_cancel')],
        cancelButtonIndex: selectTimeArr.length,
        selectButtonIndex: chosen,
      },
      (index: unknown) => {
        const days = typeof index === 'number' ? selectTimeArr[index] : undefined;
        if (days) onPick(String(days));
      },
    );
  };

  /** Drops what still waits. */
  dispose(): void {
    this.data.clear();
    this.state.clear();
  }
}

/** The tools of a screen, which go with it. */
export function useSignalTools(): SignalTools {
  const [tools] = useState(() => new SignalTools());
  useEffect(() => () => tools.dispose(), [tools]);
  return tools;
}
