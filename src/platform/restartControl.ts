/** Holds a restart back while the app can't take one; what was asked for meanwhile happens once allowed. */
export function createRestartControl(restart: () => Promise<void>) {
  let allowed = true;
  let waiting = false;
  return {
    disallowRestart(): void {
      allowed = false;
    },
    async allowRestart(): Promise<void> {
      allowed = true;
      if (!waiting) return;
      waiting = false;
      await restart();
    },
    async restartApp(): Promise<void> {
      if (allowed) await restart();
      else waiting = true;
    },
  };
}
