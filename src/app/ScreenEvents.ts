import type {EventSubscription, ScreenEvent} from '../ui/navigationTypes';

type Handler = (event?: unknown) => void;

/**
 * The focus events of one screen. The navigators only tell "focus" and "blur", and before a lazy
 * screen has loaded they tell them to nobody: this derives the will and did events, and says them
 * once the screen is there to hear them.
 */
export class ScreenEvents {
  private readonly handlers = new Map<ScreenEvent, Set<Handler>>();
  private focused = false;
  private settle: ReturnType<typeof setTimeout> | undefined = undefined;

  addListener(event: ScreenEvent, handler: Handler): EventSubscription {
    const handlers = this.handlers.get(event) ?? new Set();
    this.handlers.set(event, handlers);
    handlers.add(handler);
    return {remove: () => handlers.delete(handler)};
  }

  private emit(event: ScreenEvent): void {
    for (const handler of [...(this.handlers.get(event) ?? [])]) handler();
  }

  setFocused(focused: boolean): void {
    if (focused === this.focused) return;
    this.focused = focused;
    clearTimeout(this.settle);
    this.emit(focused ? 'willFocus' : 'willBlur');
    this.emit(focused ? 'focus' : 'blur');
    this.settle = setTimeout(() => this.emit(focused ? 'didFocus' : 'didBlur'), 0);
  }
}
