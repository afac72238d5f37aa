import {TestEnvironment} from 'jest-environment-node';

import {startMachine, type Machine, type MachineOptions} from './machine';

declare global {
  /** Only in tests: a machine that is ready, or that goes on for later test files. */
  var lendMachine: (options?: MachineOptions) => Promise<Machine>;
}

/** A page lives for seconds here, in which optimised code costs more than it saves. */
const WITHOUT_OPTIMISING = '--js-flags=--no-opt --no-maglev';

/** Jest doesn't say which file is a worker's last, but the next one follows at once. */
const IDLE_TIME = 50;

const machines = new Map<string, Promise<Machine>>();
let ending: NodeJS.Timeout | undefined;

function lendMachine({build, browserArgs = []}: MachineOptions = {}): Promise<Machine> {
  const key = JSON.stringify([build, browserArgs]);
  const machine = machines.get(key) ?? startMachine({build, browserArgs: [WITHOUT_OPTIMISING, ...browserArgs]});
  machines.set(key, machine);
  // The next file tries again.
  machine.catch(() => machines.delete(key));
  return machine;
}

function stopAll(): void {
  for (const machine of machines.values()) void machine.then(({stop}) => stop());
  machines.clear();
}

/** The test files that one worker runs share a machine: its start takes as long as a short test. */
export default class SharedMachine extends TestEnvironment {
  override async setup(): Promise<void> {
    await super.setup();
    clearTimeout(ending);
    Object.assign(this.global, {lendMachine});
  }

  override async teardown(): Promise<void> {
    await super.teardown();
    ending = setTimeout(stopAll, IDLE_TIME);
  }
}
