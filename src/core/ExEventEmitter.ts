import {DeviceEventEmitter} from 'react-native';

export interface BusSubscription {
  remove(): void;
}

/** The app-wide bus: settings changes, user updates and sign-outs reach the screens through it. */
export class ExEventEmitter {
  static addListener(event: string, handler: (data: any) => void): BusSubscription {
    return DeviceEventEmitter.addListener(event, handler);
  }

  static removeListener(subscription?: BusSubscription | null): void {
    subscription?.remove();
  }

  /** Calls every handler before it returns. */
  static emit(event: string, data?: unknown): void {
    DeviceEventEmitter.emit(event, data);
  }
}
