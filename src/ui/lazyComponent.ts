import {useEffect, useState, type ComponentType} from 'react';

import {tellLostPart} from '../core/helpers/loadOrTell';
import {Logger} from '../core/helpers/Logger';

/** A component whose module is loaded once, when it is first needed. */
export class LazyComponent<Props> {
  Loaded: ComponentType<Props> | undefined;
  private loading: Promise<void> | undefined;

  constructor(private readonly fetchModule: () => Promise<{default: ComponentType<Props>}>) {}

  /** A failed attempt may be repeated. */
  load(): Promise<void> {
    this.loading ??= this.fetchModule().then(
      (module) => void (this.Loaded = module.default),
      (error: unknown) => {
        this.loading = undefined;
        throw error;
      },
    );
    return this.loading;
  }
}

/**
 * The component, once its module is there. It isn't left to suspense: React holds back for 300 ms whatever takes the
 * place of a fallback.
 */
export function useLazyComponent<Props>(component: LazyComponent<Props>) {
  const [tries, setTries] = useState(1);
  const [ended, setEnded] = useState(0);
  useEffect(() => {
    if (component.Loaded) return undefined;
    let isOpen = true;
    component
      .load()
      .catch((error: unknown) => {
        Logger.Error(`A page was not loaded: ${String(error)}`);
        if (isOpen) void tellLostPart();
      })
      .finally(() => isOpen && setEnded(tries));
    return () => {
      isOpen = false;
    };
  }, [component, tries]);
  const {Loaded} = component;
  return {Loaded, hasFailed: !Loaded && ended === tries, tryAgain: () => setTries(tries + 1)};
}
