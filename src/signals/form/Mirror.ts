import {store} from '../../core/registry';
import {updateIndicatorSignalParams} from '../../core/store/slices/signal';
import type {IndicatorSignalChanges} from '../formMirror';
import {DelaySlot} from '../useSignalTools';

const DELAY = 500;

/** Copies one part of the form into the store once its edits pause, so that the next new signal starts from there. */
export class Mirror {
  private readonly delay = new DelaySlot();
  private pending: IndicatorSignalChanges | undefined;

  hold(changes: IndicatorSignalChanges): void {
    this.pending = changes;
    this.delay.run(() => this.flush(), DELAY);
  }

  flush(): void {
    this.delay.clear();
    if (this.pending) store.dispatch(updateIndicatorSignalParams(this.pending));
    this.pending = undefined;
  }
}
