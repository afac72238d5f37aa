import {GridModelState} from '../grid/GridModelState';

/** In percent, until an answer tells the coin's own. */
const LEAST_INTERVAL = 0.45;

/**
 * The ranges of the dual grid's last answer, apart from those of the spot grids. Price, step, balance and leverage belong
 * to each form.
 */
export class DualGridModelState extends GridModelState {
  static readonly forSeveral = new DualGridModelState();

  constructor() {
    super(LEAST_INTERVAL);
  }
}
