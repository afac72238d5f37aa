/** Timers by name: starting one ends the last of that name. */
export class Timers<Name extends string> {
  private readonly running = new Map<Name, ReturnType<typeof setTimeout>>();

  start(name: Name, delay: number, work: () => void): void {
    this.stop(name);
    this.running.set(name, setTimeout(work, delay));
  }

  stop(name: Name): void {
    clearTimeout(this.running.get(name));
  }

  stopAll(): void {
    for (const name of this.running.keys()) this.stop(name);
  }
}
