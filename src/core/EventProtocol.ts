interface ProtocolEvent {
  name: string;
  data?: any;
  /** The HTTP status of a failed request. */
  status?: number;
}

type ProtocolListener = (event: ProtocolEvent) => void;

/** Base of the classes that dispatch named events to their own listeners. */
export class EventProtocol {
  private listeners = new Map<string, {listener: ProtocolListener; once: boolean}[]>();

  dispatchEvent(event: ProtocolEvent): void {
    for (const entry of [...(this.listeners.get(event.name) ?? [])]) {
      if (entry.once) this.removeEventListener(event.name, entry.listener);
      entry.listener(event);
    }
  }

  addEventListener(name: string, listener: ProtocolListener): void {
    this.add(name, listener, false);
  }

  /** The listener is gone after its first call. */
  addOnceEventListener(name: string, listener: ProtocolListener): void {
    this.add(name, listener, true);
  }

  removeEventListener(name: string, listener: ProtocolListener): void {
    const left = (this.listeners.get(name) ?? []).filter((entry) => entry.listener !== listener);
    this.listeners.set(name, left);
  }

  removeAllEventListeners(): void {
    this.listeners.clear();
  }

  private add(name: string, listener: ProtocolListener, once: boolean): void {
    this.removeEventListener(name, listener);
    this.listeners.get(name)?.push({listener, once});
  }
}
